using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>After a lost trial: how much life its foes have left, and whether that is close to a victory.</summary>
public static class TrialRemains
{
    /// <summary>A victory was near with no more than this part of their life left.</summary>
    private const float Near = 0.2f;

    /// <param name="battle">Has to stand still as it was lost.</param>
    /// <param name="title">Gets a word about the defeat.</param>
    /// <param name="text">Gets what is left; empty when none of the foes can be seen.</param>
    /// <param name="textKey">How it is said, with what is left and what there was.</param>
    public static void Tell(GameMode? battle, Label title, Label text, string textKey = "Trial.LifeLeft")
    {
        var (left, full) = SumUp(battle);
        title.Text = Localization.Get(IsLate(battle) ? "Trial.Defeat.Late" : IsNear(battle) ? "Trial.Defeat" : "Trial.Defeat.Far");
        text.Text = full == 0 ? "" : Localization.Get(textKey, HealthBar.Write(left), HealthBar.Write(full));
    }

    /// <summary>Little was missing when the party fell or its time ran out. Asked while the battle stands still.</summary>
    public static bool IsNear(GameMode? battle) => SumUp(battle) is var (left, full) && full > 0 && left <= full * Near;

    /// <summary>The party still stood when the time was over.</summary>
    public static bool IsLate(GameMode? battle) => battle is { IsPartyDead: false, StageLevel.TimeLimit: > 0, Slot.TimeRemaining: <= 0 };

    /// <summary>Those of earlier waves are gone from the picture as well.</summary>
    private static (long Left, long Full) SumUp(GameMode? battle) => BattleForces.SumUp(battle?.Waves.Skip(battle.WaveIndex).SelectMany(static w => w) ?? []);
}
