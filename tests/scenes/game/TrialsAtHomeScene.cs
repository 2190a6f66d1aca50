/*
 * Plays real fights in the lanes while home is shown, and follows them through a listener that
 * notes each lane's end in _ends. Lane2 loses first, which brings a note with a way to its party;
 * then Lane0 wins, which opens a new lane and its news popup. Steps wait with StepUntil until a
 * lane is noted or something appears, so a lane's old entry must be removed before its next end
 * can be awaited. The last steps unlock and conquer lands directly to show their news.
 */
namespace Scenes.Game;

/// <summary>Shows home when trials end: one is lost, and one is won and unlocks something new.</summary>
public sealed class TrialsAtHomeScene : GameScene, IPingReceiver
{
    /// <summary>
    /// Keyed by lane id, with true for a victory. The waiting steps ask only whether the key is
    /// there.
    /// </summary>
    private readonly Dictionary<string, bool> _ends = [];

    public TrialsAtHomeScene()
    {
        SignIn();
        Own("Bram").SetLevel(50);
        // TryAdd keeps the first end of a lane until its entry is removed. The listener returns
        // false for a new entry and true for a repeated one: Lane2's first defeat gives false, its
        // second gives true and changes nothing.
        PingSystem.Listen<GameSlotPlayEndedEvent>(this, e => !_ends.TryAdd(e.GameSlotId, e.IsVictory));
        Step(1);
        AddStep("A hard fight", () =>
        {
            // The hero is strong enough to stand until the boss comes, and there is enough gold for a level.
            Own("Nyx").SetLevel(30);
            CurrencyTools.AddAmount(CurrencyFactory.Instance.Instances["Gold"].Definition, 10_000);
            Send("Lane2", "GlimmerHollow", 11, "Nyx");
            StepUntil(static () => World.FindAll<UIFightHelp>().Exists(static h => h.help.ActiveSelf), 90);
        }, 0.3);
        AddStep("Whose level helps", static () => Screens.OpenTourDetailPopup(GameSlotFactory.Instance.Instances["Lane2"], UITourDetailDisplay.Layout.HidePartySelectButton), 0.8);
        AddStep("Home again", static () => World.Find<UITourDetailDisplay>()!.OnExitClick(), 0.3);
        AddStep("A trial is lost", () =>
        {
            StepUntil(static () => IsNoted, 90);
        }, 0.9);
        AddStep("The boss is glad", static () => { }, 0.3);
        // If the end of Lane2 was already noted during the step before, the condition is met from
        // the start.
        AddStep("The party tries again", () => StepUntil(() => _ends.ContainsKey("Lane2"), 10), 1.5);
        AddCheck("it says how much was missing", static () => IsNoted);
        AddStep("Time to read", static () => { }, 4);
        // The fight holds the floor as long as the note is shown, and gives it up once the party
        // is opened from it, as the later check shows.
        AddCheck("nobody speaks or points meanwhile", static () => Floor.IsTakenBy(Turn.Fight));
        AddStep("To the party", static () => Pointer.Tap(World.Find("Lost/Party")!), 1);
        AddCheck("it is open", static () => World.Find<UITourDetailDisplay>() != null);
        AddCheck("and others have their turn", static () => !Floor.IsTakenBy(Turn.Fight));
        AddStep("Back", static () => World.Find<UITourDetailDisplay>()!.OnExitClick());
        AddStep("A trial is won", () =>
        {
            // A free hero is needed for the lane that opens.
            Own("Odile");
            Send("Lane0", "WhisperMeadow", 5, "Bram");
            // Lane0 may have ended a fight earlier in the scene. Without this the old entry would
            // end the wait at once, before this victory. Removing a missing key does no harm.
            _ends.Remove("Lane0");
            StepUntil(() => _ends.ContainsKey("Lane0"), 90);
        }, 0.3);
        AddStep("What it brought flies to the purse", static () => { }, 0.45);
        AddStep("Something new", () => StepUntil(static () => World.Find<UINewsPopup>() != null), 0.8);
        AddStep("Its next step", static () => World.Find<UINewsPopup>()!.Go(), 1);
        AddCheck("the new lane's party is open", static () => World.Find<UITourDetailDisplay>()!.GameSlot.Id == "Lane1");
        AddStep("Later", static () => World.Find<UITourDetailDisplay>()!.OnExitClick());
        AddStep("In Korean", static () => Localization.Language = DeviceLanguage.Korean);
        AddStep("A new land", static () => GameStageFactory.Instance.Instances["HushedPass"].SetIsUnlocked(true), 3.5);
        // The popup must already be there, which is why the unlocking step before it gets 3.5 and
        // not a shorter value.
        AddStep("Not now", static () => World.Find<UINewsPopup>()!.OnExitClick());
        AddStep("A conquered land", () => GameStageFactory.Instance.Instances["WhisperMeadow"].SetIsConquered(true), 3.5);
        AddStep("On the map", static () => World.Find<UINewsPopup>()!.Go(), 1.5);
        AddStep("Home again", static () => SettingHub.I.UI.OpenToursWindow(), 1);
        AddStep("A weak party", () =>
        {
            _ends.Remove("Lane2");
            Send("Lane2", "GlimmerHollow", 11);
            StepUntil(() => _ends.ContainsKey("Lane2"), 90);
        }, 1.5);
        AddStep("The map", static () => SettingHub.I.UI.OpenWorldWindow(), 2);
    }

    protected override bool HasHost => true;

    /// <summary>
    /// True as soon as one lane shows its note, whichever lane it is, and false when there are no
    /// outcomes.
    /// </summary>
    private static bool IsNoted => World.FindAll<UILaneOutcome>().Exists(static o => o.note!.ActiveSelf);
}
