namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Knows how far the player has come on the world map, and which special places the player can pay for. Fills up their fees every day.
    /// </summary>
    public sealed partial class GameStageModule : AbstractModule
    {
        /// <summary>Number of stages on each page of the world map.</summary>
        public const int StagesPerDimension = 100;

        internal const string DimensionStateKey = "DimensionState";
        private const int LastWorldDimension = 99;
        private const string TowerItem = "Tower", WinnersKey = "Winners";

        private int dimensionIndex = -1;

        public GameStageModule(ProjectManager owner) : base(owner) =>
            _places = [_sanctum, _sanctum2, _hall, _hall2, _mine, _gold];

        /// <summary>The party that won the tower's highest floor so far. Empty if it isn't known.</summary>
        public Character[] TowerWinners => [.. Storage.GetItemString(TowerItem, WinnersKey, "").Split(' ').FindCharacters()];

        public GameStageManagerContext Context { get; } = new();

        private static UserData Storage => UserDataFactory.Instance.Instances["Services"];

        private static GameStageSettings Settings => SettingHub.I.GameStage;

        public override void Initialize()
        {
            Context.Bind(this);
            Listen<AppReadyEvent>(OnAppReady, StartOrder.Modules);
            Listen<GameStageLevelClearedChangedEvent>(OnLevelCleared);
            Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
            Listen<CurrencyEarnedEvent>(OnCurrencyEarned);
            ListenToDays(RechargeFees);
        }

        /// <summary>
        /// Returns where the world map opens: the index of the first stage that is neither cleared nor played, in the settings' list.
        /// </summary>
        public int GetFrontierIndex()
        {
            var stages = Settings.gameStages;
            int last = stages.Length - 1, i = 0;
            while (i < last && IsPassed(stages[i])) i++;
            if (i < last && !Find(stages[i]!).IsUnlocked) i = Math.Max(i - 1, 0);
            return IsSecondWorldOpen() ? i : Math.Min(i, StagesPerDimension - 1);
        }

        /// <summary>
        /// Called when the player goes to a page of the world map. Worlds that were seen are remembered on this device, except for those of
        /// events.
        /// </summary>
        public void SetDimensionIndex(int dimensionIndex)
        {
            if (dimensionIndex == this.dimensionIndex) return;
            this.dimensionIndex = dimensionIndex;
            if (dimensionIndex is >= 0 and <= LastWorldDimension)
            {
                char[] state = Tools.Data.Load(DimensionStateKey, "").PadRight(dimensionIndex + 1, '0').ToCharArray();
                state[dimensionIndex] = '1';
                Tools.Data.Save(DimensionStateKey, new string(state));
            }
            PingSystem.Ping(null, new GameStageDimensionChangeComplete(dimensionIndex));
        }

        /// <summary>Returns whether the player has ever been in the world.</summary>
        public bool GetDimensionState(int dimensionIndex) =>
            Tools.Data.Load(DimensionStateKey, "") is var state && dimensionIndex >= 0 && dimensionIndex < state.Length && state[dimensionIndex] == '1';

        /// <summary>Forgets which worlds were seen, because another player begins on this device.</summary>
        public static void ForgetDimensions() => Engine.Preferences.Delete(DimensionStateKey);

        public void UnlockDefaultGameStage() => Find(Settings.defaultGameStage).SetIsUnlocked(true);

        public bool IsSecondWorldOpen() => Settings.dimensionGameStage is { } entrance && entrance.GetLevel(0).IsLevelCleared();

        private static GameStage Find(GameStageDefinition definition) => GameStageFactory.Instance.Instances[definition.Id];

        private static bool IsPassed(GameStageDefinition? definition) => definition == null || (Find(definition) is var stage && (stage.IsCleared || stage.HasSlot));

        private bool OnAppReady(AppReadyEvent _)
        {
            UnlockDefaultGameStage();
            foreach (var place in _places) UpdateAlert(place);
            return true;
        }

        private bool OnLevelCleared(GameStageLevelClearedChangedEvent message)
        {
            if (Array.Find(_places, p => p.Stage?.Id == message.GameStageId) is not { } place) return false;
            UpdateAlert(place);
            return true;
        }

        private bool OnPlayEnded(GameSlotPlayEndedEvent message)
        {
            if (!message.IsVictory || message.GameStageLevel is not { } floor || floor.StageId != Settings.tower?.Id) return false;
            Storage.SetItemString(TowerItem, WinnersKey, string.Join(' ', message.CharacterIds));
            return true;
        }

        private bool OnCurrencyEarned(CurrencyEarnedEvent message)
        {
            foreach (var place in _places)
                if (place.FeeId == message.CurrencyId) UpdateAlert(place);
            return true;
        }
    }
}
