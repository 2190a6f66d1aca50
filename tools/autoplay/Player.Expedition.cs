namespace Autoplay;

// Expeditions, as long as there are keys.
public sealed partial class Player
{
    private const double LongestRun = 3600;
    private const string FillParty = "Filling/Fill";

    /// <summary>What there is to do on the way, the best first: the next page, the party, the fight, the doors.</summary>
    private static readonly string[] WaysOn =
        ["GoOn", "Window/Take", "Buttons/Confirm", FillParty, "Editor/Play", "Answers/Confirm", "RoomVictory/Go", "RoomRevival/Go", "RoomRest/Go", "RoomBattle/Go", "RoomEscape/Go"];

    /// <summary>The strongest come along, and fight until the last door or until nobody stands.</summary>
    public void Explore()
    {
        while (Locks.IsRoguelikeUnlocked && (Pace.Amount("ExpeditionKey") > 0 || Pace.Amount("ExpeditionAdKey") > 0))
        {
            GoTo("Expedition", UIWorldUniqueNode.ItemType.Roguelike);
            Touch("Ways/Bench");
            Touch("Buttons/Fill");
            Touch("Buttons/Save");
            Touch("Paper/Enter");
            WaitForAdvert();
            double end = Clock.Seconds + LongestRun;
            while (!Script.CanTap("Ways/Store"))
            {
                if (Clock.Seconds > end) throw new ScriptException("an expedition doesn't end");
                if (Array.Find(WaysOn, static w => Script.CanTap(w) && (w != FillParty || ProjectManager.I.Roguelike.HasEmptyParty())) is { } way) _script.Tap(way);
                WaitForAdvert();
            }
            if (Script.Sees("Rewards/Waits"))
            {
                Touch("Ways/Rewards");
                ClaimEach();
                GoTo("Expedition", UIWorldUniqueNode.ItemType.Roguelike);
            }
            Touch("Ways/Store");
            Trade();
            GoHome();
        }
    }
}
