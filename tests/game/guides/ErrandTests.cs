using Scenes.Game;
using Tests.Start;

namespace Tests.Guides;

/// <summary>
/// Tests the task that the goal's panel at home suggests for today, while the goal itself waits for new keys or takes weeks.
/// </summary>
public sealed class ErrandTests : GameTest
{
    private static readonly string[] Keys = ["SanctumKey", "SanctumAdKey", "DeepSanctumKey", "HallKey", "DeepHallKey", "MineKey", "GoldKey", "ArenaTicket", "ExpeditionKey", "ExpeditionAdKey"];

    protected override bool HasGoals => true;

    private static string? Named => World.Find("Errand/Go/Text")?.Get<Label>()!.Text;

    [Fact]
    public void A_goal_without_keys_has_something_for_today_beside_it_until_that_is_done()
    {
        PlayOn("SoftSoles");
        foreach (string key in Keys) Hold(key, 0);
        Hold("SanctumKey", 1);
        Hold("SanctumAdKey", 1);
        Hold("MineKey", 1);
        Run(1.5);
        Assert.Equal((null, true, false), (Named, World.Find("Goal/Go") != null, World.Find("Goal/Tomorrow") != null));
        Assert.Equal(Localization.Get("Guide.NextCollect"), World.Find("Goal/Words/Next")!.Get<Label>()!.Text);
        Hold("SanctumKey", 0);
        Run(1.5);
        Assert.Equal((true, false), (World.Find("Goal/Go") != null, World.Find("Goal/Tomorrow") != null));
        Hold("SanctumAdKey", 0);
        Run(1.5);
        Assert.Equal((false, true), (World.Find("Goal/Go") != null, World.Find("Goal/Tomorrow") != null));
        // The place of the goal can still be looked at.
        Tap("Goal/Tomorrow");
        Run(1);
        Assert.Equal(SectorType.Sanctum, World.Find<UISectorDisplay>()!.SectorType);
        GoHome();
        Assert.Equal(Localization.Get("Guide.Today", Localization.Get("GameStage.MineStage.Name")), Named);
        Tap("Errand/Go");
        Run(1);
        Assert.Equal(SectorType.Mine, World.Find<UISectorDisplay>()!.SectorType);
        Hold("MineKey", 0);
        Hold("ArenaTicket", 1);
        GoHome();
        Assert.Equal(Localization.Get("Guide.Today", Localization.Get("Today.Duel")), Named);
        // New keys come at midnight.
        Hold("SanctumKey", 3);
        Run(1.5);
        Assert.Null(Named);
    }

    [Fact]
    public void A_goal_that_comes_when_todays_keys_are_spent_counts_what_was_won_with_them()
    {
        Play();
        var mine = Stage("MineStage");
        mine.AddClearCount(3);
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["SecondVerse"]);
        Run(1);
        Assert.Equal(3, ProjectManager.I.Guide.Current!.Value);
        Restart(FirstDay.AddDays(1));
        Play();
        mine = Stage("MineStage");
        mine.AddClearCount(1);
        Assert.Equal(4, ProjectManager.I.Guide.Current!.Value);
        // What was won yesterday doesn't count for a later goal.
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide["NightShift"]);
        Run(1);
        Assert.Equal(1, ProjectManager.I.Guide.Current!.Value);
    }

    [Fact]
    public void The_first_goal_that_takes_its_time_leads_to_the_gifts_in_the_mail()
    {
        PlayOn("DeeperIn", readsMail: false);
        Assert.Equal(Localization.Get("Guide.Today", Localization.Get("Today.Mail")), Named);
        Tap("Errand/Go");
        Run(1);
        Assert.NotNull(World.Find<UIMailboxPopup>());
        ReadMail();
        GoHome();
        Assert.Null(Named);
    }

    [Fact]
    public void A_goal_that_lasts_for_weeks_always_has()
    {
        PlayOn("LastPage");
        Hold("MineKey", 1);
        Run(1.5);
        Assert.Equal(Localization.Get("Guide.Today", Localization.Get("GameStage.MineStage.Name")), Named);
    }

    [Fact]
    public void Calling_heroes_without_a_ticket_leads_to_one_until_there_is_none_today()
    {
        PlayOn("FiftyGuests");
        foreach (string key in Keys.Append("SummonTicket")) Hold(key, 0);
        Hold("WishTicket", 1);
        Hold("Mileage", 20);
        Hold("Laurel", 30);
        foreach (string hero in CharacterFactory.Instance.Definitions.Keys.ToList()) GameScene.Own(hero);
        var quests = StellanManager.I.Quest;
        foreach (var (way, useUp) in new (string, Action)[]
        {
            ("Wish", static () => Hold("WishTicket", 0)),
            ("PassTicket", static () => DataHub.Memberships.ForEach(static p => p.TryClaimAvailableRewards())),
            ("StoreTicket", static () => DataHub.Products[SettingHub.I.Product.storeTicket!]!.Purchase()),
            ("QuestTicket", () => quests.Find(static q => q is { IsAchieved: true, AdvertisementRewardID: "SummonTicket" })!.CompleteAdvertisement()),
            ("ArenaTicket", static () => Hold("Laurel", 0)),
            ("Tokens", static () => Hold("Mileage", 0)),
        })
        {
            Run(1.5);
            string text = Localization.Get("Guide.Today", Localization.Get($"Today.{way}"));
            Assert.Equal((text, true), (Named, World.Find("Goal/Go") != null));
            Screens.OpenShrineWindow(0);
            Run(1);
            Assert.Equal((text, false), (World.Find("Buttons/Way")?.GetBelow<Label>()!.Text, World.Find("Buttons/Ten") != null));
            Tap("Buttons/Way");
            Run(1);
            Assert.True(World.Find("Heroes/Buttons") == null || ProjectManager.I.UI.TargetEscape is not UIShrineWindow, way);
            useUp();
            // An advert takes some seconds.
            Run(8);
            Hold("SummonTicket", 0);
            GoHome();
        }
        Run(1.5);
        Assert.Equal(Localization.Get("Guide.TicketsTomorrow"), World.Find("Goal/Tomorrow")?.GetBelow<Label>()!.Text);
        Hold("SummonTicket", 1);
        Run(1.5);
        Assert.Equal((null, true), (Named, World.Find("Goal/Go") != null));
    }

    [Fact]
    public void Each_leads_to_where_it_can_be_done()
    {
        PlayOn("SoftSoles");
        foreach (string id in new[] { "Odile", "Lirael", "Karrog", "Nyx" }) GameScene.Own(id);
        GameScene.Own("Bram").SetLevel(19);
        foreach (string id in CurrencyFactory.Instance.Instances.Keys.ToList()) Hold(id, 1_000_000);
        var titles = new List<string>();
        foreach (var errand in Errands.All)
        {
            if (errand.Title() is not { } title) continue;
            titles.Add(title);
            errand.Open();
            Run(2);
            Assert.True(ProjectManager.I.UI.TargetEscape is not UIToursWindow, title);
            GoHome();
        }
        Assert.InRange(titles.Distinct().Count(), 11, Errands.All.Length);
    }

    [Fact]
    public void None_leads_to_a_closed_door()
    {
        Play();
        foreach (string key in Keys) Hold(key, 3);
        Hold("Gold", 50_000_000);
        ProjectManager.I.UI.LockAll();
        Assert.Null(Errands.Find());
    }

    /// <summary>Starts at a goal, after everything that is said before it.</summary>
    private void PlayOn(string goal, bool readsMail = true)
    {
        Play();
        ProjectManager.I.Guide.GoTo(SettingHub.I.Guide[goal]);
        Run(1);
        Restart(FirstDay.AddMinutes(1));
        Play();
        Hold("Gem", 0);
        foreach (var offer in DataHub.Popups) offer.Invalidate();
        Run(2);
        if (readsMail) ReadMail();
    }

    private static void ReadMail()
    {
        foreach (var mail in ProjectManager.I.Mailbox.Mails.ToList()) ProjectManager.I.Mailbox.RemoveMail(mail);
        Run(1.5);
    }

    private static void GoHome()
    {
        // An offer may open there.
        Until(static () =>
        {
            if (!Pointer.Tap(World.Find("Buttons/Tours")!)) ProjectManager.I.UI.TargetEscape!.Escape();
            Run(1);
            return ProjectManager.I.UI.TargetEscape is UIToursWindow;
        }, 20);
    }
}
