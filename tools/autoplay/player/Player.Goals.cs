namespace Autoplay;

// Pursues the game's current goal where ordinary play doesn't reach it by itself.
public sealed partial class Player
{
    private const int GemsForFind = 50, GemsForGood = 100, LevelsAtOnceForPupil = 10;

    private void Pursue()
    {
        if (ProjectManager.I.Guide.Current is not { IsAchieved: false } goal) return;
        // A lesson that was interrupted may have led away from home.
        if (!Script.Sees("Goal/Go")) GoHome();
        switch (goal.Asset.spec.data)
        {
            case MarketPurchaseGuideData { type: MarketProductType.Loot } when Pace.Amount("Gem") >= GemsForFind:
                Go("One/Can");
                break;
            case MarketPurchaseGuideData { type: not MarketProductType.Loot } when Pace.Amount("Gem") >= GemsForGood:
                Buy();
                break;
            case CraftGuideData { category: not ItemCategory.Artifact and var category } when Pace.Amount("Gem") >= GemsForArms:
                Go(category == ItemCategory.Weapon ? "Weapon/Buttons/One" : "Armour/Buttons/One");
                break;
            case GameSlotLevelSumGuideData { gameSlot: { } party } when IsOfArena(party):
                Train(goal);
                break;
            case GameStageLevelClearGuideData { gameStage: var stage, IsSpent: false } when stage == SettingHub.I.roguelike.stage:
                Explore();
                break;
            case AbstractTutorialGuideData:
                Touch("Goal/Go");
                _script.Wait(1);
                Settle();
                break;
            case VillageGuideData:
                Go("Somebody/Bubble");
                break;
            case DimensionEnterGuideData:
                Go("Portals/Enter");
                break;
            case LevelUpPracticeGuideData { character: { } pupil, level: var level }:
                Touch("Goal/Go");
                var hero = CharacterFactory.Instance.Instances[pupil.Id];
                string button = hero.Slot is { } lane ? $"Place{lane.CharacterIds.ToList().IndexOf(hero.Id)}/LevelUp" : "LevelUp";
                while (hero.Level < level && CharacterLevelUpTools.CanLevelUp(hero, out _)) _script.Tap(button);
                GoHome();
                break;
        }
    }

    /// <summary>Buys one good from the shelf to which the goal leads.</summary>
    private void Buy()
    {
        Touch("Goal/Go");
        _script.Wait(1);
        TakeNewGoods();
        if (Script.CanTap("Watch/Can")) Get("Watch/Can");
        else if (Script.CanTap("Gems/Can")) Accept("Gems/Can");
        GoHome();
    }

    /// <summary>
    /// Levels up heroes of the party, whom the goal names one after the other, until the goal is reached or the next one can't rise.
    /// </summary>
    private void Train(GuideAssetInstance goal)
    {
        while (!goal.IsAchieved && goal.Core is GameSlotLevelSumGuide { Next: { } next } && CharacterLevelUpTools.CanLevelUp(next, out _))
        {
            Touch("Goal/Go");
            for (int i = 0; i < LevelsAtOnceForPupil && CharacterLevelUpTools.CanLevelUp(next, out _); i++) _script.Tap("LevelUp");
            GoHome();
        }
    }

    /// <summary>Heroes outside the lanes whom the goal wants to be stronger.</summary>
    private static IEnumerable<Character> Pupils => (ProjectManager.I.Guide.Current is { IsAchieved: false } goal ? goal.Asset.spec.data : null) switch
    {
        LevelUpPracticeGuideData { character: { } pupil } => CharacterFactory.Instance.Instances.Values.Where(h => h.Id == pupil.Id),
        GameSlotLevelSumGuideData { gameSlot: { } party } when IsOfArena(party) => GameSlotFactory.Instance.Instances[party.Id].CharacterIds
            .Select(static id => CharacterFactory.Instance.Instances.GetValueOrDefault(id ?? "")).OfType<Character>(),
        _ => [],
    };

    private static bool IsPupil(Character hero) => Pupils.Contains(hero);

    private static bool IsOfArena(GameSlotDefinition party) => SettingHub.I.arena.slots.Contains(party);

    /// <summary>Follows the goal's button, and touches something on the page to which it leads.</summary>
    private void Go(string target)
    {
        Touch("Goal/Go");
        _script.Wait(1);
        Touch(target);
        _follower.Follow();
        GoHome();
    }

    private void GoHome()
    {
        CloseAll();
        Touch("Buttons/Tours");
    }
}
