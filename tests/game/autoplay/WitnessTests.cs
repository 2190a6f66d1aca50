/*
 * Provokes contradictions between screen and game, and checks that the witness names them. Each
 * test starts at the home window of its own fresh run, with no findings. Put adds buttons to that
 * window and AskToRaise opens the game's own question about upgrades. Expect then lets time pass,
 * demands exactly one matching finding and clears the list, so several checks can follow each
 * other in one test.
 */
using Autoplay;
using Scenes.Game;
using Stellan.DataBind;

namespace Tests.Autoplay;

/// <summary>
/// Checks that the witness reports screens that contradict what happens. That it reports nothing else is checked by the tests that play the
/// first minutes.
/// </summary>
public sealed class WitnessTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("witness").FullName;
    private readonly GameRun _game;
    private readonly SceneObject _home;

    public WitnessTests()
    {
        _game = new GameRun(_folder, seed: 1);
        new Script(_game.Host).Play(new StringReader("home\nwait 2"));
        _home = World.Find<UIToursWindow>()!.Owner;
        // Expect counts all findings, so one left over from the way home would spoil every test.
        Assert.Empty(_game.Watch.Witness.Findings);
    }

    [Fact]
    public void Names_a_battle_that_ends_while_everybody_stands()
    {
        _game.Host.Step(2);
        // Running out of time loses the battle while the party is still standing, which is the
        // contradiction to be named.
        GameSlotFactory.Instance.Instances["Lane0"].Manager!.SetTimeOut();
        Expect(1, "has lost, with");
    }

    /// <summary>
    /// In the first case one press takes 60 under a label of 50. In the second the press takes the
    /// promised 50, from 1000 to 950, and the loop then pays another 50 without a press.
    /// </summary>
    [Theory]
    [InlineData(60, 1, "says \"50\" and took 60 Gem")]
    [InlineData(50, 2, "was pressed once and paid Gem again")]
    public void Names_a_button_that_takes_more_than_it_says(int price, int times, string finding)
    {
        var gems = CurrencyFactory.Instance.Instances["Gem"];
        gems.SetAmount(1000);
        var button = Put("Buy");
        // The icon and the text are both children of the button. Together they say which currency
        // it takes and how much.
        _ = new SceneObject("Icon", button.Owner, new RectShape { Size = new(30, 30) }, new Image { Sprite = gems.Definition.icon });
        _ = new SceneObject("Text", button.Owner, new RectShape { Size = new(30, 30) }, new Label { Text = "50" });
        button.OnClick.Add(() => gems.Consume(price));
        Pointer.Tap(button.Owner);
        // The press is over before the loop below pays again, so that payment doesn't belong to a
        // click of its own.
        _game.Host.Step(0.5);
        for (int i = 1; i < times; i++) gems.Consume(price);
        Expect(0.5, finding);
    }

    [Fact]
    public void Names_a_gain_that_a_lane_was_promised_and_does_not_get()
    {
        AskToRaise();
        // The promise is rewritten while the question is open and before it is confirmed, so the
        // raise that follows doesn't bring the gain that the text names.
        World.Find<UIRaiseQuestion>()!.gains.Text = Localization.Get("Upgrade.LaneGain", "Lane 1", 1);
        Pointer.Tap(World.Find("Answers/Confirm")!);
        Expect(1, "promised \"Lane 1 +1\"");
    }

    /// <summary>The second click comes while the question is closing.</summary>
    [Fact]
    public void Expects_no_second_gain_of_an_impatient_click()
    {
        AskToRaise();
        // Only one step lies between the taps, so the button can still be found the second time.
        // The raise happens once, and the witness must not wait for a second one.
        for (int i = 0; i < 2; i++)
        {
            Pointer.Tap(World.Find("Answers/Confirm")!);
            _game.Host.Step();
        }
        _game.Host.Step(1);
        Assert.Empty(_game.Watch.Witness.Findings);
    }

    [Fact]
    public void Names_what_is_out_of_date_or_done_already_and_badges_that_lead_nowhere()
    {
        // One view shows the amount as text and the other chooses by a key with an exclamation
        // mark. Both must be reported in the same words.
        foreach (ContextFollower view in new ContextFollower[] { new TextLabelStringTextSetter { key = "Amount" }, new GameObjectFirstTrueSetter { choices = [new() { key = "!Amount" }] } })
        {
            var context = new Stock();
            _ = new SceneObject(view.GetType().Name, _home, new RectShape { Size = new(90, 90) }, new ContextHolder { Context = context }, new Label(), view);
            // Nothing tells the view of this change, so it keeps what it read at 0. It also stays
            // on the window afterwards, and a repeated report would break the single finding that
            // the next Expect demands.
            context.Amount = 7;
            Expect(5, "shows Amount of Stock here as 0; it is 7");
        }

        var stage = GameStageFactory.Instance.Instances["LanternWood"];
        // Clearing this level fulfils the condition that the label below still shows as open.
        stage.Definition.GetLevel(29).SetLevelCleared();
        _ = new SceneObject("Closed", _home, new RectShape { Size = new(90, 90) }, new Label { Text = Localization.Get("GameStage.EchoCanyon.UnlockCondition") });
        Expect(3, "which is done");

        var button = Put("Marked");
        // The badge promises something to do, but the button only opens the settings.
        _ = new SceneObject("Mark", button.Owner, new RectShape { Size = new(30, 30) }, new Panel { Style = PanelStyle.Find("Badge") });
        button.OnClick.Add(static () => SettingHub.I.UI.OpenSettingsPopup());
        Pointer.Tap(button.Owner);
        Expect(2, "where nothing can be done");
    }

    private Button Put(string name)
    {
        var button = new Button();
        _ = new SceneObject(name, _home, new RectShape { Size = new(90, 90) }, new Panel(), button);
        // The new button takes part in one step before a test taps it.
        _game.Host.Step();
        return button;
    }

    /// <summary>Opens the question whether to raise the grades of all heroes. A lane's party would gain by it.</summary>
    private void AskToRaise()
    {
        var odile = GameScene.Own("Odile");
        // The raise must touch a hero who fights in a lane, or no lane would have a gain to be
        // promised.
        GameSlotFactory.Instance.Instances["Lane0"].SetCharacter(1, odile);
        foreach (string id in new[] { "Essence", "OdileSoul" }) GameScene.Give(id, 1000);
        SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel);
        _game.Host.Step(1);
        Pointer.Tap(World.Find("Tools/All")!);
        // Gives the question time to open. Callers look it up at once and count on finding it.
        for (int i = 0; i < 200; i++) _game.Host.Step();
    }

    private void Expect(double seconds, string finding)
    {
        _game.Host.Step(seconds);
        Assert.Contains(finding, Assert.Single(_game.Watch.Witness.Findings));
        // Without this, the next call in the same test would count the old finding too.
        _game.Watch.Witness.Findings.Clear();
    }

    protected override void Dispose(bool disposing)
    {
        // The run works in the folder, so it has to end before the folder is deleted.
        _game.Dispose();
        Directory.Delete(_folder, true);
    }

    /// <summary>A context that isn't told when its amount changes.</summary>
    private sealed class Stock() : TableContext<Stock>(new() { Values = { { "Amount", static s => s.Amount } } })
    {
        // A plain property that raises no notice when set, which is what lets a view fall behind.
        public int Amount { get; set; }

        public override string ID => "here";
    }
}
