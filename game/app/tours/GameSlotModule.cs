namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Opens a new player's first lane, chooses the party for trials, and sends lanes to trials automatically.</summary>
    public sealed class GameSlotModule(ProjectManager owner) : AbstractModule(owner)
    {
        private const double TrialDelay = 0.1;

        public string LoadoutIndexKey => "Trial.LoadoutIndex";

        /// <summary>Index of the trial party that the player has chosen last.</summary>
        public int TrialLoadoutIndex
        {
            get => Tools.Data.Load(LoadoutIndexKey, 0);
            set => Tools.Data.Save(LoadoutIndexKey, value);
        }

        private static GameSlotSettings Settings => SettingHub.I.GameSlot;

        private static GameSlot FirstTour => GameSlotFactory.Instance.Instances[Settings.tours[0].Id];

        public override void Initialize()
        {
            Listen<AppReadyEvent>(OnAppReady, StartOrder.Modules);
            Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Modules);
            Listen<GameSlotStateChanged>(OnStateChanged);
        }

        /// <summary>
        /// Returns the party for a level. If only one race, element or job is allowed there, it has a party of its own. Otherwise, it is
        /// the party that the player has chosen last.
        /// </summary>
        public Loadout GetLoadout(GameStageLevel stageLevel)
        {
            if (TryGetUniqueLoadout(stageLevel, out var loadout)) return loadout!;
            var trials = Settings.trialLoadouts;
            return LoadoutFactory.Instance.Instances[trials[Math.Clamp(TrialLoadoutIndex, 0, trials.Length - 1)].Id];
        }

        /// <summary>Returns whether the level allows only a group of characters that has a party of its own.</summary>
        public bool TryGetUniqueLoadout(GameStageLevel stageLevel, out Loadout? loadout)
        {
            var definition = !stageLevel.HasWhiteList() ? null
                : Find(Settings.raceLoadouts, static r => r.Id, stageLevel)
                ?? Find(Settings.elementLoadouts, static e => e.Id, stageLevel)
                ?? Find(Settings.jobLoadouts, static j => j.Id, stageLevel);
            loadout = definition == null ? null : LoadoutFactory.Instance.Instances[definition.Id];
            return loadout != null;
        }

        /// <summary>Returns whether the trial begins automatically. After a defeat, the player has to begin it.</summary>
        public static bool BeginsByItself(GameStageLevel trial) =>
            FablewickBMManager.Instance.storeSettings.CanAutoTrial() && trial.HasPermission() && trial.GetStage()!.LevelMax != trial.StageLevel;

        public void UnlockDefaultGameSlot()
        {
            if (!FirstTour.IsUnlocked) FirstTour.SetIsUnlocked(true);
            GameSlotFactory.Instance.TrialSetActive(false);
            GameSlotFactory.Instance.ArenasSetActive(false);
        }

        /// <summary>Starts a new player's first battle. All later battles continue automatically where they were.</summary>
        public void PlayDefaultGameSlot()
        {
            var stage = GameStageFactory.Instance.Instances[SettingHub.I.GameStage.defaultGameStage.Id];
            if (stage is { LevelIndex: < 1, HasSlot: false } && !FirstTour.HasStage && FirstTour.HasCharacters) FirstTour.Play(stage.Definition.GetLevel(stage.LevelIndex));
        }

        private static LoadoutDefinition? Find<T>(Dictionary<T, LoadoutDefinition> loadouts, Func<T, string> idOf, GameStageLevel level) where T : notnull =>
            loadouts.FirstOrDefault(p => level.RosterWhiteList.Contains(idOf(p.Key))).Value;

        private bool OnAppReady(AppReadyEvent _)
        {
            UnlockDefaultGameSlot();
            return true;
        }

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            PlayDefaultGameSlot();
            return true;
        }

        /// <summary>Finds the trial into which the lane's march may automatically turn now.</summary>
        private static bool TryGetAutoTrial(GameSlotStateChanged march, [NotNullWhen(true)] out GameSlot? slot, out GameStageLevel? trial)
        {
            trial = null;
            return GameSlotFactory.Instance.Instances.TryGetValue(march.GameSlotId, out slot)
                && GameSlotDefinitionExtensions.IsTourSlot(slot.Definition) && slot.StageId == march.GameStageId && slot.HasCharacters
                && GameStageFactory.Instance.Instances.TryGetValue(march.GameStageId, out var stage)
                && DungeonProgressTrialClearFlowMonitor.Instance.GetDungeonProgressTrial(stage.Id, stage.LevelIndex, out trial)
                && BeginsByItself(trial!) && !ProjectManager.I.Guide.IsHolding;
        }

        private bool OnStateChanged(GameSlotStateChanged e)
        {
            if (e.GameSlotStateId != "TourModeMarchState" || !TryGetAutoTrial(e, out _, out _)) return false;
            Owner.CallLater(() =>
            {
                // The player may have turned off automatic trials in the meantime, or sent the party elsewhere.
                if (TryGetAutoTrial(e, out var slot, out var trial)) slot.GoOnTo(trial!);
            }, TrialDelay);
            return true;
        }
    }
}
