namespace Stellan.Beta;

/// <summary>Says what an item's next level brings its hero: so much his score rises.</summary>
public sealed class UIItemLevelGain : Component
{
    private const float SecondsBetweenLooks = 0.25f;

    /// <summary>Shows the item; the hero's stands above it.</summary>
    [Authored(Required = true)] public ItemContextHolder contextHolder;

    /// <summary>Gone at the limit, and while the player doesn't have the hero.</summary>
    [Authored(Required = true)] public Label text;

    private float _secondsToLook;

    protected override void OnEnable() => _secondsToLook = 0;

    protected override void OnLateFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0) return;
        _secondsToLook = SecondsBetweenLooks;
        var hero = Owner.GetAbove<CharacterContextHolder>()!.Character;
        var item = contextHolder.Item is { } shown && !ItemLevelUpTools.IsLevelMost(shown) ? shown : null;
        text.Owner.ActiveSelf = hero != null && item != null;
        if (hero == null || item == null) return;
        int later = ((FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator).GetBattleScore(hero, item, 1, 0);
        text.SetKey("Heroes.LevelGain", $"{later - hero.BattleScore:N0}");
    }
}
