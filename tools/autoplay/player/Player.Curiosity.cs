using System.Numerics;

namespace Autoplay;

// Pages that a player only looks at, apart from the day's work.
public sealed partial class Player
{
    /// <summary>
    /// Buttons that are touched one after the other, beginning at home. A series ends early where a feature is still locked.
    /// </summary>
    private static readonly string[][] Sights =
    [
        ["Bar/Account", "Who/Face"],
        ["Bar/Account", "Ways/Ranking", "Rows/RankingJourneyRow"],
        ["Bar/Settings", "PowerSaver/Switch", "ScreenSaver/Show"],
        ["Bar/Settings", "AccountTab", "Coupon/Type"],
        ["Bar/Mail", "News/Events", "EventRow"],
        ["Talk/Chat", "Face/Profile"],
        ["Talk/Chat", "Tools/Blocked"],
        ["Talk/Chat", "Bubble/Touch", "Answers/ToReport"],
        ["Strip/Trials/Button"],
        ["Battle", "Place0/Hero"],
        ["Buttons/Manager", "Hero", "Levels/Refund"],
        ["Buttons/Manager", "Hero", "Skills/First"],
        ["Buttons/Manager", "Hero", "Kind/Element"],
        ["Buttons/Manager", "Hero", "Upgrades/Skill", "Price/Wallet", "Gather/ToHalls", "Halls/Plain"],
        ["Buttons/Shrine", "FeaturedTab", "Stage/Skills"],
        ["Buttons/Kingdom", "Workshop/House", "Ore", "Gather/ToMine"],
        ["Buttons/Kingdom", "Codex/House", "Fighter/A"],
        ["Buttons/Kingdom", "Artifacts/House", "Cards/SunDial"],
        ["Buttons/Kingdom", "Loft/House", "New/Redraw"],
        ["Buttons/Kingdom", "Offers/House"],
        ["Buttons/Kingdom", "Calendar/NoAdverts"],
        ["Buttons/Store", "Tabs/Week", "Lasting", "Relics/Open"],
        ["Buttons/World", "Progress/Won"],
    ];

    /// <summary>Opens all these pages without using anything on them.</summary>
    public void LookAround()
    {
        foreach (string[] way in Sights) Do(() => See(way));
        if (Locks.IsArenaUnlocked)
        {
            Do(() => SeeIn("Arena", "Season/Place", "Buttons/Figures"));
            Do(() => SeeIn("Arena", "Paper/SetUp", "Party0/Kept"));
        }
        if (Locks.Data![UILockType.Mine]) Do(() => SeeIn("Mine", "Levels/Previous", "Collect/Can"));
        if (Locks.IsWorldUnlocked) Do(SeeFreeLand);
    }

    /// <summary>Opens a land of the first valley that has no party, and the page of those who could go there.</summary>
    private void SeeFreeLand()
    {
        Touch("Buttons/World");
        if (Script.CanTap("Portals/Leave")) Touch("Portals/Leave");
        _script.Wait(1);
        // The valley begins at the lower end of the map.
        for (int i = 0; i < 2; i++)
        {
            _script.Drag("Map", new Vector2(0, ListHeight));
            _script.Wait(1);
        }
        See(OpenLands().FirstOrDefault(static s => !s.HasSlot && Script.CanTap($"{s.Id}/StageNode")) is { } land ? [$"{land.Id}/StageNode", "Window/Send"] : []);
    }

    private void SeeIn(string place, params string[] way)
    {
        GoTo(place);
        See(way);
    }

    private void See(string[] way)
    {
        foreach (string step in way)
        {
            if (!Script.CanTap(step)) break;
            Touch(step);
        }
        GoHome();
    }
}
