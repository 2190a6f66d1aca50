using Scenes.Game;

namespace Tests.Game.Contexts;

/// <summary>Tests what lanes show of themselves and of their stages.</summary>
public sealed class LaneContextTests : ContextTest
{
    [Fact]
    public void A_lane_says_what_it_needs_next()
    {
        var (slot, stage) = (Slot("Lane1"), Stage("GlimmerHollow"));
        var context = DataHub.GameSlotContexts[slot.Id]!;
        Assert.Equal("SlotLocked", Read(context, "SlotState"));
        slot.SetIsUnlocked(true);
        Assert.Equal("NoCharacters", Read(context, "SlotState"));
        slot.SetCharacter(0, GameScene.Own("Bram"));
        Assert.Equal("NoStage", Read(context, "SlotState"));
        slot.SetStageLevel(stage.Definition.GetLevel(0));
        Assert.Equal("StageLocked", Read(context, "SlotState"));
        stage.SetIsUnlocked(true);
        Assert.Equal("StandBy", Read(context, "SlotState"));
        Do(context, "Play");
        Assert.Equal(["Conquering", true], ReadAll(context, "SlotState HasManager"));
        stage.SetIsConquered(true);
        Assert.Equal("Conquered", Read(context, "SlotState"));
        slot.ForceStop();
        Assert.Equal("StandBy", Read(context, "SlotState"));
    }

    /// <summary>Views also show every entry while there is no stage. No entry may be missing, or keep its former value.</summary>
    [Fact]
    public void A_lane_without_a_stage_shows_empty_entries()
    {
        var (context, fresh) = (DataHub.GameSlotContexts["Lane0"]!, DataHub.GameSlotContexts["Lane3"]!);
        var slot = GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram", "Odile");
        Game.StepUntil(() => slot.Manager!.IsPlaying);
        Assert.Equal([true, "WhisperMeadow", 5, true, true], ReadAll(context, "HasStage StageId StageLevel IsStarted HasTheme"));
        Assert.NotNull(Read(context, "CameraRenderTexture"));
        Assert.True((int)Read(context, "WaveTotal")! > 0);
        Assert.Equal([slot.Manager!.WaveIndex, 2], ReadAll(context, "WaveIndex BattleLevel"));

        slot.ResetStageLevel();
        slot.ResetCharacters();
        Game.Step(1);
        fresh.Instance!.SetIsUnlocked(true);
        var own = new HashSet<string> { "Id", "Number", "NameKey", "DescriptionKey", "UnlockConditionKey" };
        Assert.Equal(fresh.Dictionary.Keys, context.Dictionary.Keys);
        Assert.All(context.Dictionary.Keys.Where(k => !own.Contains(k) && context[k] is not Action && k != "CharacterIds"), k => Assert.Equal((k, Read(fresh, k)), (k, Read(context, k))));
        Assert.Equal([false, "", 0, 0, false, -1, ""], ReadAll(context, "HasStage StageId StageLevel EnteringFee HasStageProgressTrial StageProgressTrialLevel StageProgressTrialId"));
    }

    [Fact]
    public void The_score_of_a_lane_without_a_land_grows_with_its_heroes()
    {
        var (slot, bram) = (Slot("Lane0"), GameScene.Own("Bram"));
        slot.ResetStageLevel();
        slot.SetCharacter(0, bram);
        var context = DataHub.GameSlotContexts["Lane0"]!;
        bram.SetLevel(5);
        Assert.Equal([6, bram.BattleScore], ReadAll(context, "BattleLevel BattleScore"));
    }

    [Fact]
    public void The_trial_that_lets_a_lane_go_on_is_played_from_its_card()
    {
        var slot = GameScene.Send("Lane0", "WhisperMeadow", 3, "Bram", "Odile");
        var (stage, context, card) = (Stage("WhisperMeadow"), DataHub.GameSlotContexts["Lane0"]!, DataHub.GameStageContexts["WhisperMeadow"]!);
        stage.SetLevelLock(20);
        Assert.Equal(false, Read(context, "HasStageProgressTrial"));
        Do(context, "PlayTourProgressTrial");
        Assert.Equal(3, slot.StageLevelIndex);
        slot.SetStageLevel(stage.Definition.GetLevel(4));
        Assert.Equal([true, "WhisperMeadow", 5, false], ReadAll(context, "HasStageProgressTrial StageProgressTrialId StageProgressTrialLevel IsStageProgressTrialRetry"));
        Assert.Equal([true, 5], ReadAll(card, "HasStageProgressTrial StageProgressTrialLevel"));
        slot.ResetCharacters();
        Do(context, "PlayTourProgressTrial");
        Assert.Equal((4, false), (slot.StageLevelIndex, slot.HasManager));
        slot.SetCharacter(0, CharacterFactory.Instance.Instances["Bram"]);
        Do(context, "PlayTourProgressTrial");
        Assert.Equal((5, true), (slot.StageLevelIndex, slot.HasManager));
        slot.SetStageLevel(stage.Definition.GetLevel(4));
        Assert.Equal(true, Read(context, "IsStageProgressTrialRetry"));
    }

    [Fact]
    public void A_tough_boss_is_marked_while_he_waits_and_while_he_fights()
    {
        const string Marks = "HasBossDifficulty HasDifficultyDecorator DifficultyDecoratorNameKey DifficultyDecoratorDescriptionKey";
        var slot = GameScene.Send("Lane0", "GlimmerHollow", 9, "Bram", "Odile");
        var (land, context) = (Stage("GlimmerHollow"), DataHub.GameSlotContexts["Lane0"]!);
        land.SetLevelLock(20);
        Assert.Equal([false, false, null, null], ReadAll(context, Marks));
        slot.SetStageLevel(land.Definition.GetLevel(10));
        Assert.Equal([true, false, null, null], ReadAll(context, Marks));
        Do(context, "PlayTourProgressTrial");
        Assert.Equal([false, true, "ToughBoss.Name", "ToughBoss.Desc"], ReadAll(context, Marks));
        slot.SetStageLevel(land.Definition.GetLevel(12));
        Assert.Equal([false, false, null, null], ReadAll(context, Marks));
    }

    /// <summary>The mark says that a boss is much stronger than the one before, so it has to be true, also after changes of the levels.</summary>
    [Fact]
    public void Exactly_the_bosses_after_a_large_step_are_marked()
    {
        foreach (var stage in SettingHub.I.GameStage.Lands.Select(static l => l.Definition).Append(Stage("GuardianStage").Definition))
        {
            GameStageLevel[] bosses = [.. Enumerable.Range(0, stage.LevelLimit + 1).Select(stage.GetLevel).Where(static l => l.BossVariantCount > 0)];
            foreach (var (before, boss) in bosses.Zip(bosses[1..]))
                Assert.Equal((boss.NameKey, boss.StageLevel, boss.RecommendedBattleScore > before.RecommendedBattleScore * 1.6), (boss.NameKey, boss.StageLevel, StageLevelEntries.Difficulty(boss) != null));
            Assert.Null(StageLevelEntries.Difficulty(bosses[0]));
        }
    }

    [Fact]
    public void The_last_of_several_difficulties_is_shown()
    {
        var (hard, harder) = (new DifficultyDecoratorAsset(), new DifficultyDecoratorAsset());
        Assert.Same(harder, StageLevelEntries.Difficulty(new GameStageLevel { Decorators = [hard, harder, null] }));
        Assert.Null(StageLevelEntries.Difficulty(new GameStageLevel { Decorators = [null] }));
    }

    /// <summary>Earth is weak against the canyon's wind, and fire isn't.</summary>
    [Fact]
    public void A_lane_says_at_which_level_it_was_beaten_back()
    {
        var slot = GameScene.Send("Lane0", "EchoCanyon", 2, "Bram", "Grunda");
        var (lane, level) = (LaneProgress.Of(slot)!, slot.GetStageLevel()!);
        // The party is too weak, whether or not it has lost yet.
        Assert.Equal((false, true, 3), Look());
        Game.StepUntil(() => lane.HasLost, 60);
        Assert.Equal((true, true, 3), Look());
        // The defeat counts until the party has gone elsewhere, or the level is won.
        GameScene.Send("Lane0", "WhisperMeadow", 0);
        Assert.False(lane.HasLost);
        GameScene.Send("Lane0", "EchoCanyon", 1);
        Assert.True(lane.HasLost);
        level.SetLevelCleared();
        PingSystem.Ping(slot, new GameSlotPlayEndedEvent(true, slot.Id, level, slot.CharacterIds));
        Assert.Equal((false, true, 4), Look());
        // A level that was won before doesn't count as a wall, except where a party falls back no further, because it may lose there
        // forever.
        Lose(level, 20);
        Assert.False(lane.HasLost);
        var land = slot.GetStage()!.Definition;
        var wall = Enumerable.Range(1, land.LevelLimit).Select(land.GetLevel).First(static l => l.StageLevelPrev == l.StageLevel);
        wall.SetLevelCleared();
        Lose(wall, 7);
        Assert.False(lane.HasLost);
        Lose(wall, 1);
        Assert.Equal((true, true, wall.StageLevel + 1), Look());
        // After a single victory, the level is only a hard one. A lost trial is a wall of its own.
        PingSystem.Ping(slot, new GameSlotPlayEndedEvent(true, slot.Id, wall, slot.CharacterIds));
        Assert.False(lane.HasLost);
        var trial = Enumerable.Range(wall.StageLevel, land.LevelLimit).Select(land.GetLevel).First(static l => l.BossVariantCount > 0);
        Lose(trial, 1);
        Assert.Equal((true, false, trial.StageLevel + 1), (lane.HasLost, lane.IsShortByLittle, lane.Ahead!.StageLevel + 1));
        // The party has lost twice, so that its score isn't enough, however high it is.
        Lose(trial, 1);
        Assert.True(lane.IsShortByLittle);
        foreach (string id in new[] { "Bram", "Grunda" }) GameScene.Own(id).SetLevel(40);
        Game.Step(0.1);
        Assert.False(lane.IsShortByLittle);

        (bool HasLost, bool IsTooWeak, int Ahead) Look() => (lane.HasLost, lane.IsTooWeak, lane.Ahead!.StageLevel + 1);

        void Lose(GameStageLevel at, int times)
        {
            for (int i = 0; i < times; i++) PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, at, slot.CharacterIds));
        }
    }

    /// <summary>One lane has lost against a new level. The other one falls back no further, and loses where it has won before.</summary>
    [Theory]
    [InlineData(20, 19, 1)]
    [InlineData(18, 21, 8)]
    public void A_lane_still_knows_after_a_restart_where_it_loses(int level, int levelWon, int defeats)
    {
        const string Card = "NeedsAdvice LevelAhead AdvisedScore";
        var slot = GameScene.Send("Lane0", "EchoCanyon", level, "Bram", "Grunda");
        var wall = slot.GetStageLevel()!;
        Stage("EchoCanyon").SetLevelCleared(levelWon, false);
        foreach (string id in new[] { "Bram", "Grunda" }) GameScene.Own(id).SetLevel(190);
        for (int i = 0; i < defeats; i++) PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, wall, slot.CharacterIds));
        var before = ReadAll(DataHub.GameSlotContexts["Lane0"]!, Card);
        Assert.Equal([true, level + 1, wall.RecommendedBattleScore], before);
        bool isShort = LaneProgress.Of(slot)!.IsShortByLittle;
        Restart();
        Assert.Equal([.. before, isShort], [.. ReadAll(DataHub.GameSlotContexts["Lane0"]!, Card), DataHub.GameSlotContexts["Lane0"]!.Progress.IsShortByLittle]);
    }

    /// <summary>The party may never have lost before it won the land, or at another level.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_party_that_only_loses_in_a_won_land_still_needs_help_after_a_restart(bool hasLostToBoss)
    {
        var land = Stage("WhisperMeadow").Definition;
        var (boss, slot) = (land.GetLevel(land.LevelLimit), GameScene.Send("Lane0", land.Id, 0, "Bram"));
        if (hasLostToBoss) Lose(boss);
        boss.SetLevelCleared();
        var refuge = StagePosition.FindRefuge(boss);
        slot.SetStageLevel(refuge);
        Lose(refuge);
        object?[] needed = [false, true, refuge.StageLevel + 1];
        Assert.Equal(needed, ReadAll(DataHub.GameSlotContexts["Lane0"]!, "IsLandDone NeedsAdvice LevelAhead"));
        Restart();
        Assert.Equal(needed, ReadAll(DataHub.GameSlotContexts["Lane0"]!, "IsLandDone NeedsAdvice LevelAhead"));

        void Lose(GameStageLevel at) => PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, at, slot.CharacterIds));
    }

    /// <summary>If nothing easier is left, the party may lose forever, until the player lets it try the boss anyway.</summary>
    [Fact]
    public void A_stuck_lane_names_the_boss_while_it_fights_him()
    {
        var slot = GameScene.Send("Lane0", "EchoCanyon", 0, "Bram", "Grunda");
        var (context, land) = (DataHub.GameSlotContexts["Lane0"]!, slot.GetStage()!.Definition);
        var boss = Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(static l => l.BossVariantCount > 0);
        var wall = Enumerable.Range(0, boss.StageLevel).Select(land.GetLevel).First(static l => l.StageLevelPrev == l.StageLevel);
        for (int i = 0; i < boss.StageLevel; i++) land.GetLevel(i).SetLevelCleared();
        for (int i = 0; i < 8; i++) PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, wall, slot.CharacterIds));
        Assert.Equal([wall.StageLevel + 1, false], ReadAll(context, "LevelAhead IsBossAhead"));
        slot.Play(boss);
        Game.Step(0.1);
        Assert.Equal([boss.StageLevel + 1, true, boss.RecommendedBattleScore], ReadAll(context, "LevelAhead IsBossAhead AdvisedScore"));
    }

    /// <summary>A better hero costs nothing, and therefore comes before a try that may be lost.</summary>
    [Theory]
    [InlineData(0.75, "TooWeak", NeedKind.Heroes, NeedKind.Party)]
    [InlineData(0.9, "Narrow", NeedKind.Fight, NeedKind.Party)]
    [InlineData(1.01, "Ink", NeedKind.Fight, NeedKind.Fight)]
    public void A_score_tells_how_a_trial_will_go(double part, string colour, NeedKind alone, NeedKind withFriend)
    {
        var slot = GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram", "Odile");
        var context = DataHub.GameSlotContexts["Lane0"]!;
        var trial = slot.GetStage()!.Definition.GetLevel(5);
        for (int level = 0; context.Progress.ScoreAt(trial) < trial.RecommendedBattleScore * part; level++) GameScene.Own(level % 2 == 0 ? "Bram" : "Odile").SetLevel(level / 2);
        Game.Step(0.1);
        context.LookForHelp();
        Assert.Equal([Palette.Find(colour), true], ReadAll(context, $"ScoreHereColour Needs{alone}"));
        GameScene.Own("Seren", 20);
        context.LookForHelp();
        Assert.Equal(true, Read(context, $"Needs{withFriend}"));
    }

    /// <summary>The number is the same on the party's way and before a fight, except for one rounded point.</summary>
    [Fact]
    public void What_a_heros_next_level_brings_is_foretold()
    {
        var slot = GameScene.Send("Lane0", "GlimmerHollow", 20, "Brannoch", "Bram");
        var context = DataHub.GameSlotContexts["Lane0"]!;
        for (int defeats = 0; defeats < 2; defeats++)
        {
            foreach (string id in new[] { "Brannoch", "Bram" })
            {
                var hero = GameScene.Own(id);
                int before = (int)Read(context, "ScoreHere")!, rise = context.Progress.GetRise(hero);
                hero.SetLevel(hero.Level + 1);
                Game.Step(0.1);
                Assert.True(rise > 0);
                Assert.InRange((int)Read(context, "ScoreHere")! - before - rise, -1, 1);
            }
            PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, slot.GetStageLevel()!, slot.CharacterIds));
        }
    }

    /// <summary>Earth is weak against the hollow's wind, so that the party's score would be enough elsewhere, but not there.</summary>
    [Fact]
    public void The_element_is_named_that_makes_a_strong_party_too_weak()
    {
        var slot = GameScene.Send("Lane0", "GlimmerHollow", 20, "Brannoch", "Grunda");
        var (context, level) = (DataHub.GameSlotContexts["Lane0"]!, slot.GetStageLevel()!);
        slot.Stop();
        Lose();
        for (int i = 0; (int)Read(context, "BattleScore")! < level.RecommendedBattleScore; i++)
        {
            Assert.Equal((true, 0), (context.Progress.IsTooWeak, context.Progress.CountBurnt(level)));
            foreach (string id in slot.CharacterIds.OfType<string>().Where(static c => c.Length > 0)) GameScene.Own(id).SetLevel(i);
            Lose();
        }
        Assert.Equal((true, 2), (context.Progress.IsTooWeak, context.Progress.CountBurnt(level)));
        Assert.InRange((int)Read(context, "ScoreHere")!, level.RecommendedBattleScore / 2, level.RecommendedBattleScore - 1);
        // After a defeat, the score is shown as not quite enough, however high it is.
        foreach (string id in slot.CharacterIds.OfType<string>().Where(static c => c.Length > 0)) GameScene.Own(id).SetLevel(190);
        Game.Step(0.1);
        Assert.Equal((false, Palette.Find("Ink")), (context.Progress.IsTooWeak, Read(context, "ScoreHereColour")));
        Lose();
        Assert.Equal((false, Palette.Find("Narrow")), (context.Progress.IsTooWeak, Read(context, "ScoreHereColour")));

        void Lose()
        {
            PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, level, slot.CharacterIds));
            Game.Step(0.1);
        }
    }

    /// <summary>The level still holds up the lane, but the text about the battle was meant for other heroes.</summary>
    [Fact]
    public void A_defeat_is_told_until_others_come_the_party_has_grown_or_it_tries_again()
    {
        var slot = GameScene.Send("Lane0", "EchoCanyon", 2, "Bram", "Grunda");
        var (context, level) = (DataHub.GameSlotContexts["Lane0"]!, slot.GetStageLevel()!);
        Lose();
        slot.SetCharacter(1, GameScene.Own("Brannoch"));
        Expect(false);
        Lose();
        GameScene.Own("Bram").SetLevel(40);
        Expect(false);
        Lose();
        slot.Play(level);
        Game.StepUntil(() => slot.Manager?.IsPlaying == true, 10);
        Expect(false);

        void Lose()
        {
            slot.Stop();
            PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, level, slot.CharacterIds));
            Expect(true);
        }

        void Expect(bool isTold)
        {
            Game.Step(0.1);
            Assert.Equal([isTold, true, level.StageLevel + 1], [context.Progress.HasLost, .. ReadAll(context, "NeedsAdvice LevelAhead")]);
        }
    }

    /// <summary>Players who read that they have lost must not begin the same fight again with the next click.</summary>
    [Fact]
    public void A_lost_trial_waits_until_the_party_was_seen_or_has_grown()
    {
        var slot = GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram", "Odile");
        var context = DataHub.GameSlotContexts["Lane0"]!;
        var trial = slot.GetStage()!.Definition.GetLevel(5);
        Assert.Equal([true, false, trial.RecommendedBattleScore], ReadAll(context, "HasStageProgressTrial NeedsStep AdvisedScore"));
        Lose();
        Do(context, "OpenTourDetail");
        Assert.False(context.Progress.IsBossLost);
        Lose();
        CharacterFactory.Instance.Instances["Bram"].SetLevel(20);
        Game.Step(1);
        Assert.Equal((true, false), (Read(context, "HasStageProgressTrial"), context.Progress.IsBossLost));
        // The trial of another land is another fight.
        Lose();
        Stage("GlimmerHollow").SetIsUnlocked(true);
        slot.SetStageLevel(Stage("GlimmerHollow").Definition.GetLevel(4));
        Assert.Equal((true, false), (Read(context, "HasStageProgressTrial"), context.Progress.IsBossLost));

        void Lose()
        {
            PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, trial, slot.CharacterIds));
            Assert.Equal(true, Read(context, "NeedsStep"));
        }
    }

    /// <summary>
    /// If a level before the boss beats the party back, it will come to him again. The button for the boss stays, and so does what helps.
    /// </summary>
    [Fact]
    public void The_same_boss_waits_wherever_the_party_fights_before_him()
    {
        const string Card = "HasBoss IsBossHard NeedsAdvice LevelAhead AdvisedScore";
        var slot = GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram", "Odile");
        var (context, land) = (DataHub.GameSlotContexts["Lane0"]!, slot.GetStage()!.Definition);
        var boss = land.GetLevel(5);
        for (int level = 0; context.Progress.ScoreAt(boss) < boss.RecommendedBattleScore * 0.85; level++) GameScene.Own(level % 2 == 0 ? "Bram" : "Odile").SetLevel(level / 2);
        land.GetLevel(4).SetLevelCleared();
        object?[] all = [true, true, true, 6, boss.RecommendedBattleScore];
        Assert.Equal(all, ReadAll(context, Card));
        slot.SetStageLevel(land.GetLevel(2));
        Assert.Equal(all, ReadAll(context, Card));
        Assert.Equal(false, Read(context, "HasStageProgressTrial"));
        Do(context, "FightBoss");
        Game.Step(3);
        Assert.Equal((5, false), (slot.StageLevelIndex, Read(context, "HasBoss")));
        // Once the party is strong enough, only the boss is named.
        slot.SetStageLevel(land.GetLevel(3));
        GameScene.Own("Bram").SetLevel(60);
        Game.Step(0.1);
        Assert.Equal([true, false, false, 6, boss.RecommendedBattleScore], ReadAll(context, Card));
    }

    /// <summary>The boss waits as soon as the party stands before him. It doesn't have to win there first.</summary>
    [Fact]
    public void Above_a_bosses_fight_stands_his_level()
    {
        var slot = GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram", "Odile");
        var context = DataHub.GameSlotContexts["Lane0"]!;
        slot.GetStage()!.Definition.GetLevel(3).SetLevelCleared();
        Assert.Equal(5, Read(context, "LevelReached"));
        Do(context, "FightBoss");
        Game.Step(3);
        Assert.Equal(6, Read(context, "LevelReached"));
    }

    /// <summary>Between a victory and the next level, the party is on its way, and hasn't fallen back.</summary>
    [Fact]
    public void A_party_that_gets_on_trains_nowhere()
    {
        foreach (string id in new[] { "Odile", "Lirael", "Bram" }) GameScene.Own(id).SetLevel(60);
        var slot = GameScene.Send("Lane0", "WhisperMeadow", 0, "Odile", "Lirael", "Bram");
        var context = DataHub.GameSlotContexts["Lane0"]!;
        for (int i = 0; slot.StageLevelIndex < 2; i++)
        {
            Assert.Equal([false, slot.StageLevelIndex + 1], ReadAll(context, "IsTraining LevelReached"));
            Assert.True(i < 1000);
            Game.Step(0.1);
        }
        slot.Play(slot.GetStage()!.Definition.GetLevel(0));
        Game.Step(0.1);
        Assert.Equal([true, 3], ReadAll(context, "IsTraining LevelReached"));
    }

    /// <summary>This doesn't depend on how often the party tries again.</summary>
    [Fact]
    public void Nor_does_one_that_only_loses()
    {
        var land = Stage("WhisperMeadow").Definition;
        land.GetLevel(20).SetLevelCleared();
        var refuge = StagePosition.FindRefuge(land.GetLevel(21));
        var slot = GameScene.Send("Lane0", land.Id, refuge.StageLevel, "Bram");
        var context = DataHub.GameSlotContexts["Lane0"]!;
        Assert.Equal([true, false], ReadAll(context, "IsTraining LosesHere"));
        for (int i = 0; i < 8; i++) PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, refuge, slot.CharacterIds));
        Game.StepUntil(() => slot.Manager is { IsPlaying: true });
        Assert.Equal([true, false, true], [context.Progress.IsTryingAgain, .. ReadAll(context, "IsTraining LosesHere")]);
    }

    /// <summary>The party only earns there. Slightly lower earnings are no reason for a warning.</summary>
    [Fact]
    public void A_party_that_has_grown_too_weak_for_a_won_land_is_no_alarm()
    {
        var land = Stage("WhisperMeadow").Definition;
        land.GetLevel(land.LevelLimit).SetLevelCleared();
        var slot = GameScene.Send("Lane0", land.Id, land.LevelLimit, "Bram");
        var context = DataHub.GameSlotContexts["Lane0"]!;
        // The last level is a boss, before whom a party that hasn't won the land would wait.
        foreach (int level in new[] { land.LevelLimit, land.LevelLimit - 1, land.LevelLimit - 2 })
        {
            for (int i = 0; i < 10; i++) PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, land.GetLevel(level), slot.CharacterIds));
            slot.SetStageLevel(land.GetLevel(level));
            Assert.Equal([true, false, false, 0, level + 1], ReadAll(context, "IsLandDone HasBoss NeedsAdvice AdvisedScore StageLevel"));
        }
        // If the party loses even at the easiest level that it falls back to, it earns nothing.
        var refuge = StagePosition.FindRefuge(land.GetLevel(land.LevelLimit));
        slot.SetStageLevel(refuge);
        PingSystem.Ping(slot, new GameSlotPlayEndedEvent(false, slot.Id, refuge, slot.CharacterIds));
        Assert.Equal([false, true, false, refuge.RecommendedBattleScore, land.LevelLimit + 1], ReadAll(context, "IsLandDone NeedsAdvice HasBoss AdvisedScore LevelReached"));
        // The party hasn't lost yet in the next won land.
        var next = Stage("GlimmerHollow").Definition;
        next.GetLevel(next.LevelLimit).SetLevelCleared();
        slot.SetStageLevel(next.GetLevel(next.LevelLimit));
        Assert.Equal([true, false], ReadAll(context, "IsLandDone LosesHere"));
        // After it has grown again, the party may return to the boss.
        slot.SetStageLevel(land.GetLevel(land.LevelLimit - 1));
        Assert.Equal(false, Read(context, "HasBossAgain"));
        foreach (string id in new[] { "Odile", "Lirael", "Bram" }) slot.SetCharacter(id.Length % 4, GameScene.Own(id, 150));
        Game.Step(0.1);
        Assert.Equal(true, Read(context, "HasBossAgain"));
        Do(context, "FightBoss");
        Assert.Equal(land.LevelLimit, slot.StageLevelIndex);
    }

    /// <summary>
    /// Each level recommends more than the levels before it, each boss more than the bosses before him, and more than the level that leads
    /// to him.
    /// </summary>
    [Fact]
    public void What_is_advised_rises_along_each_land()
    {
        foreach (var land in SettingHub.I.GameStage.gameStages.OfType<GameStageDefinition>())
        {
            var levels = Enumerable.Range(0, land.LevelLimit + 1).Select(land.GetLevel).ToList();
            foreach (var kind in levels.GroupBy(static l => l.BossVariantCount > 0))
                Assert.All(kind.Zip(kind.Skip(1)), p => Assert.True(p.First.RecommendedBattleScore < p.Second.RecommendedBattleScore, $"{land.Id} {p.Second.StageLevel + 1}"));
            Assert.All(levels.Skip(1).Where(static l => l.BossVariantCount > 0), boss =>
                Assert.True(boss.RecommendedBattleScore > levels[boss.StageLevel - 1].RecommendedBattleScore, $"{land.Id} {boss.StageLevel + 1}"));
        }
    }

    [Fact]
    public void A_locked_lane_names_the_trial_that_opens_it_once_that_can_be_fought()
    {
        var (locked, meadow) = (Slot("Lane1"), Stage("WhisperMeadow"));
        locked.SetStageLevel(Stage("GlimmerHollow").Definition.GetLevel(0));
        var context = DataHub.GameSlotContexts["Lane1"]!;
        meadow.SetLevelLock(4);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Assert.Equal([false, false], ReadAll(context, "HasSlotUnlockTrial HasStageUnlockTrial"));
        // The message comes from the other lane.
        meadow.SetLevelLock(5);
        Assert.Equal([true, 5, true, "WhisperMeadow"], ReadAll(context, "HasSlotUnlockTrial SlotUnlockTrialLevel HasStageUnlockTrial StageUnlockTrialId"));
        locked.SetIsUnlocked(true);
        Assert.Equal([false, ""], ReadAll(context, "HasSlotUnlockTrial SlotUnlockTrialId"));
    }

    [Fact]
    public void A_stage_says_what_its_lane_does()
    {
        var context = DataHub.GameStageContexts["WhisperMeadow"]!;
        var slot = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Assert.Equal("Conquering", Read(context, "StageState"));
        slot.ForceStop();
        Assert.Equal("StandBy", Read(context, "StageState"));
        slot.Play();
        Assert.Equal("Conquering", Read(context, "StageState"));
        slot.ResetCharacters();
        Assert.Equal("NoCharacters", Read(context, "StageState"));
    }

    [Fact]
    public void A_stage_is_followed_from_level_to_level_or_stays_at_one()
    {
        var stage = Stage("SanctumStage");
        var ticket = Hold(stage.Definition.GetLevel(0).enteringFee.Currency!.Id, 0);
        var shared = DataHub.GameStageContexts[stage.Id]!;
        var holder = Game.Add(new GameStageContextHolder());
        holder.SetContext(stage, 2);
        Assert.Equal([3, true, 1, false], ReadAll(holder.Context!, "StageLevel HasEnteringFee EnteringFee HasEnoughFee"));
        ticket.SetAmount(1);
        stage.SetLevelIndex(1);
        Assert.Equal([3, true, 0], ReadAll(holder.Context!, "StageLevel HasEnoughFee ProgressCurrent"));
        Assert.Equal([2, true, 1], ReadAll(shared, "StageLevel HasEnoughFee ProgressCurrent"));
        stage.SetLevelLock(1);
        Assert.Equal(["NoSlot", "StageLocked"], [Read(shared, "StageState"), Read(holder.Context!, "StageState")]);
        stage.SetIsConquered(true);
        Assert.Equal("Conquered", Read(shared, "StageState"));
    }
}
