namespace Stellan.Beta;

/// <summary>Tells how many still stand in a battle of two sides, and how much health each side has left.</summary>
public sealed class BattleForces : Component
{
    /// <summary>The lane whose battle is counted.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>How many stand.</summary>
    [Authored(Required = true)] public Label playerCount, rivalCount;

    /// <summary>What is left of their health, from 0 to 1.</summary>
    [Authored(Required = true)] public ProgressBar playerHealth, rivalHealth;

    protected override void OnFrame()
    {
        if (contextHolder.GameSlot?.Manager is not { IsStarted: true } battle) return;
        Show(battle.PlayerCharacters.OfType<CharacterGameObject>(), playerCount, playerHealth);
        Show(battle.Wave, rivalCount, rivalHealth);
    }

    private static void Show(IEnumerable<CharacterGameObject> side, Label count, ProgressBar health)
    {
        long left = 0, full = 0;
        int standing = 0;
        foreach (var fighter in side)
        {
            full += fighter.HealthMax;
            if (!fighter.isLive) continue;
            standing++;
            left += fighter.Health;
        }
        count.Text = standing.ToString(CultureInfo.InvariantCulture);
        health.Value = full == 0 ? 0 : left / (float)full;
    }
}
