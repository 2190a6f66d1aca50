namespace Stellan.Beta;

/// <summary>On the page of a lane that is too weak for what has beaten it, or barely strong enough: names what helps and can be had now.</summary>
public sealed class UISetbackAdvice : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>Says where it has lost, and what helps.</summary>
    [Authored(Required = true)] public Label text;

    private float _secondsToLook;

    protected override void OnEnable() => _secondsToLook = 0;

    protected override void OnLateFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0 || contextHolder is not { GameSlot: { } lane, Context: { Defeat: { } lost } context }) return;
        _secondsToLook = SecondsBetweenLooks;
        int level = lost.StageLevel + 1;
        if (UIBetterParty.HasBetter(lane)) text.SetKey("Tours.Setback.Party", level);
        else if (context.IsTooWeak && lane.HasEmptySlot) text.SetKey("Tours.Setback.Alone", level);
        else if (PartyRise.Find(context.Ahead, [.. lane.GetCharacters().OfType<Character>()]).Find(static r => r.IsCheap) is { } rise) text.SetKey("Tours.Setback.Rise", level, rise.Name, $"{rise.Gain:N0}");
        else text.SetKey(context.IsTooWeak ? "Tours.Setback.Weak" : "Tours.Setback.Again", level);
    }
}
