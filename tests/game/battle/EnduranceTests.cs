using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.Components;
using Corvane.Halcyte.GameModes;
using Scenes.Game;
using Fighter = Corvane.Halcyte.Components.Characters.CharacterGameObject;
using FighterBank = Corvane.Halcyte.Components.Characters.CharacterGameObjectBank;

namespace Tests.Game.Battle;

public sealed class EnduranceTests : PlaygroundTest
{
    /// <summary>Victories and defeats follow each other as in a long night, with a trial in between.</summary>
    [Fact]
    public void A_thousand_battles_leave_nothing_behind()
    {
        int battles = 0;
        PingSystem.Listen<GameSlotPlayStartedEvent>(this, _ => battles++ < 0);
        Game.TimeScale = 100;
        var (before, after) = (Fight(50), Fight(1000));
        Assert.Equal(before, after);

        (int Objects, int Listeners, int Fighters) Fight(int count)
        {
            battles = 0;
            GameSlot[] lanes =
            [
                GameScene.Send("Lane0", "WhisperMeadow", 3, "Bram", "Odile", "Lirael", "Aldous"), GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx"),
                GameScene.Send("Lane2", "HushedPass", 0, "Ossus", "Karrog", "Vesper", "Mugwort"), GameScene.Send("Lane3", "AmberOrchard", 0, "Ysolde"),
            ];
            while (battles < count) Game.Step(1);
            var trial = (Trial)GameScene.Send("TrialLane", "SanctumStage", 0, "Hob", "Tove").Manager!;
            Game.StepUntil(() => trial.ModeAI!.CurrentState is TrialModeVictoryState { IsDone: true } or TrialModeDefeatState { IsDone: true }, 60);
            trial.CleanUpCompletely();
            Game.Step(1);
            foreach (var lane in lanes) lane.Stop();
            Game.Step(1);
            // The pools may keep as many unused objects as the busiest moment needed. These don't count, so the pools are emptied.
            FloatingTextBank.Instance.Clear();
            HealthBarBank.Instance.Clear();
            ChatBalloonBank.Instance.Clear();
            FighterBank.Instance.Clear();
            ParticleGameObjectBank.Instance.Clear();
            GeneralGameObjectBank.Instance.Clear();
            Game.Step();
            return (World.ObjectCount, EventSystem.Instance.SubscriptionCount, Fighter.Instances.Count);
        }
    }
}
