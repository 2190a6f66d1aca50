/*
 * Runs the real start against injected faults and small setting changes to see how a player is
 * given a server group. The tests drive the start to the home screen or to a popup, then judge it
 * by the group list and by `Reports`, which turns the analytics events into comparable lines.
 * `Restart` replaces `Services`, so after it `Reports` covers the new start alone.
 */
using Services;

namespace Tests.Start;

public sealed class GroupTests : GameTest
{
    private static ProjectManager.GroupsModule Groups => ProjectManager.I.Groups;

    /// <summary>
    /// Leaves out the seconds since the last event, so that the expected lines don't depend on
    /// timing.
    /// </summary>
    private IEnumerable<string> Reports => Services.Analytics.Events.Where(static e => e.Name == "app_validate_group")
        .Select(static e => string.Join(" ", e.Parameters.Where(static p => p.Name != "seconds_from_last_event").Select(static p => $"{p.Name}={p.Value}")));

    [Fact]
    public void A_new_player_joins_the_groups_default_and_keeps_it()
    {
        Play();
        Assert.Equal("Harbour", Groups.MyGroup!.Name);
        Assert.Equal(
        [
            "step=get_cache result=false message=error=NotFoundException",
            "step=get_collection result=true group_ids=Harbour,Workshop",
            "step=set_cache result=true group_id=Harbour",
        ], Reports);
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.Equal(["step=get_cache result=true group_id=Harbour"], Reports);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void Three_failures_are_made_up_for_and_the_fourth_ends_the_game(int failures)
    {
        // The faults queue up. With 3, the first try and two retries fail and the third retry
        // succeeds; with 4, the third retry fails too. So both cases report three retries.
        for (int i = 0; i < failures; i++) Faults.FailNext(nameof(IBackendGroups.SetMyGroup), "500", "InternalServerError");
        if (failures < 4) Play();
        else
        {
            UntilOpen<UIAlertPopup>();
            Tap("Confirm");
            Assert.True(Application.IsQuitting);
        }
        Assert.Equal(3, Reports.Count(static r => r.StartsWith("step=retry count=", StringComparison.Ordinal)));
        TakeErrors();
    }

    [Fact]
    public void Pages_are_followed_to_their_end_and_a_missing_group_is_told()
    {
        var settings = SettingHub.I.Groups;
        (int limit, string id) = (settings.downloadLimit, settings.defaultGroupId);
        (settings.downloadLimit, settings.defaultGroupId) = (1, "nowhere");
        try
        {
            UntilOpen<UIConfirmPopup>();
            // A limit of 1 puts the two groups on two pages, so a count of 2 shows that the second
            // page was fetched.
            Assert.Equal(2, Groups.GroupList.Count);
            // Put right before the tap, so that the repeated check finds its default group.
            settings.defaultGroupId = id;
            Tap("Confirm");
            Play();
            Assert.Single(TakeErrors());
        }
        finally
        {
            (settings.downloadLimit, settings.defaultGroupId) = (limit, id);
        }
    }
}
