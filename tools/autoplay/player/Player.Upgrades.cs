using System.Numerics;

namespace Autoplay;

// Grades, skills, limits and elements of the heroes.
public sealed partial class Player
{
    /// <summary>
    /// Number of levels before its limit at which a hero's limit is raised. Until then, the sigils are left to fighting heroes who need
    /// them more, unless a higher limit is the goal.
    /// </summary>
    private const int LevelsToLimit = 3;

    private const float RowsHeight = 500;

    private static readonly (string Name, Func<Character, bool> Can)[] Upgrades =
    [
        ("Grade", static h => !IsFirst(h) && Locks.IsGradeLevelUpUnlocked && CharacterGradeUpTools.CanUpgrade(h)),
        ("Skill", static h => Locks.IsSkillLevelUpUnlocked && CharacterSkillLevelUpTools.CanSkillLevelUp(h)
            && (IsWanted<SkillLevelUpGuideData>()
                || !FindArms().Any(i => i.Category == ItemCategory.Weapon && i.Definition.owner!.job == h.Job && IsHeldBack(i)))),
        ("Limit", static h => Locks.IsLimitLevelUpUnlocked && (IsWanted<LimitLevelUpGuideData>() || IsNearLimit(h))
            && (IsPupil(h) || !Pupils.Any(p => p.Race == h.Race && IsNearLimit(p)))
            && CharacterLimitLevelUpTools.CanLimitLevelUp(h)),
        ("Element", static h => Locks.IsElementLevelUpUnlocked && CharacterElementLevelUpTools.CanElementLevelUp(h)),
    ];

    private static bool IsWanted<T>() => ProjectManager.I.Guide.Current is { IsAchieved: false, Asset.spec.data: T };

    /// <summary>
    /// Upgrades the fighting heroes one by one, on the page to which any hero's page leads. Then raises the grades of all others at once,
    /// which costs only their own echoes.
    /// </summary>
    private void Upgrade()
    {
        foreach (var (name, can) in Upgrades)
        {
            bool isForAll = name == "Grade";
            if (!IsAnybodyReady()) continue;
            Touch("Buttons/Manager");
            var cell = World.FindAll<UIManagerWindowGroupItem>().Find(static c => c.contextHolder!.Character is { } hero && !IsFirst(hero)) ?? throw new ScriptException("no hero is shown");
            Touch("Hero", cell.Owner);
            Touch($"Upgrades/{name}");
            RaiseFighters(can);
            if (isForAll && IsAnybodyReady())
            {
                Touch("Tools/All");
                Touch("Confirm");
            }
            CloseAll();
            Touch("Buttons/Tours");

            bool IsAnybodyReady() => CharacterFactory.Instance.Instances.Values.Any(h => (isForAll || IsTrained(h)) && can(h));
        }
    }

    /// <summary>Upgrades heroes in the list, which shows only some rows at a time.</summary>
    private void RaiseFighters(Func<Character, bool> can)
    {
        for (int page = 0; CharacterFactory.Instance.Instances.Values.Any(Wants); page++)
        {
            while (World.FindAll<UICharacterUpgradeDisplayGroupItem>().Find(c => c.contextHolder!.Character is { } hero && Wants(hero) && Pointer.FindPoint(c.Owner) != null) is { } cell)
            {
                var chosen = cell.contextHolder!.Character!;
                Touch("Hero", cell.Owner);
                while (Wants(chosen))
                {
                    Touch("Raise/Can");
                    // Closes the page that celebrates a new grade.
                    _follower.Follow();
                }
            }
            if (page == 3) return;
            _script.Drag("Heroes", new Vector2(0, RowsHeight));
            _script.Wait(SecondsToOpen);
        }

        bool Wants(Character hero) => IsTrained(hero) && can(hero);
    }

    /// <summary>
    /// Returns whether the hero is upgraded individually, because he fights or the goal names him. If a skill is the goal, any hero counts,
    /// because perhaps no fighting hero can use the books that the player has.
    /// </summary>
    private static bool IsTrained(Character hero) => hero.HasSlot || IsWanted<SkillLevelUpGuideData>() || IsPupil(hero);

    private static bool IsNearLimit(Character hero) => hero.Level >= CharacterLevelUpTools.LevelMost(hero) - LevelsToLimit;

    /// <summary>Returns whether this is the hero with whom every player begins. His grades come with the story.</summary>
    private static bool IsFirst(Character hero) => hero.Id == SettingHub.I.Character.defaultCharacter!.Id;
}
