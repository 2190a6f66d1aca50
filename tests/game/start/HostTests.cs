/*
 * Checks the lifetime of the manager host and a sample of the answers that the settings give. The
 * first test plays to the home screen, adds a second host, destroys the first and then asks for a
 * new one; its steps build on each other and can't be reordered. The second test reads settings
 * and changes nothing.
 */
namespace Tests.Start;

public sealed class HostTests : GameTest
{
    [Fact]
    public void There_is_one_host_and_it_takes_all_modules_with_it()
    {
        Play();
        var host = ProjectManager.I;
        Assert.Same(DataHub.CurrencyContexts["Gold"], DataManager.I.CurrencyContexts.First(static c => c.ID == "Gold"));
        Assert.Throws<InvalidOperationException>(PlatformManager.I.Initialize);
        Assert.Throws<InvalidOperationException>(SystemManager.Initialize);

        // The duplicate is gone after the next frames, and the host that came first stays in
        // charge.
        var second = new SceneObject("Second", null, null, new ProjectManager());
        Run();
        Assert.False(second.Exists);
        Assert.Same(host, ProjectManager.I);

        host.Owner.Destroy();
        Run();
        Assert.False(host.IsInitialized || SystemManager.IsInitialized || PlatformManager.I.IsInitialized || DataManager.I.IsInitialized);
        Assert.Null(host.UI.Data);

        // Reading `I` after the host's end creates a new one, which the log line below confirms.
        Assert.NotSame(host, ProjectManager.I);
        Assert.Equal("ProjectManager", ProjectManager.I.Name);
        Assert.Contains(Lines, static l => l.Message == "Singleton Created: ProjectManager");
    }

    [Fact]
    public void Settings_answer_for_their_features()
    {
        Play();
        var hub = SettingHub.I;
        Assert.False(hub.GameStage.TryGetAdvertisementFee(hub.GameStage.defaultGameStage!, out _));
        Assert.Equal(ServerTimeSettings.Time.Server, hub.ServerTime.TimeMethod);
        Assert.Equal(hub.GameSlot.raceGroup, hub.GameSlot.GetFormationGroup(FormationCategory.Race));
        Assert.Contains("admin", hub.UI.Filters);
        Assert.Equal("rewarded", hub.Advertisement.DefaultRewardedAdUnitId);
        Assert.Null(CurrencyContextOf("Nothing"));
    }

    /// <summary>
    /// An unknown ID yields null here rather than an exception.
    /// </summary>
    private static CurrencyContext? CurrencyContextOf(string id) => DataHub.CurrencyContexts[id];
}
