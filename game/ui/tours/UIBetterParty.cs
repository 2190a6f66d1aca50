namespace Stellan.Beta;

/// <summary>Lets a lane's card find out what the lane needs, and presses "Best party" on the lane's page.</summary>
public sealed class UIBetterParty : Component, IPingReceiver
{
    /// <summary>
    /// Time in seconds after a change before the lane's needs are checked. After a defeat, the player reads the note about the party first,
    /// and a party that is being filled changes several times.
    /// </summary>
    private const float SecondsToSettle = 1;

    /// <summary>
    /// Time in seconds for the lane's page to open. A question stops the game's time, so that the page behind it would stay half open.
    /// </summary>
    private const double SecondsToOpen = 0.4;

    /// <summary>Provides the lane.</summary>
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
        this.Listen<GameSlotPlayEndedEvent>(e => !e.IsVictory && LookLater());
        // After a victory, the next level matters. It may be a boss, against whom something else helps.
        this.Listen<GameSlotPlayStartedEvent>(e => e.GameSlotId == contextHolder.GameSlot?.Id && LookLater());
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
