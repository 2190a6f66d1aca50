/*
 * Keeps the codex level, bonus and raise state of one race up to date without recalculating on
 * each event. Initialize subscribes to the messages, AppReadyEvent then looks up the race's entry
 * and those of its characters, and later messages merely set isDirty. The owning module calls
 * Update, which recalculates the values and raises onPropertyChanged. LeveUpAll starts the raising
 * and learns of its end through callbacks.
 */
namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    public sealed partial class CollectibleModule
    {
        /// <summary>All codex entries of one race, and the bonus that they give.</summary>
        public sealed class CollectibleCollection : IPingReceiver, IPingSender
        {
            private const float OverlayDelay = 1;

            public Action? onPropertyChanged;

            /// <summary>
            /// Collects the changes between two calls of Update, so ten events lead to one
            /// recalculation.
            /// </summary>
            private bool isDirty;

            public CollectibleCollectionContext Context { get; } = new();

            /// <summary>The race; null after <see cref="Deinitialize"/>.</summary>
            public Race? Race { get; private set; }

            /// <summary>The entry of the race itself, which rises with those of its characters.</summary>
            public Collectible? RaceCollectible { get; private set; }

            public Collectible[] CharacterCollectibles { get; private set; } = [];

            public Sprite? Icon { get; private set; }

            public string BuffNameKey { get; private set; } = "";

            /// <summary>The bonus in percent, with one decimal.</summary>
            public float BuffValue { get; private set; }

            public int Level { get; private set; }

            /// <summary>Whether any entry can rise.</summary>
            public bool CanLevelUp { get; private set; }

            /// <summary>Whether entries are rising now.</summary>
            public bool IsRising { get; private set; }

            /// <summary>
            /// Works only once OnAppReady has set RaceCollectible, whose definition id is the key
            /// of the bonus table.
            /// </summary>
            private CollectibleBuffData Buff => CollectibleMonitor.Instance.playerSpecCalculator.CollectibleBuffs![RaceCollectible!.Definition.Id];

            /// <summary>
            /// Created on first use, since an initializer could not pass this.
            /// </summary>
            private PingSubscriptions Subscriptions => field ??= new(this);

            public void Initialize(Race race)
            {
                (Race, Icon) = (race, race.Icon);
                Subscriptions.Listen<AppReadyEvent>(OnAppReady, order: StartOrder.Modules);
                Subscriptions.Listen<CharacterCreatedEvent>(OnCharacterCreated);
                Subscriptions.Listen<CollectibleSaveDataChangedEvent>(OnCollectibleChanged);
            }

            public void Deinitialize()
            {
                Subscriptions.End();
                Race = null;
            }

            /// <summary>Raises each entry as far as its copies allow. Input is blocked until all have risen.</summary>
            public void LeveUpAll()
            {
                if (IsRising) return;
                // Set before the call, so that a callback that runs at once still leaves it false
                // at the end.
                IsRising = true;
                PingSystem.Ping(this, new UILoadActivateRequest("", OverlayDelay));
                // Both callbacks reset IsRising and remove the overlay; only success sends the
                // completion message, which analytics report.
                CollectibleExtensions.TryCollectiblesLevelUpAsync(CharacterCollectibles, () =>
                {
                    IsRising = false;
                    PingSystem.Ping(this, new CollectibleCollectionLevelUpComplete(Race!.Id));
                    PingSystem.Ping(this, new UILoadDeactivateRequest(0));
                }, key =>
                {
                    IsRising = false;
                    PingSystem.Ping(this, new UILoadDeactivateRequest(0));
                    UIMessageOverlay.ShowRefusal(key);
                });
            }

            internal void Update()
            {
                if (!isDirty) return;
                // Cleared before the listeners run, so a change that they cause is kept for the
                // next Update.
                isDirty = false;
                Level = RaceCollectible!.Level;
                // Rounds to thousandths of the factor, then turns them into percent: 0.1234 gives
                // 123.4, then 123, then 12.3.
                BuffValue = MathF.Round(Buff.GetFactor(Level) * 1000) / 10;
                // Looks at the characters' entries alone; with none of them the result is false.
                CanLevelUp = Array.Exists(CharacterCollectibles, static c => CollectibleExtensions.CanCollectibleLevelUp(c, out _));
                onPropertyChanged?.Invoke();
            }

            private bool OnAppReady(AppReadyEvent _)
            {
                if (!CollectibleExtensions.TryFindCollectible(Race!.Id, out var found))
                {
                    Log.Error($"[CollectibleModule] the codex has no entry for {Race.Id}");
                    // RaceCollectible stays null here, so later events can't mark the collection
                    // and Update leaves its values alone.
                    return false;
                }
                RaceCollectible = found;
                CharacterCollectibles = [.. CollectibleExtensions.GetCharacterCollectibles(Race)];
                BuffNameKey = Buff.property.NameKey;
                Context.Bind(this);
                return isDirty = true;
            }

            private bool OnCharacterCreated(CharacterCreatedEvent _) => SetDirty();

            private bool OnCollectibleChanged(CollectibleSaveDataChangedEvent _) => SetDirty();

            /// <summary>Marks the values as outdated. Does nothing before the game is ready.</summary>
            private bool SetDirty() => RaceCollectible != null && (isDirty = true);
        }
    }
}
