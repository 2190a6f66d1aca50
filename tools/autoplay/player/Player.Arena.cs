namespace Autoplay;

// The arena, as long as there are tickets.
public sealed partial class Player
{
    /// <summary>Sets up the parties anew, meets a rival for each ticket, and takes what the tiers give.</summary>
    public void Duel()
    {
        if (!Locks.IsArenaUnlocked || Pace.Amount("ArenaTicket") == 0) return;
        GoTo("Arena");
        Touch("Paper/SetUp");
        Fill();
        Touch("Buttons/Save");
        _script.Wait(1);
        while (Pace.Amount("ArenaTicket") > 0)
        {
            Touch("Paper/Fight");
            _script.WaitFor("Paper/Enter", 20);
            // The two are announced first.
            _script.Wait(3);
            _script.Tap("Paper/Enter");
            _script.Wait(2);
            Watch();
        }
        if (Script.Sees("Rewards/Mark"))
        {
            Touch("Season/Rewards");
            ClaimEach();
            GoTo("Arena");
        }
        Touch("Season/Store");
        Trade();
        GoHome();
    }
}
