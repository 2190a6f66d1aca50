using System.Numerics;
using Stellan;

namespace Autoplay;

// Handles what waits in the kingdom: quests, stamps, blessings, passes and tales.
public sealed partial class Player
{
    private const int RoundsBetweenClaims = 10, MostPages = 10;
    private const float PageHeight = 600;
    private const double SecondsToReceive = 5;

    /// <summary>The tabs of the passes, and the single passes below two of them.</summary>
    private static readonly string[] PassTabs = ["Land", "Place", "Hero", "Account"],
        Passes = ["Places/Sanctum", "Places/Hall", "Places/Mine", "Places/Tower", "Heroes/Count", "Heroes/Score", "Heroes/Codex"];

    private int _rounds;

    /// <summary>Reads the first letter, and takes the gifts of all letters.</summary>
    private void ReadMail()
    {
        if (ProjectManager.I.Mailbox.Mails.Count == 0) return;
        Touch("Bar/Mail");
        Touch("MailRow");
        _script.Press("Escape");
        _script.Wait(SecondsToOpen);
        Touch("Window/All");
        CloseAll();
    }

    /// <summary>Takes all waiting rewards, but only every few rounds.</summary>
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
        if (StellanManager.I.Buff.First is { IsAccessible: true, IsActive: false })
        {
            Touch("Blessings/House");
            Touch("Gift/Begin");
            CloseAll();
        }
        if (DataHub.Memberships.Any(static p => p.HasRewardAvailable)) ClaimPasses();
        while (ProjectManager.I.Dialogue.HasGrantable) ReadTales();
        Touch("Buttons/Tours");
    }

    /// <summary>Takes the rewards one by one if no button takes all of them. Scrolls down for the remaining ones.</summary>
    private void ClaimEach()
    {
        for (int page = 0; page < MostPages && Script.Sees("Claim"); page++)
        {
            while (Script.CanTap("Claim")) Accept("Claim");
            _script.Drag("List", new Vector2(0, PageHeight));
            _script.Wait(1);
        }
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
            Receive();
        }
        CloseAll();
    }

    /// <summary>Watches adverts for the additional rewards of quests.</summary>
    public void WatchForQuests()
    {
        if (!Locks.IsKingdomUnlocked) return;
        Touch("Buttons/Kingdom");
        Touch("Quests/House");
        for (int i = 0; i < MostGifts && Script.CanTap("Content/Watch"); i++)
        {
            Touch("Content/Watch");
            WaitForAdvert();
            if (Script.Sees("GrantOverlay")) Receive();
        }
        GoHome();
    }

    /// <summary>Starts the blessings, which give more gold and more speed for an hour.</summary>
    public void Bless()
    {
        if (!Locks.IsKingdomUnlocked || StellanManager.I.Buff.First.IsActive) return;
        foreach (string blessing in new[] { "Gold", "Exp", "Speed" })
        {
            Touch("Buttons/Kingdom");
            Touch("Blessings/House");
            if (Script.CanTap($"{blessing}/Watch")) Get($"{blessing}/Watch");
            GoHome();
        }
    }

    private void ClaimPasses()
    {
        Touch("Calendar/Pass");
        foreach (string tab in PassTabs)
        {
            Touch($"Tabs/{tab}");
            while (HasMark($"Tabs/{tab}"))
            {
                if (!Script.Sees("Foot/All")) Touch(Array.Find(Passes, HasMark) ?? (Script.Sees("Lands/PreviousMark") ? "Lands/Previous" : "Lands/Next"));
                if (!Script.Sees("Foot/All")) continue;
                Touch("Foot/All");
                Receive();
            }
        }
        CloseAll();
    }

    /// <summary>Reads the tales of one chapter.</summary>
    private void ReadTales()
    {
        Touch("Story/House");
        var chapter = World.FindAll<UIVillagePopupArchiveCollectionItem>().First(static c => Script.Sees("Mark", c.Owner)).Owner;
        Crawl.Reveal(chapter);
        Touch("Open", chapter);
        Touch("Window/All");
        CloseAll();
    }

    private static bool HasMark(string pass) => Script.Sees($"{pass}/PassMark/Mark");

    /// <summary>Presses the button, and closes what follows: first new heroes are shown, and then a list of what was received.</summary>
    private void Accept(string button)
    {
        Touch(button);
        _follower.Follow();
        if (Script.Sees("GrantOverlay")) Receive();
    }

    /// <summary>Closes the list of what was received, if that hasn't happened while a character was speaking.</summary>
    private void Receive()
    {
        for (double end = Clock.RealSeconds + SecondsToReceive; World.Find<UIGrantOverlay>() is not { IsActive: true } && Clock.RealSeconds < end;) _script.Step();
        if (World.Find<UIGrantOverlay>() is { IsActive: true }) _script.Press("Escape");
        _script.Wait(SecondsToOpen);
    }
}
