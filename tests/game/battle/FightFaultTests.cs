using Corvane.Halcyte.GameModes;
using Scenes.Game;

namespace Tests.Game.Battle;

public sealed class FightFaultTests : PlaygroundTest
{
    [Fact]
    public void A_passive_that_answers_hits_works()
    {
        var cast = new HashSet<string>();
        PingSystem.Listen<CharacterSkillCastedEvent>(this, e => !cast.Add(e.Skill.Id));
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Briar", "Marrow", "Ilvane", "Pip");
        Game.TimeScale = 4;
        Game.Step(60);
        Assert.Superset(new HashSet<string> { "GreenThumb", "DugIn", "OpenWindow", "Slippery" }, cast);
    }

    [Fact]
    public void A_friends_level_up_takes_nothing_from_a_hero()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Grunda", "Odile");
        Game.StepUntil(() => lane.Manager!.IsPlaying);
        foreach (var foe in lane.Manager!.Wave) (foe.HealthMax, foe.Health, foe.Spec["Power"]) = (1_000_000_000, 1_000_000_000, 0);
        var hero = lane.Manager.PlayerCharacters[0]!;
        int before = hero.Spec["Power"];
        var data = new PropertyBuffData { property = Content.Get<GamePropertyAsset>("Power"), value = 5 };
        var buff = new EffectLiveData(EffectFactory.Instance.Definitions["Mighty"], data, hero, SkillFactory.Instance.Definitions["CandlePrayer"], 0, hero, false);
        buff.SetDuration(1);
        hero.AddEffect(buff);
        GameScene.Own("Odile").LevelUp();
        Game.Step(2);
        Assert.Equal(before, hero.Spec["Power"]);
    }

    [Fact]
    public void A_hero_shines_with_each_level_also_after_a_refund()
    {
        var hero = GameScene.Own("Bram", 5);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Game.StepUntil(() => lane.Manager!.IsPlaying);
        int shown = 0;
        lane.Manager!.PlayerCharacters[0]!.Owner.GetBelow<CharacterGameObjectLevelUpIndicatorBaseEffect>()!.onPlayEvent.Add(() => shown++);
        hero.SetLevel(0);
        hero.LevelUp(2);
        Game.Step(1);
        Assert.Equal(2, shown);
    }

    [Fact]
    public void A_boss_begins_with_its_shield()
    {
        var lane = GameScene.Send("Lane0", "AmberOrchard", 5, "Bram");
        Game.StepUntil(() => lane.Manager!.IsPlaying);
        Assert.True(lane.Manager!.Waves[^1].First(static f => f.isBoss).Shield > 0);
    }

    [Fact]
    public void Better_arms_reach_a_hero_in_the_middle_of_a_fight()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["FirstBlade"].CreateSaveData(0, 0), out var blade);
        blade!.Definition.gradeForMainOptions = 0;
        Game.StepUntil(() => lane.Manager!.IsPlaying);
        var hero = lane.Manager!.PlayerCharacters[0]!;
        (int power, int score) = (hero.Spec["Power"], lane.BattleScore);
        hero.Health /= 3;
        blade.SetLevel(30);
        Game.Step();
        Assert.True(hero.Spec["Power"] > power && lane.BattleScore > score);
        Assert.True(hero.HealthNormal < 0.5f, "arms heal nobody");
    }

    /// <summary>The arena's lanes are hidden outside its lobby.</summary>
    [Fact]
    public void Growth_reaches_a_hidden_lane()
    {
        var lane = Slot("ArenaLane0");
        (lane.Owner.ActiveSelf, lane.Definition.isPersistent) = (false, true);
        lane.SetCharacter(0, GameScene.Own("Bram"));
        int score = lane.BattleScore;
        GameScene.Own("Bram").LevelUp(20);
        Assert.True(lane.BattleScore > score);
    }

    [Fact]
    public void A_place_of_a_wave_can_be_empty()
    {
        var level = Stage("WhisperMeadow").Definition.GetLevel(0);
        int foes = level.Waves[0].Count;
        level.Waves[0].Add(null);
        Assert.Equal(foes + 1, level.Clone().Waves[0].Count);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Game.StepUntil(() => lane.Manager!.IsPlaying);
        Assert.Equal(foes, lane.Manager!.Wave.Count);
    }

    /// <summary>A rival's first hero may be unknown to this version of the game.</summary>
    [Fact]
    public void Foes_stand_in_their_own_lane_when_the_first_place_is_empty()
    {
        var level = Stage("WhisperMeadow").Definition.GetLevel(0);
        level.Waves = [[null, level.Waves[0][0]]];
        var battle = (Tour)GameScene.Send("Lane1", "WhisperMeadow", 0, "Bram").Manager!;
        Game.StepUntil(() => battle.IsPlaying);
        Assert.Equal(new Vector3(battle.waveSpacing + battle.creepSpacing, 0, 0), battle.Wave[0].Pivot.WorldPosition - battle.InitialPosition);
    }

    [Fact]
    public void Only_a_lane_without_a_stage_is_sent_to_the_first_one()
    {
        var lane = GameScene.Send("Lane0", "GlimmerHollow", 0, "Bram");
        ProjectManager.I.GameSlot.PlayDefaultGameSlot();
        Assert.Equal("GlimmerHollow", lane.StageId);
        lane.ResetStageLevel();
        ProjectManager.I.GameSlot.PlayDefaultGameSlot();
        Assert.Equal(SettingHub.I.GameStage.defaultGameStage!.Id, lane.StageId);
    }

    /// <summary>Nothing else would ever open the gate.</summary>
    [Fact]
    public void A_trial_before_a_gate_opens_the_gate()
    {
        var stage = Stage("WhisperMeadow");
        var monitor = TrialProgressMonitor.Instance;
        monitor.targetStages = [stage.Definition];
        stage.SetLevelLock(4);
        Assert.True(monitor.OnPlayEnded(new GameSlotPlayEndedEvent(true, monitor.targetSlot!.Id, stage.Definition.GetLevel(4), [])));
        Assert.Equal((5, 5), (stage.LevelIndex, stage.LevelLock));
    }

    [Fact]
    public void A_trial_won_by_the_clock_is_over()
    {
        var stage = Stage("SanctumStage").Definition;
        stage.victoryOnTimeOut = true;
        var level = stage.GetLevel(0);
        level.Waves.Add(new GameStageLevelWave(level.Waves[0]));
        try
        {
            var (trial, ends) = (Begin(), Hear<GameSlotPlayEndedEvent>());
            Game.StepUntil(() => trial.IsPlaying);
            trial.SetTimeOut();
            Game.StepUntil(() => ends.Count > 0);
            Assert.True(ends[0].IsVictory && !trial.IsLastWave);
        }
        finally
        {
            // Later tests read the stage anew, without these changes.
            Content.Root = Content.Root;
        }
    }

    [Fact]
    public void A_trial_begun_as_soon_as_the_last_is_cleaned_up_goes_on()
    {
        var (trial, isAgain) = (Begin(), false);
        PingSystem.Listen<GameSlotCleanUpCompleteEvent>(this, _ =>
        {
            if (!isAgain) Begin();
            return isAgain = true;
        });
        Game.StepUntil(() => trial.IsPlaying);
        trial.SetDefeat();
        Game.Step(1);
        trial.CleanUpCompletely();
        Game.StepUntil(() => isAgain);
        Game.StepUntil(static () => Slot("TrialLane").Manager is { IsPlaying: true });
    }

    /// <summary>The boss in the gold cave survives the end, and the gold has been counted by then.</summary>
    [Fact]
    public void Nobody_burns_on_after_the_end()
    {
        var battle = GameScene.Send("TrialLane", "GoldStage", 0, "Bram").Manager!;
        Game.StepUntil(() => battle.IsPlaying);
        var (hero, boss) = (battle.PlayerCharacters[0]!, battle.Wave[0]);
        var fire = new EffectLiveData(EffectFactory.Instance.Definitions["Burning"], new DotDamageData { value = 5 }, hero, hero.Attack!.Skill, 0, boss, false);
        fire.SetDuration(60);
        boss.AddEffect(fire);
        battle.SetTimeOut();
        var hits = Hear<DamageAppliedEvent>();
        Game.Step(3);
        Assert.True(boss.isLive && hits.Count == 0);
    }

    /// <summary>An arrow was on its way when the time ran out.</summary>
    [Theory]
    [InlineData("TrialLane", "SanctumStage")]
    [InlineData("Lane0", "WhisperMeadow")]
    public void Whoever_sees_the_last_foe_fall_has_won(string lane, string stage)
    {
        var battle = GameScene.Send(lane, stage, 5, "Hob", "Tove").Manager!;
        var ends = Hear<GameSlotPlayEndedEvent>();
        Game.StepUntil(() => battle.IsPlaying);
        foreach (var hero in battle.PlayerCharacters.OfType<CharacterGameObject>()) (hero.HealthMax, hero.Health) = (1_000_000_000, 1_000_000_000);
        while (!battle.IsLastWave || battle.Wave.Count(static f => f.isLive) > 1)
        {
            foreach (var foe in battle.Wave.Where(static f => f.isLive).Skip(battle.IsLastWave ? 1 : 0)) (foe.Health, foe.Shield) = (1, 0);
            Game.Step(0.1);
        }
        var last = battle.Wave.Single(static f => f.isLive);
        (last.HealthMax, last.Health) = (1_000_000_000, 1_000_000_000);
        last.CharacterAI!.SetState(last.CharacterAI.Ids.Cinematic);
        Game.Step(2);
        Game.StepUntil(() => battle.ProjectileCount > 0);
        (last.Health, last.Shield) = (1, 0);
        battle.SetTimeOut();
        Assert.Empty(ends);
        Game.StepUntil(() => ends.Count > 0);
        Assert.Equal((true, true), (battle.IsWaveDead, ends[0].IsVictory));
    }

    [Theory]
    [InlineData("ArenaLane0", "ArenaStage0")]
    [InlineData("Lane0", "WhisperMeadow")]
    public void Time_that_runs_out_over_two_fallen_parties_is_a_defeat(string lane, string stage)
    {
        var battle = GameScene.Send(lane, stage, 0, "Bram").Manager!;
        Game.StepUntil(() => battle.IsPlaying);
        battle.WaveIndex = battle.Waves.Count - 1;
        foreach (var fighter in battle.PlayerCharacters.OfType<CharacterGameObject>().Concat(battle.Wave)) fighter.isLive = false;
        battle.SetTimeOut();
        Assert.IsAssignableFrom<MarchingDefeatState>(battle.ModeAI!.CurrentState);
    }

    private static Trial Begin() => (Trial)GameScene.Send("TrialLane", "SanctumStage", 0, "Hob", "Tove").Manager!;
}
