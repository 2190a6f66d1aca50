/*
 * Checks how a character's stats are put together, from defaults through bonuses, items and the
 * codex to formations and the battle score. The constructor replaces the factory's stats and
 * calculator with a controlled set, and the tests change one source at a time on _someone. Spec is
 * then read again to see the effect. Expected values are worked out by hand, so the order of
 * adding, multiplying and rounding is part of what is tested.
 */
using Corvane.Halcyte.GameModes;
using Scenes.Game;

namespace Tests.Game.Battle;

/// <summary>Tests the calculation of nine stats with the value 100, which nothing else changes.</summary>
public sealed class SpecTests : PlaygroundTest
{
    private readonly GamePropertyAsset[] _stats = [.. new[] { "Power", "Health", "Speed", "CritChance", "CritFactor", "Defence", "Shield", "Lives", "Elemental" }
        .Select(static id => new GamePropertyAsset { Id = id, valueDefault = 100, valueMin = 0, valueMax = 1000, floatFactor = 0.01f })];
    private readonly FablewickPlayerCharacterSpecCalculator _calculator;
    private readonly CharacterSnapshot _someone = new();

    public SpecTests()
    {
        var factory = CharacterFactory.Instance;
        // The matrix, the calculator and the tests share the same stat objects, so changing one in
        // _stats reaches all of them.
        factory.specBase = new FablewickPropertyMatrix
        {
            power = _stats[0], health = _stats[1], speed = _stats[2], critChance = _stats[3], critFactor = _stats[4], defence = _stats[5],
            shield = _stats[6], lives = _stats[7], elementalPower = _stats[8],
        };
        factory.playerCharacterSpecCalculator = _calculator = new()
        {
            power = _stats[0], health = _stats[1], speed = _stats[2], critChance = _stats[3], critFactor = _stats[4], defence = _stats[5],
        };
        // Has to run again whenever collectibleBuffs is replaced, as the test of the codex does.
        _calculator.BuildCollectibleBuffs();
        (factory.specBonusByLevel, factory.specBonusByGrade) = ([], []);
        CharacterElementLevelTable.Instance.targetProperty = _stats[8];
        _someone.Definition = new CharacterDefinition { Id = "Someone", isPlayer = true, race = new Race(), job = new Job(), tier = new Tier() };
    }

    /// <summary>
    /// Calculates anew on each access, so a change to _someone or to a stat shows at the next read.
    /// </summary>
    private Dictionary<string, int> Spec => _calculator.GetCharacterSpec(_someone);

    [Fact]
    public void Race_job_and_tier_add_to_the_default_and_level_and_grade_to_the_sum()
    {
        Assert.All(Spec, static s => Assert.Equal(100, s.Value));
        // A tenth of 105 is 10.5. The loss is cut to 10, which leaves 95 and not 94.
        _stats[1].valueDefault = 105;
        _someone.Definition.race!.specBonus = [Percent(0, 50)];
        _someone.Definition.job!.specBonus = [Percent(0, 10), Percent(1, -10)];
        // What lowers a stat rounds towards zero.
        Assert.Equal((160, 95), (Spec["Power"], Spec["Health"]));

        // These come on top of the finished sum: level 7 adds 7 x 3 percent of 160, which is 33.6
        // and counts as 34.
        var factory = CharacterFactory.Instance;
        (factory.specBonusByLevel, factory.specBonusByGrade) = ([Percent(0, 3)], [Percent(0, 20)]);
        _someone.Level = 7;
        Assert.Equal(194, Spec["Power"]);
        _someone.Grade = 2;
        // The grade builds on the value that the level has already raised: 2 x 20 percent of 194
        // is 77.6, counted as 78. Based on 160 it would add only 64.
        Assert.Equal(194 + 78, Spec["Power"]);
    }

    [Fact]
    public void The_bond_with_an_element_stops_at_the_highest_value()
    {
        // The rows stand for element levels 0 to 2. The last boost goes far beyond the stat's
        // valueMax of 1000, which must hold.
        Fill(CharacterElementLevelTable.Instance.SheetObjects, static (r, v) => r.BoostAmount = v, 0, 30, 5000);
        foreach (var (level, power) in new[] { (0, 100), (1, 130), (2, 1000) })
        {
            _someone.ElementLevel = level;
            Assert.Equal(power, Spec["Elemental"]);
        }
        // A target outside the matrix must neither raise Elemental nor appear as a tenth stat.
        CharacterElementLevelTable.Instance.targetProperty = new GamePropertyAsset { Id = "Charm" };
        Assert.Equal((100, 9), (Spec["Elemental"], Spec.Count));
    }

    [Fact]
    public void Options_add_first_and_multiply_then_rounded_down()
    {
        var items = ItemFactory.Instance;
        items.availableOptions = [new ItemOption { Id = "Flat", property = _stats[0], factor = 50 }, new ItemOption { Id = "Tenth", property = _stats[0], factor = 10, isMultiplier = true }];
        items.CreateInstance(items.Definitions["FirstBlade"].CreateSaveData(0, 0), out var blade);
        _someone.Definition.items = [blade!.Definition, items.Definitions["LeatherApron"]];
        // The grade reaches the higher of the two thresholds, so both kinds of options count.
        _someone.Grade = Math.Max(blade.Definition.gradeForMainOptions, blade.Definition.gradeForSubOptions);
        // Removes the blade's own stats, so that only the two options act on Power.
        blade.Specs.Clear();
        blade.SetOptions(["Flat", "Tenth"]);
        // (100 + 50) x 1.1 is 165. Multiplying first would give 160.
        Assert.Equal(165, Spec["Power"]);
        blade.Specs["Power"] = 7;
        Assert.Equal(172, Spec["Power"]);
    }

    [Fact]
    public void A_level_of_the_codex_helps_everyone()
    {
        var buff = new CollectibleBuffData { definition = CollectibleFactory.Instance.Definitions.Values.First(), property = _stats[0], factorBase = 4, factorLeveling = 2, scale = 0.5f };
        // Level 1 gives 4 x 0.5 = 2 percent and level 4 gives (4 + 3 x 2) x 0.5 = 5 percent. Level
        // 0 gives nothing, rather than a step below the base.
        foreach (var (level, factor) in new[] { (0, 0), (1, 0.02f), (4, 0.05f) }) Assert.Equal(factor, buff.GetFactor(level), 1e-6f);
        _calculator.collectibleBuffs = [buff];
        _calculator.BuildCollectibleBuffs();
        Assert.Equal(100, Spec["Power"]);
        CollectibleFactory.Instance.Instances[buff.definition.Id].LevelUp();
        Assert.Equal(102, Spec["Power"]);
    }

    [Fact]
    public void A_stage_scales_health_and_power_to_the_even_neighbour()
    {
        var bram = GameScene.Own("Bram");
        // Both products end in a half: 5 x 1.5 = 7.5 goes up to 8, but 3 x 1.5 = 4.5 goes down to
        // 4.
        foreach (var (health, scaled) in new[] { (5, 8), (3, 4) })
        {
            (bram.Specs["Health"], bram.Specs["Power"]) = (health, 100);
            var spec = _calculator.GetCharacterStageSpec(new GameStageLevel { PlayerHealthFactor = 1.5f, PlayerPowerFactor = 2 }, bram);
            Assert.Equal((scaled, 200), (spec["Health"], spec["Power"]));
        }
    }

    [Fact]
    public void Formations_add_up_before_they_count()
    {
        // Each group falls back to a formation that adds 5 percent to Power.
        FormationGroup Group(string id) => new() { Id = id, fallback = new Formation { group = new FormationGroup { Id = id }, buffs = [Percent(0, 5)] } };
        var mode = new Tour { formationGroups = [Group("First"), Group("Second")] };
        var spec = new Dictionary<string, int> { ["Power"] = 1000, ["Health"] = 1000 };
        var party = new[] { _someone.Definition, _someone.Definition };
        // The two bonuses make 10 percent of 1000. Applied one after the other they would exceed
        // 1100. The dictionary passed in must keep its 1000.
        Assert.Equal((1100, 1000), (_calculator.GetCharacterGameObjectSpec(mode, _someone.Definition, spec, party)["Power"], spec["Power"]));
        // An empty place in the party means no formation, and below, neither does a character who
        // isn't a player's get the bonus.
        Assert.Equal(1000, _calculator.GetCharacterGameObjectSpec(mode, _someone.Definition, spec, [party[0], null])["Power"]);
        _someone.Definition.isPlayer = false;
        Assert.Equal(1000, _calculator.GetCharacterGameObjectSpec(mode, _someone.Definition, spec, party)["Power"]);
    }

    [Fact]
    public void The_battle_score_weighs_all_stats_and_skills()
    {
        // (100 x 1.1 x 2 + 1 + 1 + 100 x 0.8 x 2) x 0.121 x 1.15
        _someone.SkillLevels.AddRange([2, 3]);
        // The sum in brackets is 382, and the product of about 53.16 is cut to 53.
        Assert.Equal(53, _calculator.GetBattleScore(_someone));
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        int alone = _calculator.GetBattleScore(GameScene.Own("Bram"));
        // A free place and an unknown id must add nothing, so the lane scores as much as Bram
        // alone.
        lane.SetCharacterIds(["Bram", "", "Nobody"]);
        Assert.Equal(alone, _calculator.GetBattleScore(lane));
    }

    private GamePropertyAssetData Percent(int stat, int value) => new() { property = _stats[stat], value = value };
}
