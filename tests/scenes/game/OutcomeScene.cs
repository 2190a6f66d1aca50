namespace Scenes.Game;

/// <summary>
/// Shows a lane that wins and advances, one that loses and goes back, and one that runs out of time before its trial is won.
/// </summary>
public sealed class OutcomeScene : GameScene, IPingReceiver
{
    private readonly Dictionary<string, GameSlotPlayEndedEvent> _ends = [];

    public OutcomeScene()
    {
        Size = new Vector2(1016, 996);
        Own("Bram", 60, 4);
        var (winner, loser, late) = (Send("Lane0", "WhisperMeadow", 2, "Bram"), Send("Lane1", "GlimmerHollow", 21, "Nyx"), Send("Lane2", "HushedPass", 5, "Ossus", "Mugwort"));
        ShowLanes(winner, loser, late);
        PingSystem.Listen<GameSlotPlayEndedEvent>(this, e => _ends.TryAdd(e.GameSlotId, e));
        // The fighters of both sides in the third lane are healed all the time, so that none of them falls.
        PingSystem.Listen<BeforeDamageApplyEvent>(this, e =>
        {
            if (e.Damage.Target!.genericMode?.Slot == late) e.Damage.Target.Health = e.Damage.Target.HealthMax;
            return false;
        });
        AddStep("Victory", () => StepUntil(() => _ends.ContainsKey(winner.Id), 60), 0.3);
        AddStep("Next level", () => { }, 2.5);
        AddCheck("it goes on", () => _ends[winner.Id].IsVictory && winner.StageLevelIndex >= 3);
        AddStep("Defeat", () => StepUntil(() => _ends.ContainsKey(loser.Id), 60), 0.1);
        AddStep("Level before", () => { }, 2.5);
        AddCheck("it goes back", () => !_ends[loser.Id].IsVictory && loser.StageLevelIndex < 21);
        AddStep("Time-out", () => StepUntil(() => _ends.ContainsKey(late.Id), 90), 0.1);
        AddStep("Before the trial", () => { }, 2.5);
        AddCheck("the trial waits", () => !_ends[late.Id].IsVictory && late.StageLevelIndex == 4);
    }
}
