namespace Stellan.Beta;

/// <summary>On a lane's card: has the lane look for what it needs, and presses "Best party" on its page.</summary>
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

    protected override void OnFrame()
    {
        if (_secondsToLook >= 0 && (_secondsToLook -= Clock.RealDelta) < 0) contextHolder.Context?.LookForHelp();
    }

    private bool LookLater()
    {
        _secondsToLook = SecondsToSettle;
        return false;
    }
}
