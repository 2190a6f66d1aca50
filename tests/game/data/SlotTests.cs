/*
 * Checks the lanes in which heroes fight: how a battle replaces another, who holds a stage or a
 * place in a party, and how groups of lanes start and stop. GameScene.Send puts heroes into a lane
 * with a stage, and the tests then act on the lane or on GameSlotFactory. Things that take time
 * are awaited with Game.StepUntil or Run. Messages are noted only after the setup, so that Told
 * holds just the change under test.
 */
using Corvane.Halcyte.GameModes;
using Scenes.Game;

namespace Tests.Game.Data;

public sealed class SlotTests : MessageTest
{
    private static GameSlotFactory Slots => GameSlotFactory.Instance;

    [Fact]
    public void A_new_battle_ends_the_old_one_first()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        // The second Play has to meet a battle that is really running, otherwise there would be
        // nothing to end.
        Game.StepUntil(() => lane.Manager!.IsPlaying);
        Note<GameSlotUnsetManager>();
        Note<GameSlotPlayStoppedEvent>();
        Note<GameSlotSetStageEvent>();
        Note<GameSlotSetManager>();
        Note<GameSlotStateChanged>();
        Note<GameSlotRuntimeDataChangedEvent>();
        Note<GameSlotPlayStartedEvent>();
        lane.Play(Stage("WhisperMeadow").Definition.GetLevel(1));
        // The old battle has to be fully taken down before the new stage is set, so listeners
        // never see the new stage with the old manager.
        Assert.Equal(
            [typeof(GameSlotStateChanged), typeof(GameSlotUnsetManager), typeof(GameSlotPlayStoppedEvent), typeof(GameSlotSetStageEvent), typeof(GameSlotSetManager),
                typeof(GameSlotStateChanged), typeof(GameSlotRuntimeDataChangedEvent), typeof(GameSlotPlayStartedEvent)],
            Told.Select(static m => m.GetType()));
    }

    [Fact]
    public void A_stage_stays_with_the_lane_that_took_it()
    {
        var (first, second) = (GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram"), GameScene.Send("Lane1", "WhisperMeadow", 1, "Odile"));
        // The second lane took the stage over, yet the first one still names it as its own. Only
        // the stage's Slot tells who holds it.
        Assert.Equal((second, "WhisperMeadow"), (Stage("WhisperMeadow").Slot, first.StageId));
        // Leaving the stage must not release it, because by now it is held by the other lane.
        first.SetStageLevel("GlimmerHollow", 0);
        Assert.Equal((second, first), (Stage("WhisperMeadow").Slot, Stage("GlimmerHollow").Slot));
        second.ResetStageLevel();
        Assert.False(Stage("WhisperMeadow").HasSlot);
    }

    [Fact]
    public void Whoever_changes_places_stays_in_the_lane()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        // A lane has four places, so the fifth name is dropped. Bram and Odile swap places, and
        // overwriting a place must not throw out the hero who moves to another one.
        lane.SetCharacterIds(["Odile", "Bram", "", "", "Lirael"]);
        Assert.Equal(["Odile", "Bram", "", ""], lane.CharacterIds);
        Assert.Equal((lane, lane), (GameScene.Own("Bram").Slot, GameScene.Own("Odile").Slot));
        Note<GameSlotSetCharacterEvent>();
        Note<CharacterUnsetSlotEvent>();
        Note<GameSlotSaveDataChangedEvent>();
        // Odile is already in this place, so nothing is sent or saved.
        lane.SetCharacterId(0, "Odile");
        Assert.Empty(Told);
        // The hero lets go of the lane first and the place is emptied after that. Each half saves
        // for itself, hence two save messages.
        lane.RemoveCharacter(GameScene.Own("Odile"));
        Assert.Equal(
        [
            new CharacterUnsetSlotEvent("Odile", "Lane0"), new GameSlotSaveDataChangedEvent("Lane0"),
            new GameSlotSetCharacterEvent("Lane0", 0, ""), new GameSlotSaveDataChangedEvent("Lane0"),
        ], Told);
        Assert.Throws<ArgumentOutOfRangeException>(() => lane.SetCharacterId(4, "Odile"));
    }

    [Fact]
    public void A_hero_who_was_saved_in_several_places_is_in_the_first_one()
    {
        var (first, second, duel) = (Slots.Instances["Lane0"], Slots.Instances["Lane1"], Slots.Instances["ArenaLane0"]);
        foreach (string id in new[] { "Bram", "Odile", "Wren" }) GameScene.Own(id);
        // Odile appears twice, and Wren is in a fifth place that lanes don't have.
        string[] parties = ["Bram", "Odile", "Odile", "", "Wren"];
        foreach (var lane in new[] { first, second, duel })
        {
            // Written directly into the save data, because the lane's own methods would sort out
            // such a party. SetDirty is then needed to get it saved, and the short run below lets
            // that happen before the restart.
            lane.SaveData.ls.Clear();
            lane.SaveData.ls.AddRange(parties);
            lane.SetDirty();
        }
        Run(0.1);
        Restart();
        // Lane0 is read first and keeps both heroes, so nobody is left for Lane1. The arena lane
        // counts separately, so Odile can be in Lane0 and ArenaLane0 at once.
        Assert.Equal([["Bram", "Odile", "", ""], ["", "", "", ""], ["Bram", "Odile", "", ""]], new[] { "Lane0", "Lane1", "ArenaLane0" }.Select(static id => Slots.Instances[id].CharacterIds));
        Assert.Equal(("Lane0", "ArenaLane0", null), (GameScene.Own("Odile").Slot?.Id, GameScene.Own("Odile").ArenaSlot?.Id, GameScene.Own("Wren").Slot));
    }

    /// <summary>Saved parties can have places without any text.</summary>
    [Theory]
    [InlineData("Pip", true)]
    [InlineData("", false)]
    [InlineData(null, false)]
    [InlineData("Nobody", false)]
    public void Only_a_whole_party_has_a_formation(string? last, bool isFound) =>
        Assert.Equal(isFound, SettingHub.I.GameSlot.TryFindFormation(FormationCategory.Race, ["Bram", "Odile", "Lirael", last!], out _));

    [Fact]
    public void Lanes_start_one_after_the_other_in_game_time()
    {
        var lanes = new[] { GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram"), GameScene.Send("Lane1", "GlimmerHollow", 0, "Odile") };
        // The game itself starts the lanes a moment after play begins.
        Run(1);
        // The group is stopped so that it can be started again with a known delay of 0.5 seconds.
        Slots.StopSlotGroup(Slots.tourContext!);
        var played = Hear<GameSlotGroupPlayed>();
        Slots.PlaySlotGroupAsync(Slots.tourContext!, "Test", 0.5f);
        // With game time standing still, the first lane starts at once, but the second one waits
        // however long the run takes.
        Clock.TimeScale = 0;
        Run(2);
        Assert.Equal([true, false], lanes.Select(static l => l.HasManager));
        Clock.TimeScale = 1;
        // 0.4 seconds of game time are less than the delay. With the 0.7 that follow it is over,
        // and the group is reported as played only then.
        Run(0.4);
        Assert.False(lanes[1].HasManager);
        Assert.Empty(played);
        Run(0.7);
        Assert.True(lanes[1].HasManager);
        Assert.Equal([new GameSlotGroupPlayed("TourLanes", "Test")], played);
    }

    /// <summary>A locked lane with a party keeps its group from ever counting as playing.</summary>
    [Fact]
    public void A_trial_ends_also_when_a_tour_can_not_go_on()
    {
        var locked = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        // The lane is locked with Bram still in it, so the tour group has a party that can't play.
        locked.Stop();
        locked.Lock();
        var trial = GameScene.Send("TrialLane", "SanctumStage", 0, "Odile");
        // The trial must have reached its battle before it is stopped, so that a running trial is
        // ended.
        Game.StepUntil(() => trial.Manager!.ModeAI!.CurrentState is TrialModeBattleState);
        trial.Stop();
        Game.StepUntil(() => !trial.HasManager);
        Assert.False(Slots.IsSlotGroupPlaying(Slots.tourContext!));
        // The trial has to give up its stage even though no tour started in its place.
        Assert.False(trial.HasStage);
    }

    [Fact]
    public void Pools_are_cleared_after_so_many_wishes()
    {
        int cleared = 0;
        // With a threshold of 3, the first three wishes are only counted and the fourth starts the
        // clearing. That takes some frames, and in the end just one of the four callbacks has run.
        Slots.poolClearThreshold = 3;
        for (int i = 0; i < 3; i++) Slots.ClearGameObjectBanks(() => cleared++);
        Assert.False(Slots.IsGameObjectBanksClearing);
        Slots.ClearGameObjectBanks(() => cleared++);
        Assert.True(Slots.IsGameObjectBanksClearing);
        Game.StepUntil(static () => !Slots.IsGameObjectBanksClearing);
        Assert.Equal(1, cleared);
    }
}
