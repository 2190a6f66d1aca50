/*
 * Steps a game scene until the StellanManager is active, then times a kill message and the renewed
 * flags of its quests against budgets of 0.01 and 0.05 ms.
 */
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Scenes.Game;
using Stellan;

namespace Bench;

/// <summary>Measures what all of the player's quests cost while no page shows them.</summary>
public static class QuestBench
{
    private sealed class Field : GameScene
    {
        protected override bool HasHost => true;
    }

    [Bench("quests")]
    public static void Run()
    {
        using var field = new Field();
        field.StepUntil(static () => StellanManager.HasInstance && StellanManager.I.IsActive);
        // Made once and sent again in every run, so that its creation isn't measured.
        var kill = new PlayerCharacterKillEvent(null!);
        Figures.Measure($"a kill with {StellanManager.I.Quest.Count} quests", () => PingSystem.Ping(null, kill), 0.01, warmUp: 2000);
        Figures.Measure("their flags, worked out anew", () =>
        {
            // The time holds both steps, the message and the update after it.
            PingSystem.Ping(null, new Stellan.Alpha.QuestAchieve(""));
            StellanManager.I.Quest.Update();
        }, 0.05, warmUp: 2000);
    }
}
