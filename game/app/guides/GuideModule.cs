namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Leads the player through a chain of goals, and saves the progress.</summary>
    public sealed partial class GuideModule(ProjectManager owner) : AbstractModule(owner), IPingSender
    {
        /// <summary>Called when the goal has changed or been met, or its reward has been taken.</summary>
        public Action? onPropertyChanged;

        public GuideModuleContext Context { get; } = new();

        public GuideModuleData? Data { get; private set; }

        /// <summary>The older storage, which is only read.</summary>
        public UserData FallbackBackendData { get; private set; } = null!;

        public UserData ActiveBackendData { get; private set; } = null!;

        /// <summary>The current goal; null before play begins.</summary>
        public GuideAssetInstance? Current { get; private set; }

        /// <summary>Whether a guide speaks or points, or is about to.</summary>
        public bool IsLeading => Floor.IsWantedBy(Turn.Talk) || GuidePointer.Target != null;

        /// <summary>
        /// Whether a guide blocks the player, or will do so as soon as no boss is being fought. Lanes don't start such a fight by
        /// themselves meanwhile. False if the player only watches.
        /// </summary>
        public bool IsHolding => Owner.UI.IsAttended
            && (GuideShade.IsDark || GuidePointer.IsHolding || Floor.IsWantedBy(Turn.Talk) || (Turn.Goal.IsHere && Floor.IsWantedBy(Turn.Goal)));

        /// <summary>
        /// Whether lessons must not cover the lanes by themselves, because a boss is being fought and the player can save a hero with gold.
        /// False if the player has asked for the lesson and follows it.
        /// </summary>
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
                // Unlocks the stages that goals would unlock. Lands are left out, because they have trials that unlock them.
                foreach (var guide in Settings.Values)
                    if (guide.spec.gameStage is not { mode: Corvane.Halcyte.GameModes.Tour }) guide.spec.Unlock(GuideAssetInstance.UnlockType.GameStage, this);
                return false;
            }
            FallbackBackendData = UserDataFactory.Instance.Instances[Settings.fallbackDataDefinition.Id];
            ActiveBackendData = UserDataFactory.Instance.Instances[Settings.activeDataDefinition.Id];
            Data = new GuideModuleData();
            Data.Initialize(this);
            Begin(FindSaved() ?? Settings.startingGuide, Data.Index);
            // The game was killed after the reward had been taken and before the next goal began.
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

        /// <summary>Begins the next goal. The last goal stays.</summary>
        private void Advance()
        {
            if (Current!.Asset.spec.next is not { } next) return;
            Current.Deactivate();
            Current.Deinitialize();
            // Saved first, so that the values that the next goal saves belong to it.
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

        /// <summary>The saved values of the module.</summary>
        public sealed class GuideModuleData
        {
            /// <summary>Name of the item that contains the values.</summary>
            public const string Id = "Guide";

            private GuideModule instance = null!;

            public UserData FallbackData => instance.FallbackBackendData;

            public UserData ActiveData => instance.ActiveBackendData;

            /// <summary>Number of goals that the player has reached.</summary>
            public int Index
            {
                get => ActiveData.GetItemInt(Id, nameof(Index), 0);
                set => ActiveData.SetItemInt(Id, nameof(Index), value);
            }

            /// <summary>Id of the current goal; empty until the first one has been reached.</summary>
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

            /// <summary>Copies the values of older saves, which have short keys.</summary>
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

        /// <summary>Provides whether the goal's reward is waiting.</summary>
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
