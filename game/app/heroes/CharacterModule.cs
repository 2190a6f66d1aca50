namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Gives every player the first character, and tells the menus when characters could be upgraded.</summary>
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

        /// <summary>The player has seen it.</summary>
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
            GameSlotFactory.Instance.Instances[SettingHub.I.GameSlot.tours[0].Id].SetCharacter(0, character);
        }

        /// <summary>The hero can rise in that way now. The first one's grades come with the story, and call nobody.</summary>
        public static bool CanRise(CharacterContext hero, CharacterUpgradeType type) => type switch
        {
            CharacterUpgradeType.GradeLevel => hero.CanGradeLevelUp && !hero.Is(SettingHub.I.Character.defaultCharacter.Id),
            CharacterUpgradeType.SkillLevel => Enumerable.Range(0, hero.SkillCount).Any(i => hero.GetSkillContext(i).CanLevelUp),
            CharacterUpgradeType.LimitLevel => hero.CanLimitLevelUp,
            CharacterUpgradeType.ElementLevel => hero.CanElementLevelUp,
            _ => false,
        };

        /// <summary>The hero's score before and after his next step of that kind: a grade, or all levels that the next limit opens. Null where there is none, and for skills and elements.</summary>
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

        /// <summary>What such a rise brings the lane in which the hero fights; 0 for all others.</summary>
        public static int FindLaneGain(Character hero, (int Before, int After)? rise) =>
            hero.Slot is { } slot && GameSlotExtensions.IsTourSlot(slot) && LaneProgress.Of(slot) is { } lane && rise is var (before, after) ? lane.GetGain(hero, after) - lane.GetGain(hero, before) : 0;

        /// <summary>What the player would upgrade next. Where it helps nobody who fights, that is the first way that is marked. Nobody is chosen before there is more than grades: until then a lesson shows how.</summary>
        public (CharacterUpgradeType Way, Character? Hero) FindNextRise()
        {
            var ui = Owner.UI;
            bool[] isOpen = [ui.IsGradeLevelUpUnlocked, ui.IsSkillLevelUpUnlocked, ui.IsLimitLevelUpUnlocked, ui.IsElementLevelUpUnlocked];
            if (isOpen.Count(static o => o) < 2) return default;
            var ways = Enum.GetValues<CharacterUpgradeType>().Where(w => isOpen[(int)w]).OrderByDescending(HasAlert);
            return ways.Select(w => (w, Hero: FindRisers(w).MaxBy(h => FindLaneGain(h, FindRise(h, w))))).FirstOrDefault(static r => r.Hero != null, (ways.First(), null));
        }

        /// <summary>The page of whoever is worth training most.</summary>
        public static void OpenProspect()
        {
            if (HeroProspects.Best is [var hero, ..]) SettingHub.I.UI.OpenCharacterDetailPopup(hero, null);
        }

        /// <summary>Heroes in lanes with something to win who can rise in that way and gain by it, the strongest first. Those who only earn or watch can wait: others may be saving for the same. So can a limit that nobody has reached.</summary>
        private static IEnumerable<Character> FindRisers(CharacterUpgradeType type) => DataHub.CharacterContexts
            .Where(c => c.Instance is { } hero && LaneProgress.GetNeed(hero) > 1 && CanRise(c, type)
                && (type != CharacterUpgradeType.LimitLevel || CharacterLevelUpTools.IsLevelMost(hero)))
            .Select(static c => c.Instance!).OrderByDescending(static h => h.BattleScore);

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
            // A raised alert stays until its panel was opened; the panel that is open needs none.
            bool isSeen = IsUpgradeDisplayActive && UICharacterUpgradeDisplay.I!.UpgradeType == message.type;
            if (!isSeen && !HasAlert(message.type)) SetAlert(message.type, CanAny(message.type));
            onPropertyChanged?.Invoke();
            return true;
        }
    }
}
