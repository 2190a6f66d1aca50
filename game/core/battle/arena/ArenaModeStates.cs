namespace Corvane.Halcyte.GameModes;

public sealed class ArenaModeCinematicState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI);

public sealed class ArenaModeReadyState(MarchingModeStateMachine modeAI) : MarchingReadyState(modeAI);

public sealed class ArenaModeMarchState(MarchingModeStateMachine modeAI) : MarchingMarchState(modeAI);

public sealed class ArenaModeBattleState(MarchingModeStateMachine modeAI) : MarchingBattleState(modeAI);

/// <summary>
/// Decides a battle whose time is over: the side with more living fighters wins, else the one with the greater part of its full health. A
/// draw is a defeat.
/// </summary>
public sealed class ArenaModeTimeOutState(MarchingModeStateMachine modeAI) : MarchingTimeOutState(modeAI)
{
    protected override bool IsVictory()
    {
        var players = Mode.PlayerCharacters.Where(static c => c is { isLive: true }).ToArray();
        var rivals = Mode.Wave.Where(static c => c.isLive).ToArray();
        if (players.Length != rivals.Length) return players.Length > rivals.Length;
        // Whole numbers, because rounding could make equal parts differ.
        long health = players.Sum(static c => (long)c!.Health), healthMax = players.Sum(static c => (long)c!.HealthMax);
        long rivalHealth = rivals.Sum(static c => (long)c.Health), rivalHealthMax = rivals.Sum(static c => (long)c.HealthMax);
        return (Int128)health * rivalHealthMax > (Int128)rivalHealth * healthMax;
    }
}

public sealed class ArenaModeVictoryState(MarchingModeStateMachine modeAI) : MarchingVictoryState(modeAI)
{
    protected override bool HasFurtherWaves => false;

    /// <summary>Reports the picture as closed without covering it: the fighters stay in sight until the duel's session is over.</summary>
    protected override bool ClosePicture() => true;
}

public sealed class ArenaModeDefeatState(MarchingModeStateMachine modeAI) : MarchingDefeatState(modeAI)
{
    /// <inheritdoc cref="ArenaModeVictoryState.ClosePicture"/>
    protected override bool ClosePicture() => true;
}

public sealed class ArenaModePauseState(MarchingModeStateMachine modeAI) : MarchingModeState(modeAI);

public sealed class ArenaModeCleanUpState(MarchingModeStateMachine modeAI) : MarchingCleanUpState(modeAI);
