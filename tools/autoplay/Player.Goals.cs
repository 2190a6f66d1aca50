namespace Autoplay;

// The goal that the game names, where ordinary play doesn't reach it by itself.
public sealed partial class Player
{
    private const int GemsForFind = 50;

    private void Pursue()
    {
        if (ProjectManager.I.Guide.Current is not { IsAchieved: false } goal) return;
        switch (goal.Asset.spec.data)
        {
            case MarketPurchaseGuideData when Pace.Amount("Gem") >= GemsForFind:
                Go("One/Can");
                break;
            case CraftGuideData when Pace.Amount("Gem") >= GemsForArms:
                Go("Armour/Buttons/One");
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

    /// <summary>Where the goal's panel leads, and what is to be touched there.</summary>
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
