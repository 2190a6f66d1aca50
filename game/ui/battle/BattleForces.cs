namespace Stellan.Beta;

/// <summary>Shows how many fighters of each side are still standing in a battle, and how much health each side has left.</summary>
public sealed class BattleForces : Component
{
    /// <summary>The lane whose battle is shown.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>Show the number of fighters that are still standing.</summary>
    [Authored(Required = true)] public Label playerCount, rivalCount;

    /// <summary>Show the part of each side's health that is left, from 0 to 1.</summary>
    [Authored(Required = true)] public ProgressBar playerHealth, rivalHealth;

    protected override void OnFrame()
    {
        if (contextHolder.GameSlot?.Manager is not { IsStarted: true } battle) return;
        Show(battle.PlayerCharacters, playerCount, playerHealth);
        Show(battle.Wave, rivalCount, rivalHealth);
    }

    /// <summary>Returns the health that a side has left and its full health, which includes that of fallen fighters.</summary>
    internal static (long Left, long Full) SumUp(IEnumerable<CharacterGameObject?> side)
    {
        long left = 0, full = 0;
        foreach (var fighter in side)
            if (fighter != null) (left, full) = (left + fighter.Health, full + fighter.HealthUnhurt);
        return (left, full);
    }

    private static void Show(IReadOnlyList<CharacterGameObject?> side, Label count, ProgressBar health)
    {
        var (left, full) = SumUp(side);
        count.Text = side.Count(static f => f is { isLive: true }).ToString(CultureInfo.InvariantCulture);
        health.Value = full == 0 ? 0 : left / (float)full;
    }
}
