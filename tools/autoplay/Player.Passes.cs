namespace Autoplay;

// The milestones of lands, places, heroes and the account.
public sealed partial class Player
{
    private static readonly (string Tab, string[] Choices)[] Milestones =
    [
        ("Land", []), ("Place", ["Sanctum", "Hall", "Mine", "Tower"]), ("Hero", ["Count", "Score", "Codex"]), ("Account", []),
    ];

    /// <summary>Takes what they give, page by page.</summary>
    public void TakeMilestones()
    {
        if (!Locks.IsKingdomUnlocked) return;
        Touch("Buttons/Kingdom");
        Touch("Calendar/Pass");
        foreach (var (tab, choices) in Milestones)
        {
            Touch($"Tabs/{tab}");
            // The lands' page opens with the first that has something.
            while (TakeAll() && choices.Length == 0 && Script.CanTap("Lands/Next")) Touch("Lands/Next");
            foreach (string choice in choices)
            {
                Touch(choice);
                TakeAll();
            }
        }
        GoHome();
    }

    private bool TakeAll()
    {
        if (!Script.CanTap("Claim/All")) return false;
        Touch("Claim/All");
        SeeGain();
        return true;
    }
}
