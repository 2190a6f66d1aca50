using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>Tells how much health the foes of a lost trial have left, and whether the party was close to a victory.</summary>
public static class TrialRemains
{
    /// <summary>Part of the foes' health that may be left if the party was close to a victory.</summary>
    private const float Near = 0.2f;

    /// <summary>Describes a defeat.</summary>
    /// <param name="battle">The battle, which must still be in the state in which it was lost.</param>
    /// <param name="title">Shows a word about the defeat.</param>
    /// <param name="text">Shows the foes' remaining health. Empty if there are no foes.</param>
    /// <param name="textKey">Text key of the format, with the remaining and the full health as its arguments.</param>
    public static void Tell(GameMode? battle, Label title, Label text, string textKey = "Trial.LifeLeft")
    {
        var (left, full) = SumUp(battle);
        title.SetKey(IsLate(battle) ? "Trial.Defeat.Late" : IsNear(battle) ? "Trial.Defeat" : "Trial.Defeat.Far");
        if (full == 0) text.Text = "";
        else text.SetKey(textKey, HealthBar.Write(left), HealthBar.Write(full));
    }

    /// <summary>
    /// Returns whether the party was close to a victory when it fell or its time ran out. Must be called while the battle is still in that
    /// state.
    /// </summary>
    public static bool IsNear(GameMode? battle) => SumUp(battle) is var (left, full) && full > 0 && left <= full * Near;

    /// <summary>Returns whether the party was still standing when its time ran out.</summary>
    public static bool IsLate(GameMode? battle) => battle is { IsPartyDead: false, StageLevel.TimeLimit: > 0, Slot.TimeRemaining: <= 0 };

    /// <summary>
    /// Returns the foes' remaining and full health. Earlier waves don't count, because the player can't see them any more.
    /// </summary>
    private static (long Left, long Full) SumUp(GameMode? battle) => BattleForces.SumUp(battle?.Waves.Skip(battle.WaveIndex).SelectMany(static w => w) ?? []);
}
