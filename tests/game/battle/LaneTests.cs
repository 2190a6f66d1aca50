/*
 * Sends parties to stages through GameScene and checks what the lanes, which are GameSlot objects,
 * hold afterwards: stage, level, characters and the battle in Manager. The tests cover a restart,
 * a stage that no longer exists, swapped parties, two battles in one frame and repeatable chance.
 * A slot and its characters refer to each other, so several tests check both CharacterIds and the
 * Slot of each character.
 */
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Corvane.Halcyte.GameModes;
using Engine;
using Scenes.Game;

namespace Tests.Game.Battle;

public sealed class LaneTests : GameTest
{
    [Fact]
    public void A_lane_comes_back_as_it_was()
    {
        GameScene.Send("Lane0", "WhisperMeadow", 3, "Bram", "Odile");
        GameScene.Own("Bram").SetLevel(7);
        Hold("Gold", 123);
        Restart();
        Run(1);
        var lane = Slot("Lane0");
        Assert.Equal((true, "WhisperMeadow", 3, true), (lane.IsUnlocked, lane.StageId, lane.StageLevelIndex, lane.HasManager));
        // The character must point back to the very slot that was looked up after the restart, not
        // merely to one with equal values.
        Assert.Equal((lane, 7, 123), (GameScene.Own("Bram").Slot, GameScene.Own("Bram").Level, CurrencyFactory.Instance.Instances["Gold"].Amount));
    }

    /// <summary>The game no longer has the stage of one lane, the level of another and a character of both.</summary>
    [Fact]
    public void A_lane_whose_stage_is_gone_can_be_sent_elsewhere()
    {
        var lanes = new[] { GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile"), GameScene.Send("Lane1", "GlimmerHollow", 0, "Lirael", "Nyx") };
        foreach (var lane in lanes) lane.Stop();
        // Lane0 gets an unknown stage and Lane1 a known stage with a level far out of range.
        // Assert.Single below therefore also proves that the bad level logs no error of its own.
        lanes[0].SetStageLevel("SunkenCity", 3);
        lanes[1].SetStageLevel("GlimmerHollow", 5000);
        foreach (string id in new[] { "Odile", "Nyx" }) CharacterFactory.Instance.DisposeInstance(GameScene.Own(id));
        Restart();
        Assert.Contains("stage not found; stage id = SunkenCity", Assert.Single(TakeErrors()).Message);
        Run(2);
        lanes = [Slot("Lane0"), Slot("Lane1")];
        // Each lane was sent with two characters and lost one of them, so one remains, while the
        // roster limit must still be 4.
        Assert.All(lanes, static l => Assert.Equal((false, 1, 4), (l.HasManager, l.GetCharacterCount(), l.Definition.GetRosterLimit(l))));
        GameScene.Send("Lane0", "HushedPass", 0);
        GameScene.Send("Lane1", "GlimmerHollow", 1);
        // Sending only starts the battle, so time has to pass until both managers are playing.
        Game.StepUntil(() => Array.TrueForAll(lanes, static l => l.Manager!.IsPlaying));
        Assert.Equal((lanes[0], lanes[1]), (Stage("HushedPass").Slot, Stage("GlimmerHollow").Slot));
    }

    [Fact]
    public void Two_lanes_trade_their_parties()
    {
        var (first, second) = (GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile"), GameScene.Send("Lane1", "GlimmerHollow", 0, "Lirael"));
        first.SwapCharacters(second);
        // A party has four places, with an empty string for a free one. The swap exchanges whole
        // parties, so the free places move along too.
        Assert.Equal(["Lirael", "", "", ""], first.CharacterIds);
        Assert.Equal(["Bram", "Odile", "", ""], second.CharacterIds);
        Assert.Equal((first, second, second), (GameScene.Own("Lirael").Slot, GameScene.Own("Bram").Slot, GameScene.Own("Odile").Slot));
        first.TryToPlayOrStop();
        second.TryToPlayOrStop();
        Run(3);
        Assert.Equal((1, 2), (Count(first), Count(second)));
        // A character called to another lane stays there when its old place is given away.
        first.SetCharacterId(1, "Bram");
        // Bram has just moved from place 0 of the second lane to the first. Clearing that old
        // place mustn't reset his Slot.
        second.SetCharacterId(0, "");
        Assert.Equal(first, GameScene.Own("Bram").Slot);

        static int Count(GameSlot slot) => slot.Manager!.PlayerCharacters.Count(static c => c != null);
    }

    /// <summary>A battle that has been replaced in the same frame still exists until the frame ends.</summary>
    [Fact]
    public void Only_the_new_battle_filters_its_rewards()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var former = lane.Manager!;
        // Play follows without a step in between, so the former manager and the new one exist side
        // by side. Both get a filter, though just one may apply it.
        lane.Play();
        foreach (var mode in new[] { former, lane.Manager! }) mode.rewardFilterAsset = new DoublingFilter();
        Assert.True(former.Exists);
        // The filter doubles rewards in place, so if both battles applied it, the value would be
        // four times the amount instead of twice.
        Assert.Equal(2 * lane.Manager!.StageLevel!.victoryRewardsOnFirst![0].AmountFiltered, lane.Manager.StageLevel.GetVictoryOnFirstRewards(true)![0].ValueFiltered);
    }

    [Fact]
    public void The_same_seed_gives_the_same_battle()
    {
        // The repeated seed shows that a battle can be replayed, and the third run shows that the
        // seed matters at all.
        string[] runs = [Play(7), Play(7), Play(8)];
        Assert.Equal(runs[0], runs[1]);
        Assert.NotEqual(runs[0], runs[2]);

        string Play(int seed)
        {
            // Each run needs a game of its own, so the current one goes before the new Playground
            // starts. State left by an earlier run would otherwise count as a difference.
            Game.Dispose();
            using var field = new Playground();
            Chance.Seed(seed);
            var hits = new System.Text.StringBuilder();
            PingSystem.Listen<DamageAppliedEvent>(this, e =>
            {
                // Appending in order of arrival makes the string differ if a hit changes its
                // caster, its amount or merely its turn.
                hits.Append(e.Damage.Caster!.ownerId).Append(e.Damage.AmountTotal).Append(' ');
                return false;
            });
            GameScene.Send("Lane0", "WhisperMeadow", 2, "Bram", "Odile", "Lirael", "Aldous");
            GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx");
            field.Step(20);
            return hits.ToString();
        }
    }

    private sealed class DoublingFilter : Corvane.Halcyte.Types.AbstractRewardFilerAsset
    {
        public override float RewardFactor => 2;
        public override int RewardMax => int.MaxValue;
        public override int RewardMin => 0;

        public override void FilterKillRewards(GameMode mode, IReadOnlyList<Corvane.Halcyte.Types.CurrencyExpression> rewards) { }

        public override void FilterVictoryRewards(GameMode mode, IReadOnlyList<Corvane.Halcyte.Types.CurrencyExpression> rewards)
        {
            // Changes the reward objects themselves, so a second pass over the same list doubles
            // them again.
            foreach (var reward in rewards) reward.ValueBase *= 2;
        }

        public override void FilterDefeatRewards(GameMode mode, IReadOnlyList<Corvane.Halcyte.Types.CurrencyExpression> rewards) { }
    }
}
