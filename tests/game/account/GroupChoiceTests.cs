/*
 * Checks the choice of a group at the start, the content of the support mail and the thresholds
 * for logging currency changes. The choice depends on a switch in the shared settings, which the
 * test turns on before the game starts and turns off again at the end.
 */
using Tests.Start;

namespace Tests.Account;

public sealed class GroupChoiceTests : GameTest
{
    [Fact]
    public void Where_players_choose_their_group_the_start_waits_for_them()
    {
        SettingHub.I.Groups.useGroup = true;
        try
        {
            UntilOpen<UIGroupsPopup>();
            Run(1);
            var popup = Popup<UIGroupsPopup>();
            // Escape is handled but doesn't close the popup, and a group is already selected, so
            // Join can be tapped at once.
            Assert.True(popup.Escape() && popup.IsActive && popup.HasSelection);
            if (Environment.GetEnvironmentVariable("GROUPS_PICTURE") is { } file) File.WriteAllBytes(file, Screen.TakePicture());
            Tap("Join");
            Play();
            Assert.Equal("harbour", ProjectManager.I.Groups.MyGroup!.Uuid);
        }
        finally
        {
            // Left on, the switch would make the start of later tests wait for a choice.
            SettingHub.I.Groups.useGroup = false;
        }
    }

    [Fact]
    public void The_support_mail_names_game_and_account()
    {
        Play();
        string link = Stellan.Alpha.Actions.OpenContactUrl.LinkOf("mailto:a@b.example");
        Assert.StartsWith("mailto:a@b.example?subject=%5BFablewick%20", link);
        string body = Uri.UnescapeDataString(link.Split("&body=")[1]);
        Assert.Contains($"User InDate : {Services.Backend.Account.InDate}\r\nUser Nickname : {Services.Backend.Account.Nickname}\r\nUser Server : Harbour\r\n", body);
        Assert.DoesNotContain(Lines, l => l.ToString().Contains("mailto", StringComparison.Ordinal));
    }

    /// <summary>
    /// Both limits are inclusive, and expenses are negative: 500 and -100 are logged, 499 and -99
    /// are not.
    /// </summary>
    [Theory]
    [InlineData(499, false)]
    [InlineData(500, true)]
    [InlineData(-99, false)]
    [InlineData(-100, true)]
    [InlineData(0, false)]
    public void Only_notable_changes_are_logged(int change, bool isLogged)
    {
        Play();
        var scenario = new CurrencyAmountLogScenario { target = CurrencyFactory.Instance.Definitions["Gem"], logOnAdd = true, addThreshold = 500, logOnConsume = true, consumeThreshold = -100 };
        var data = new CurrencyAmountChangedEvent("Gem", change, change, 1000, "", "", "");
        Assert.Equal(isLogged, scenario.TryLog(data));
        // A required category refuses even changes that reach their threshold.
        scenario.requireAddCategory = scenario.requireConsumeCategory = true;
        Assert.False(scenario.TryLog(data));
    }
}
