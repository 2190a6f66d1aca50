namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Leads the player along one chain of goals, and remembers how far he is.</summary>
    public sealed partial class GuideModule(ProjectManager owner) : AbstractModule(owner), IPingSender
    {
        /// <summary>After the goal has changed, was reached or was rewarded.</summary>
        public Action? onPropertyChanged;

        public GuideModuleContext Context { get; } = new();

        public GuideModuleData? Data { get; private set; }

        /// <summary>An older storage that is only read.</summary>
        public UserData FallbackBackendData { get; private set; } = null!;

        public UserData ActiveBackendData { get; private set; } = null!;

        /// <summary>The goal that the player follows now; none before play.</summary>
        public GuideAssetInstance? Current { get; private set; }

        /// <summary>Somebody speaks or points, or is about to.</summary>
        public bool IsLeading => Floor.IsWantedBy(Turn.Talk, Turn.Hand);

        /// <summary>Somebody holds the player, or will as soon as no boss is fought: until then no lane turns to one by itself. Where nobody plays, nobody is held, nor does anybody wait for whoever is busy.</summary>
        public bool IsHolding => Owner.UI.IsAttended
            && (GuideShade.IsDark || ((GuidePointer.IsHolding || Floor.IsDue(Turn.Talk, Turn.Goal)) && !Floor.IsBusy(0)));

        /// <summary>A boss is fought, and gold may save somebody there: no lesson covers the lanes by itself. Whoever has asked for it, and does as he is told, is led on.</summary>
        public bool IsKeptFromLanes => HardFight.IsOnAnywhere && !(Current is { IsAsked: true } && Floor.IsFollowed);

        private static GuideSettings Settings => SettingHub.I.Guide;

        public override void Initialize()
        {
            Context.Bind(this);
            Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Modules);
            Listen<GuideAchieve>(OnAchieve);
            Listen<GuideComplete>(OnComplete);
        }

        public override void Deinitialize()
        {
            Data?.Deinitialize();
            (Data, FallbackBackendData, ActiveBackendData) = (null, null!, null!);
            base.Deinitialize();
        }

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            if (GuideSettings.IsOff)
            {
                // Nothing waits for goals that never come. Lands have trials that open them, too.
                foreach (var guide in Settings.Values)
                    if (guide.spec.gameStage is not { mode: Corvane.Halcyte.GameModes.Tour }) guide.spec.Unlock(GuideAssetInstance.UnlockType.GameStage, this);
                return false;
            }
            FallbackBackendData = UserDataFactory.Instance.Instances[Settings.fallbackDataDefinition.Id];
            ActiveBackendData = UserDataFactory.Instance.Instances[Settings.activeDataDefinition.Id];
            Data = new GuideModuleData();
            Data.Initialize(this);
            Begin(FindSaved() ?? Settings.startingGuide, Data.Index);
            // Killed between the reward and the next goal.
            if (Current is { IsComplete: true, Asset.spec: var spec })
            {
                spec.UnlockAll(this);
                Advance();
            }
            onPropertyChanged?.Invoke();
            return true;
        }

        private bool OnAchieve(GuideAchieve _)
        {
            onPropertyChanged?.Invoke();
            return true;
        }

        private bool OnComplete(GuideComplete message)
        {
            if (Current == null || Current.ID != message.assetInstanceID) return false;
            Advance();
            onPropertyChanged?.Invoke();
            return true;
        }

        /// <summary>The last goal stays.</summary>
        private void Advance()
        {
            if (Current!.Asset.spec.next is not { } next) return;
            Current.Deactivate();
            Current.Deinitialize();
            // Written first: what the next goal saves belongs to it.
            (Data!.CurrentAssetID, Data.Index) = (next.ID, Data.Index + 1);
            Begin(next, Data.Index);
        }

        private void Begin(GuideAsset asset, int index)
        {
            Current = asset.GetAssetInstance();
            Current.Index = index;
            Current.Initialize();
            Current.Activate();
        }

        /// <summary>The module's saved values.</summary>
        public sealed class GuideModuleData
        {
            /// <summary>The item that holds them.</summary>
            public const string Id = "Guide";

            private GuideModule instance = null!;

            public UserData FallbackData => instance.FallbackBackendData;

            public UserData ActiveData => instance.ActiveBackendData;

            /// <summary>How many goals the player has reached.</summary>
            public int Index
            {
                get => ActiveData.GetItemInt(Id, nameof(Index), 0);
                set => ActiveData.SetItemInt(Id, nameof(Index), value);
            }

            /// <summary>Empty until the first goal was reached.</summary>
            public string CurrentAssetID
            {
                get => ActiveData.GetItemString(Id, "CurrentID", "");
                set => ActiveData.SetItemString(Id, "CurrentID", value);
            }

            public void Initialize(GuideModule module)
            {
                instance = module;
                UpdateData();
            }

            public void Deinitialize() => instance = null!;

            /// <summary>Short keys of older saves become whole words.</summary>
            public void UpdateData()
            {
                Update("i", nameof(Index));
                Update("cg", "CurrentID");
            }

            private void Update(string oldKey, string newKey)
            {
                if (ActiveData.HasItemKey(Id, newKey) || SavedKeys.Copy(ActiveData, Id, oldKey, ActiveData, Id, newKey)) return;
                SavedKeys.Copy(FallbackData, Id, oldKey, ActiveData, Id, newKey);
            }
        }

        /// <summary>Whether a reward waits.</summary>
        public sealed class GuideModuleContext() : AbstractManagerContext<GuideModuleContext, GuideModule>(Table)
        {
            private static readonly ContextTable<GuideModuleContext> Table = new()
            {
                Values =
                {
                    { "IsAchievable", static c => c.Module.Current is { IsAchieved: true, IsComplete: false } },
                },
            };

            protected override void Follow(GuideModule module, Action refresh) => module.onPropertyChanged += refresh;
        }
    }
}
