namespace Stellan.Beta;

/// <summary>Fills up to the next level while gold is short for each of the heroes in the lanes.</summary>
public sealed class UINextLevel : Component
{
    private const float SecondsBetweenLooks = 0.25f;

    /// <summary>Gone while somebody can be raised.</summary>
    [Authored(Required = true)] public ProgressBar bar;

    private float _secondsToLook;

    protected override void OnLateFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0) return;
        _secondsToLook = SecondsBetweenLooks;
        var (price, gold) = (int.MaxValue, 0f);
        foreach (var (_, hero) in CharacterFactory.Instance.Instances)
        {
            if (hero.Slot is not { } lane || !GameSlotExtensions.IsTourSlot(lane) || CharacterLevelUpTools.IsLevelMost(hero) || !CharacterLevelUpTools.GetLevelUpCurrency(hero, out var currency)) continue;
            (price, gold) = (Math.Min(price, CharacterLevelUpTools.GetLevelUpCost(hero)), currency.Amount);
        }
        bar.Owner.ActiveSelf = price < int.MaxValue && gold < price;
        (bar.Max, bar.Value) = (price, gold);
    }
}
