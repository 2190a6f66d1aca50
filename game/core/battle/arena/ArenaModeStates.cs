namespace Corvane.Halcyte.GameModes;

public sealed class ArenaModeCinematicState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI);

public sealed class ArenaModeReadyState(MarchingModeStateMachine modeAI) : MarchingReadyState(modeAI);

public sealed class ArenaModeMarchState(MarchingModeStateMachine modeAI) : MarchingMarchState(modeAI);

public sealed class ArenaModeBattleState(MarchingModeStateMachine modeAI) : MarchingBattleState(modeAI);

/// <summary>More who stand win; else the side with the greater part of its health. A draw is a defeat.</summary>
public sealed class ArenaModeTimeOutState(MarchingModeStateMachine modeAI) : MarchingTimeOutState(modeAI)
{
    protected override bool IsVictory()
    {
        var players = Mode.PlayerCharacters.Where(static c => c is { isLive: true }).ToArray();
        var rivals = Mode.Wave.Where(static c => c.isLive).ToArray();
        if (players.Length != rivals.Length) return players.Length > rivals.Length;
        // In whole numbers, so that equal parts are equal.
        long health = players.Sum(static c => (long)c!.Health), healthMax = players.Sum(static c => (long)c!.HealthMax);
        long rivalHealth = rivals.Sum(static c => (long)c.Health), rivalHealthMax = rivals.Sum(static c => (long)c.HealthMax);
        return (Int128)health * rivalHealthMax > (Int128)rivalHealth * healthMax;
    }
}

public sealed class ArenaModeVictoryState(MarchingModeStateMachine modeAI) : MarchingVictoryState(modeAI)
{
    protected override bool HasFurtherWaves => false;

    /// <summary>The duel stays in sight until its session is over.</summary>
    protected override bool ClosePicture() => true;
}

public sealed class ArenaModeDefeatState(MarchingModeStateMachine modeAI) : MarchingDefeatState(modeAI)
{
    /// <inheritdoc cref="ArenaModeVictoryState.ClosePicture"/>
    protected override bool ClosePicture() => true;
}

public sealed class ArenaModePauseState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI);

public sealed class ArenaModeCleanUpState(MarchingModeStateMachine modeAI) : MarchingCleanUpState(modeAI);
