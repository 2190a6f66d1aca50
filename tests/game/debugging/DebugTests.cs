/*
 * Checks the debug page and the options behind it in a running game. Keys are posted to the input
 * queue and rows are found by their titles, so the tests go through the same page as a developer.
 * The second test calls the options directly to open stages and rewards.
 */
using Tests.Start;

namespace Tests.Debugging;

public sealed class DebugTests : GameTest
{
    private static DebugOptions Options => DebugOptions.Current;

    [Fact]
    public void The_page_opens_for_developers_only()
    {
        Play();
        // Without DebugConsole.Initialize the key does nothing.
        PressF1();
        Assert.Null(World.Find<UIDebugPopup>());
        DebugConsole.Initialize();
        PressF1();
        // Pressing the key twice must not leave two pages, as Row fails when a title occurs more
        // than once.
        PressF1();
        Popup<UIDebugPopup>();
        Row("PlayerPowerMax").toggle!.Submit();
        Assert.True(DebugOptions.OverridePlayerPowerMax);
        Row("Index").Write("10100");
        // This value is refused, and the field goes back to the last valid one.
        Row("Index").Write("9");
        Row("TestStageId").Write("Nowhere");
        Assert.Equal((10100, "Nowhere", "10100"), (Options.Index, Options.TestStageId, Row("Index").field!.Text));
        // One count moves the index by 100, from 10100 to 10200.
        Row("Index").Count(1);
        Assert.Equal((10200, "10200"), (Options.Index, Row("Index").field!.Text));
        // While the event is raised, the row still shows 10200 although Index is 10000 already. It
        // has caught up by the time OnPropertyChanged returns.
        Options.OptionsChanged += (_, name) => Assert.Equal(("Index", "10200"), (name, Row(name).field!.Text));
        Options.Index = 10000;
        Options.OnPropertyChanged("Index");
        Assert.Equal("10000", Row("Index").field!.Text);
        Row("DisableSave").Turn(true);
        // Switching the option off removes the stored preference instead of saving it as false.
        Row("DisableSave").Turn(false);
        Assert.False(Preferences.Has("DisableSave"));
        Row("SetAllCurrenciesMax").Run();
        Assert.All(CurrencyFactory.Instance.Instances.Values, static c => Assert.True(c.Amount > 0));
    }

    [Fact]
    public void A_stage_opens_at_a_level_that_it_has()
    {
        Play();
        // The stage needs more than three levels, so that level 3 below is valid and one above its
        // limit is not.
        var stage = GameStageFactory.Instance.Instances.Values.First(static s => s.Definition.LevelLimit > 3);
        int before = stage.LevelIndex;
        (Options.TestStageId, Options.TestStageLevel) = (stage.Id, stage.Definition.LevelLimit + 1);
        Options.OpenTestStage();
        // One level above the limit is refused and leaves the stage where it was.
        Assert.Equal(before, stage.LevelIndex);
        Options.TestStageLevel = 3;
        Options.OpenTestStage();
        // Opening at level 3 also unlocks the stage and raises its level lock to 3.
        Assert.Equal((true, 3, 3), (stage.IsUnlocked, stage.LevelLock, stage.LevelIndex));
        Options.TestStageId = "Nowhere";
        // An unknown stage is ignored without an exception.
        Options.OpenTestStage();
        Options.OpenOffline();
        Assert.Null(World.Find<UIOfflineRewardPopup>());
    }

    private static UIDebugRow Row(string name) => World.FindAll<UIDebugRow>().Single(r => r.title!.Text == name);

    private static void PressF1()
    {
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = "F1" });
        // The key is only queued, so frames must pass before the game reacts to it.
        Run(0.5);
    }
}
