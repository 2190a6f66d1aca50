namespace Stellan.Beta;

/// <summary>On a lane's card: finds out whether "Best party" or anything else would help a lane that is too weak, and presses that button on the lane's page.</summary>
public sealed class UIBetterParty : Component, IPingReceiver
{
    /// <summary>After a defeat the party's note is read first, and a party that is filled changes several times.</summary>
    private const float SecondsToSettle = 1;

    /// <summary>A question stops the time: the page behind it would stay half open.</summary>
    private const double SecondsToOpen = 0.4;

    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    private float _secondsToLook;

    public void OnClick()
    {
        contextHolder.Context!.OpenTourDetail();
        var page = UITourDetailDisplay.I!;
        page.CallLater(page.FillForPlace, SecondsToOpen);
    }

    protected override void OnEnable()
    {
        _secondsToLook = 0;
        this.Listen<GameSlotPlayEndedEvent>(e => (!e.IsVictory || e.GameSlotId == contextHolder.GameSlot?.Id) && LookLater());
        this.Listen<GameSlotSetCharacterEvent>(_ => LookLater());
    }

    /// <summary>Whom to compare costs too much for each frame.</summary>
    protected override void OnFrame()
    {
        if (_secondsToLook < 0 || (_secondsToLook -= Clock.RealDelta) >= 0) return;
        if (contextHolder is not { GameSlot: { } lane, Context: { } context }) return;
        bool hasBetter = context.Progress.IsHeldUp && LaneFill.HasBetter(lane);
        bool hasAdvice = !hasBetter && PartyOutlook.Helps(context.Progress);
        // Another button takes the place of the one that may be pressed just now.
        if ((hasBetter, hasAdvice) != (context.HasBetterParty, context.HasAdvice)) Pointer.IgnoreLate(Owner);
        (context.HasBetterParty, context.HasAdvice) = (hasBetter, hasAdvice);
    }

    private bool LookLater()
    {
        _secondsToLook = SecondsToSettle;
        return false;
    }
}
