using Stellan;

namespace Autoplay;

// The kingdom's board, the stamp card and the blessings.
public sealed partial class Player
{
    private const int RoundsBetweenClaims = 10;

    private int _rounds;

    /// <summary>Takes all letters' gifts.</summary>
    public void ReadMail()
    {
        if (ProjectManager.I.Mailbox.Mails.Count == 0) return;
        Touch("Bar/Mail");
        Touch("Window/All");
        CloseAll();
    }

    /// <summary>Now and then, takes all that waits.</summary>
    private void Claim()
    {
        if (!Locks.IsKingdomUnlocked || _rounds++ % RoundsBetweenClaims != RoundsBetweenClaims - 1) return;
        Touch("Buttons/Kingdom");
        if (StellanManager.I.Quest.HasAchieved) ClaimQuests();
        if (SettingHub.I.Stamp.stamps[0] is { } card && card.ConsumeLevel < card.ProgressLevel)
        {
            Touch("Calendar/Stamps");
            Touch("Window/Take");
            CloseAll();
        }
        if (StellanManager.I.Buff.First.IsAccessible)
        {
            Touch("Blessings/House");
            Touch("Gift/Begin");
            CloseAll();
        }
        Touch("Buttons/Tours");
    }

    /// <summary>What was received lies over the page.</summary>
    private void SeeGain()
    {
        _script.WaitFor("GrantOverlay", 10);
        for (; Script.Sees("GrantOverlay"); _script.Wait(SecondsToOpen)) _script.Press("Escape");
    }

    /// <summary>Line by line, where no button takes all.</summary>
    private void ClaimEach()
    {
        while (Script.CanTap("Claim")) Touch("Claim");
        CloseAll();
    }

    private void ClaimQuests()
    {
        Touch("Quests/House");
        foreach (string tab in new[] { "Daily", "Repeating", "Growing" })
        {
            Touch($"Tabs/{tab}");
            if (!Script.Sees("List/All")) continue;
            Touch("List/All");
            SeeGain();
        }
        CloseAll();
    }
}
