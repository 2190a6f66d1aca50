namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Gives every player the first character, and marks the menus when characters can be upgraded.</summary>
    public sealed class CharacterModule(ProjectManager owner) : AbstractModule(owner)
    {
        public Action? onPropertyChanged;

        public CharacterManagerContext Context { get; } = new();

        public bool HasGradeLevelUpAlert { get; private set; }
        public bool HasSkillLevelUpAlert { get; private set; }
        public bool HasLimitLevelUpAlert { get; private set; }
        public bool HasElementLevelUpAlert { get; private set; }

        public bool IsUpgradeDisplayActive => UICharacterUpgradeDisplay.HasInstance && UICharacterUpgradeDisplay.I!.IsActive;

        public override void Initialize()
        {
            Context.Bind(this);
            Listen<AppReadyEvent>(OnAppReady, StartOrder.Modules);
            Listen<CharacterPropertyChanged>(OnPropertyChanged);
        }

        /// <summary>Whether a mark says that this kind of upgrade is possible, and the player hasn't looked since.</summary>
        public bool HasAlert(CharacterUpgradeType type) => type switch
        {
            CharacterUpgradeType.GradeLevel => HasGradeLevelUpAlert,
            CharacterUpgradeType.SkillLevel => HasSkillLevelUpAlert,
            CharacterUpgradeType.LimitLevel => HasLimitLevelUpAlert,
            _ => HasElementLevelUpAlert,
        };

        /// <summary>Removes the mark, because the player has seen it.</summary>
        public void ToggleAlert(CharacterUpgradeType upgradeType)
        {
            SetAlert(upgradeType, false);
            onPropertyChanged?.Invoke();
        }

        public void UnlockDefaultCharacter()
        {
            var settings = SettingHub.I.Character;
            var factory = CharacterFactory.Instance;
            if (factory.Instances.ContainsKey(settings.defaultCharacter.Id)) return;
            factory.CreateInstance(settings.defaultCharacter.CreateSaveData(0, settings.grade), out var character);
            // If damaged data has lost the hero, somebody else may stand there.
            var lane = GameSlotFactory.Instance.Instances[SettingHub.I.GameSlot.tours[0].Id];
            if (string.IsNullOrEmpty(lane.CharacterIds[0])) lane.SetCharacter(0, character);
        }

        /// <summary>
        /// Returns whether the hero can be upgraded in this way now. The first hero's grades come with the story, and aren't marked.
        /// </summary>
        public static bool CanRise(CharacterContext hero, CharacterUpgradeType type) => type switch
        {
            CharacterUpgradeType.GradeLevel => hero.CanGradeLevelUp && !hero.Is(SettingHub.I.Character.defaultCharacter.Id),
            CharacterUpgradeType.SkillLevel => Enumerable.Range(0, hero.SkillCount).Any(i => hero.GetSkillContext(i).CanLevelUp),
            CharacterUpgradeType.LimitLevel => hero.CanLimitLevelUp,
            CharacterUpgradeType.ElementLevel => hero.CanElementLevelUp,
            _ => false,
        };

        /// <summary>
        /// Returns the hero's score before and after the next upgrade of this kind: a grade, or all levels that the next limit opens. Null
        /// if there is none, and for skills and elements.
        /// </summary>
        public static (int Before, int After)? FindRise(Character hero, CharacterUpgradeType type)
        {
            return type switch
            {
                CharacterUpgradeType.GradeLevel when !CharacterGradeUpTools.IsGradeMax(hero) => (hero.BattleScore, HeroProspects.GetScoreAfter(hero, static h => h.Grade++)),
                CharacterUpgradeType.LimitLevel when !CharacterLimitLevelUpTools.IsLimitLevelMax(hero) => (ScoreAt(hero.LimitLevel), ScoreAt(hero.LimitLevel + 1)),
                _ => null,
            };

            int ScoreAt(int limit) => HeroProspects.GetScoreAfter(hero, h => h.Level = CharacterLevelUpTools.LevelMost(h, limit));
        }

        /// <summary>Returns how many points such an upgrade adds to the score of the hero's lane. 0 for heroes in no lane.</summary>
        public static int FindLaneGain(Character hero, (int Before, int After)? rise) =>
            hero.Slot is { } slot && GameSlotExtensions.IsTourSlot(slot) && LaneProgress.Of(slot) is { } lane && rise is var (before, after)
                ? lane.GetGain(hero, after) - lane.GetGain(hero, before) : 0;

        /// <summary>
        /// Returns how urgently the hero should be upgraded in this way, for comparisons. Heroes in lanes with something to win come first,
        /// among them those who gain at once, and among those the ones who bring their lane most. A higher limit brings nothing until the
        /// hero has reached the current one.
        /// </summary>
        public static (int Need, int Gain) GetNeed(Character hero, CharacterUpgradeType type) =>
            (LaneProgress.GetNeed(hero) * 2 + (GainsAtOnce(hero, type) ? 1 : 0), hero.HasSlot ? FindLaneGain(hero, FindRise(hero, type)) : 0);

        /// <summary>Returns an upgrade that makes a lane with something to win stronger at once. The hero is null if there is none.</summary>
        public (CharacterUpgradeType Way, Character? Hero) FindNextRise() =>
            FindRisers().FirstOrDefault(static r => r.Hero is { } hero && LaneProgress.GetNeed(hero) > 1 && GainsAtOnce(hero, r.Way));

        /// <summary>
        /// Returns what the mark on the way to upgrades stands for: the kind of upgrade, and the hero who should get it first. If nothing is
        /// marked, returns any upgrade that is possible. The lesson about grades shows how to choose a hero, so that nobody is chosen then.
        /// </summary>
        public (CharacterUpgradeType Way, Character? Hero) FindMarked() => Owner.Guide.Current is { IsAchieved: false, Core: UpgradeTutorialGuide } ? default
            : FindRisers().OrderByDescending(r => HasAlert(r.Way)).ThenByDescending(static r => r.Hero != null)
                .ThenByDescending(static r => r.Hero == null ? default : GetNeed(r.Hero, r.Way)).FirstOrDefault();

        /// <summary>Opens the page of the hero who is most worth training.</summary>
        public static void OpenProspect()
        {
            if (HeroProspects.Best is [var hero, ..]) SettingHub.I.UI.OpenCharacterDetailPopup(hero, null);
        }

        private static bool GainsAtOnce(Character hero, CharacterUpgradeType type) => type != CharacterUpgradeType.LimitLevel || CharacterLevelUpTools.IsLevelMost(hero);

        /// <summary>
        /// Returns, for each kind of upgrade that is unlocked, the hero who should get it first. The hero is null if it isn't possible for
        /// anybody.
        /// </summary>
        private IEnumerable<(CharacterUpgradeType Way, Character? Hero)> FindRisers()
        {
            var ui = Owner.UI;
            bool[] isOpen = [ui.IsGradeLevelUpUnlocked, ui.IsSkillLevelUpUnlocked, ui.IsLimitLevelUpUnlocked, ui.IsElementLevelUpUnlocked];
            return Enum.GetValues<CharacterUpgradeType>().Where(w => isOpen[(int)w])
                .Select(static w => (w, DataHub.CharacterContexts.Where(c => CanRise(c, w)).Select(static c => c.Instance).MaxBy(h => (GetNeed(h!, w), h!.BattleScore))));
        }

        private static bool CanAny(CharacterUpgradeType type)
        {
            foreach (var hero in DataHub.CharacterContexts)
                if (CanRise(hero, type)) return true;
            return false;
        }

        private void SetAlert(CharacterUpgradeType type, bool value)
        {
            switch (type)
            {
                case CharacterUpgradeType.GradeLevel: HasGradeLevelUpAlert = value; break;
                case CharacterUpgradeType.SkillLevel: HasSkillLevelUpAlert = value; break;
                case CharacterUpgradeType.LimitLevel: HasLimitLevelUpAlert = value; break;
                case CharacterUpgradeType.ElementLevel: HasElementLevelUpAlert = value; break;
            }
        }

        private bool OnAppReady(AppReadyEvent _)
        {
            UnlockDefaultCharacter();
            UINewsLine.TellAside(new News(
                static () => HeroProspects.Best is [var hero, ..] ? Localization.Get("Heroes.ProspectNews", Localization.Get(hero.Definition.NameKey)) : null,
                OpenProspect,
                static () => HeroProspects.Best.FirstOrDefault()?.Definition.Icon));
            return true;
        }

        private bool OnPropertyChanged(CharacterPropertyChanged message)
        {
            // A mark stays until its panel has been opened. The panel that is open needs none.
            bool isSeen = IsUpgradeDisplayActive && UICharacterUpgradeDisplay.I!.UpgradeType == message.type;
            if (!isSeen && !HasAlert(message.type)) SetAlert(message.type, CanAny(message.type));
            onPropertyChanged?.Invoke();
            return true;
        }
    }
}
