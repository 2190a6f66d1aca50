using System.Numerics;

namespace Autoplay;

// Grades, skills, limits and elements of the heroes.
public sealed partial class Player
{
    /// <summary>A limit is raised when it is near, or when that is the goal: who fights needs the sigils more.</summary>
    private const int LevelsToLimit = 3;

    private const float RowsHeight = 500;

    private static readonly (string Name, Func<Character, bool> Can)[] Upgrades =
    [
        ("Grade", static h => !IsFirst(h) && Locks.IsGradeLevelUpUnlocked && CharacterGradeUpTools.CanUpgrade(h)),
        ("Skill", static h => Locks.IsSkillLevelUpUnlocked && CharacterSkillLevelUpTools.CanSkillLevelUp(h) && (IsWanted<SkillLevelUpGuideData>() || !FindArms().Any(i => i.Category == ItemCategory.Weapon && i.Definition.owner!.job == h.Job && IsHeldBack(i)))),
        ("Limit", static h => Locks.IsLimitLevelUpUnlocked && (IsWanted<LimitLevelUpGuideData>() || IsNearLimit(h)) && (IsPupil(h) || !Pupils.Any(p => p.Race == h.Race && IsNearLimit(p))) && CharacterLimitLevelUpTools.CanLimitLevelUp(h)),
        ("Element", static h => Locks.IsElementLevelUpUnlocked && CharacterElementLevelUpTools.CanElementLevelUp(h)),
    ];

    private static bool IsWanted<T>() => ProjectManager.I.Guide.Current is { IsAchieved: false, Asset.spec.data: T };

    /// <summary>Those who fight one by one, by way of any hero's page. Then everybody else rises in grade, which takes only their own echoes.</summary>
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

    /// <summary>The list shows some rows at a time.</summary>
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
                    // A new grade is celebrated.
                    _follower.Follow();
                }
            }
            if (page == 3) return;
            _script.Drag("Heroes", new Vector2(0, RowsHeight));
            _script.Wait(SecondsToOpen);
        }

        bool Wants(Character hero) => IsTrained(hero) && can(hero);
    }

    /// <summary>Those who fight, and whom the goal names; a skill that is the goal may be anybody's, for nobody who fights may read the books there are.</summary>
    private static bool IsTrained(Character hero) => hero.HasSlot || IsWanted<SkillLevelUpGuideData>() || IsPupil(hero);

    private static bool IsNearLimit(Character hero) => hero.Level >= CharacterLevelUpTools.LevelMost(hero) - LevelsToLimit;

    /// <summary>The one that every player begins with, whose grades come with the story.</summary>
    private static bool IsFirst(Character hero) => hero.Id == SettingHub.I.Character.defaultCharacter!.Id;
}
