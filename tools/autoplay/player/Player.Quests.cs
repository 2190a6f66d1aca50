using System.Numerics;
using Stellan;

namespace Autoplay;

// What waits in the kingdom: quests, stamps, blessings, passes and tales.
public sealed partial class Player
{
    private const int RoundsBetweenClaims = 10, MostPages = 20;
    private const float PageHeight = 600;
    private const double SecondsToReceive = 5;

    private int _rounds;

    /// <summary>Reads the first letter, and takes the gifts of all.</summary>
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

    /// <summary>Now and then, takes all that waits.</summary>
    private void Claim()
    {
        if (!Locks.IsKingdomUnlocked || _rounds++ % RoundsBetweenClaims != RoundsBetweenClaims - 1) return;
        Touch("Buttons/Kingdom");
        if (StellanManager.I.Quest.HasAchieved)
        {
            Touch("Quests/House");
            ClaimPages("List/All");
        }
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
        if (DataHub.Memberships.Any(static p => p.HasRewardAvailable))
        {
            Touch("Calendar/Pass");
            ClaimPages("Foot/All");
        }
        while (ProjectManager.I.Dialogue.HasGrantable) ReadTales();
        Touch("Buttons/Tours");
    }

    /// <summary>Line by line, where no button takes all; what is left lies further down.</summary>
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

    /// <summary>Some quests pay once more for an advert.</summary>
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

    /// <summary>An hour of more gold and more speed.</summary>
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

    /// <summary>One press empties page after page; new rewards may come meanwhile.</summary>
    private void ClaimPages(string button)
    {
        for (int i = 0; i < MostPages && Script.Sees(button); i++)
        {
            Touch(button);
            Receive();
        }
        CloseAll();
    }

    /// <summary>Those of one chapter.</summary>
    private void ReadTales()
    {
        Touch("Story/House");
        var chapter = World.FindAll<UIVillagePopupArchiveCollectionItem>().First(static c => Script.Sees("Mark", c.Owner)).Owner;
        Crawl.Reveal(chapter);
        Touch("Open", chapter);
        Touch("Window/All");
        CloseAll();
    }

    /// <summary>Whoever comes shows himself first; then what was received lies over the page.</summary>
    private void Accept(string button)
    {
        Touch(button);
        _follower.Follow();
        if (Script.Sees("GrantOverlay")) Receive();
    }

    /// <summary>What was received lies over the page; one thing or two may have gone by themselves while somebody spoke.</summary>
    private void Receive()
    {
        for (double end = Clock.RealSeconds + SecondsToReceive; World.Find<UIGrantOverlay>() is not { IsActive: true } && Clock.RealSeconds < end;) _script.Step();
        if (World.Find<UIGrantOverlay>() is { IsActive: true }) _script.Press("Escape");
        _script.Wait(SecondsToOpen);
    }
}
