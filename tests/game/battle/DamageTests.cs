using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.GameModes;
using Scenes.Game;
using Wendmoor.Fablewick.UI;

namespace Tests.Game.Battle;

/// <summary>One hero and three foes who hold still.</summary>
public sealed class DamageTests : PlaygroundTest
{
    private readonly GameSlot _lane;
    private readonly CharacterGameObject _hero, _foe;

    public DamageTests()
    {
        _lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Game.StepUntil(() => _lane.Manager!.IsPlaying);
        (_hero, _foe) = (_lane.Manager!.PlayerCharacters[0]!, _lane.Manager.Wave[0]);
    }

    private AbstractDamageApplier Applier => _hero.DamageApplier!;

    [Fact]
    public void Adjustments_follow_one_another()
    {
        _foe.HealthMax = _foe.Health = 1_000_000;
        foreach (var (amount, critical, boost, resist, modifier, reset, total) in new[]
        {
            (100, 0f, 0f, 0f, 0f, 1f, 100), (100, 0.5f, 0, 0, 0, 1, 150), (100, 0, 0.25f, 0.5f, 0, 1, 62), (99, 0, 0, 0, -0.5f, 1, 50), (100, 0, 0, 0.5f, 0.5f, 1, 75),
            (7, 0, 0, 0, 0, 0.5f, 4), (5, 0, 0, 0, 0, 0.5f, 2), (101, 0, 0, 0, 0, 0.5f, 50),
            (1000, 0, 0, 1.5f, 0, 1, 10), (1000, 0, 0, 0, 0, 0, 10), (150, 0, 0, 2, 0, 1, 2), (250, 0, 0, 2, 0, 1, 2), (50, 0, 0, 1, 0, 1, 0),
            (2_000_000_000, 9, 9, 0, 9, 1, int.MaxValue),
        })
        {
            var damage = Make(amount);
            damage.SetCritFactor(critical);
            damage.AddBoost(boost);
            damage.AddResist(resist);
            damage.AddModification(modifier);
            damage.SetHardResetFactor(reset);
            Assert.Equal((amount, total), (damage.AmountBase, damage.AmountTotal));
            Damage.Pool.Release(damage);
        }
    }

    [Fact]
    public void A_hit_eats_the_shield_then_health_then_a_life()
    {
        foreach (var (amount, isHeal, shield, health, lives, felt, after) in new[]
        {
            (100, false, 100, 20, 0, 100, (0, 20, 0, false)), (130, false, 100, 20, 1, 120, (0, 1000, 0, false)), (119, false, 100, 20, 0, 119, (0, 1, 0, false)),
            (50, true, 0, 980, 0, 20, (0, 1000, 0, true)), (int.MaxValue, true, 0, 980, 0, 20, (0, 1000, 0, true)), (50, true, 0, 1000, 0, 0, (0, 1000, 0, true)),
            (50, true, 0, 500, 0, 50, (0, 550, 0, false)),
        })
        {
            (_foe.HealthMax, _foe.Shield, _foe.Health, _foe.Lives) = (1000, shield, health, lives);
            var damage = Make(amount, isHeal);
            Applier.Invoke(damage);
            Assert.Equal((felt, after), (damage.AmountFelt, (_foe.Shield, _foe.Health, _foe.Lives, damage.IsDefinitive)));
            Damage.Pool.Release(damage);
        }
    }

    [Fact]
    public void Defence_and_elements_count_on_their_side()
    {
        var (fire, wind) = (new Element { Id = "Fire" }, new Element { Id = "Wind" });
        fire.relations = [new() { target = wind, factor = 0.3f }, new() { target = wind, factor = 0.2f }, new() { target = fire, factor = 9 }];
        (_foe.element, _hero.Spec["ElementalPower"], _hero.Spec["CritChance"], _foe.Spec["Defence"]) = (wind, 500, 0, 1300);
        _foe.HealthMax = _foe.Health = 1_000_000;
        // The elements add a half, and the caster's elemental power adds half of that.
        Assert.Equal((0.75f, 1.3f, 18), Create(_hero, _foe, fire));
        // A hero's defence can block at most all of the damage.
        _hero.Spec["Defence"] = 1300;
        Assert.Equal((0, 1, 10), Create(_foe, _hero, null));

        (float, float, int) Create(CharacterGameObject caster, CharacterGameObject target, Element? element)
        {
            var damage = Damage.Pool.Get(caster, target, 1000, element, null, 0, false, false, true);
            damage.SetCritChanceBonus(-1);
            caster.DamageCreator!.Invoke(damage);
            var seen = (damage.BoostFactor, MathF.Round(damage.ResistFactor, 3), damage.AmountTotal);
            Damage.Pool.Release(damage);
            return seen;
        }
    }

    [Fact]
    public void A_critical_hit_is_stronger_by_its_bonus()
    {
        Assert.Equal(0.5f, Factor(0.5f) - Factor(0), 0.001f);

        float Factor(float bonus)
        {
            var damage = Make(100);
            damage.SetCritChanceBonus(1);
            damage.SetCritFactorBonus(bonus);
            _hero.DamageCreator!.Invoke(damage);
            float factor = damage.CriticalFactor;
            Damage.Pool.Release(damage);
            return factor;
        }
    }

    [Fact]
    public void Of_several_marks_the_last_listed_counts()
    {
        DamageHardResetEffect Mark(string id, float factor) => new() { identifier = id, applyToDamage = true, hardResetFactor = factor };
        var creator = new FablewickDamageCreator { damageHardResetEffects = [Mark("A", 0.5f), Mark("B", 0.25f), Mark("C", 0)] };
        foreach (var (marks, isHeal, factor) in new[] { ("", false, 1), ("A", false, 0.5f), ("AB", false, 0.25f), ("AB", true, 1) })
        {
            _foe.ClearHashtable();
            foreach (char mark in marks) _foe.SetHashtableValue(mark.ToString(), true);
            var damage = Make(100, isHeal);
            creator.Invoke(damage);
            Assert.Equal(factor, damage.HardResetFactor);
            Damage.Pool.Release(damage);
        }
    }

    [Fact]
    public void Rules_of_a_stage_look_at_who_acts()
    {
        var mode = (Tour)_lane.Manager!;
        var rule = new FablewickStageModifier { damageFactor = 0.2f, healFactor = -0.1f };
        Assert.False(rule.Validate(mode, _hero.Snapshot!));
        rule.trueForAll = true;
        Assert.Equal((true, false), (rule.Validate(mode, _hero.Snapshot!), rule.Validate(mode, _foe.Snapshot!)));
        rule.conditions = [new() { job = _hero.type!.job }, new() { element = new Element { Id = "Aether" } }];
        Assert.False(rule.Validate(mode, _hero.Snapshot!));
        rule.trueForAll = false;
        var (hit, heal) = (Make(1), Make(1, true));
        Assert.Equal((true, 0.2f, -0.1f), (rule.Validate(mode, _hero.Snapshot!), rule.Invoke(hit), rule.Invoke(heal)));
    }

    /// <summary>An effect that reacts to the hit kills the target, either before the hit itself is applied or right after it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_death_is_announced_and_paid_once(bool isBefore)
    {
        var (gold, kills, deaths, hits) = (Hold("Gold", 0), Hear<CharacterKillEvent>(), Hear<CharacterDeadEvent>(), Hear<DamageAppliedEvent>());
        int reward = _lane.Manager!.StageLevel!.killRewards!.First(static r => r.Currency.Id == "Gold").AmountFiltered;
        if (isBefore) PingSystem.Listen<BeforeDamageApplyEvent>(this, _ => Finish());
        else PingSystem.Listen<AfterDamageApplyEvent>(this, _ => Finish());
        _foe.Health = 50;
        var damage = Damage.Pool.Get(_hero, _foe, 100, null, null, 0, false, false, false);
        Applier.Invoke(damage);
        Assert.Equal((1, 1, reward, false), (kills.Count, deaths.Count, gold.Amount, _foe.isLive));
        // A hit on someone who has fallen already is dropped.
        Assert.Equal(isBefore ? 1 : 2, hits.Count);

        bool Finish()
        {
            var answer = Make(1000);
            Applier.Invoke(answer);
            Damage.Pool.Release(answer);
            return true;
        }
    }

    [Fact]
    public void Numbers_over_one_figure_stand_apart_inside_the_picture()
    {
        var mode = _lane.Manager!;
        for (int i = 0; i < 9; i++) mode.Numbers.Add(_foe, mode.normalDamageText!, $"{i}");
        for (int i = 0; i < 3; i++) Game.Step();
        var places = FloatingText.Collection.Values.Select(static t => t.Pivot.WorldPosition).ToArray();
        Assert.InRange(places.Length, 2, 8);
        Assert.Equal(places.Length, places.DistinctBy(static p => p.Y).Count());
        Assert.All(places, p => Assert.True(p.Y < _lane.Camera!.Pivot.WorldPosition.Y + _lane.Camera.Camera.Size));
    }

    /// <summary>The number that appears later has a longer way up than the one of a taller neighbour.</summary>
    [Fact]
    public void Numbers_dont_rise_into_each_other()
    {
        var (mode, neighbour) = (_lane.Manager!, _lane.Manager!.Wave[1]);
        neighbour.Pivot.WorldPosition = _foe.Pivot.WorldPosition + new Vector3(0, 30, 0);
        var above = Say(neighbour, "Above");
        above.label.Owner.Transform.Position = new Vector3(0, 12, 0);
        var below = Say(_foe, "Below");
        Assert.True(Math.Abs(above.Pivot.WorldPosition.Y - below.Pivot.WorldPosition.Y) > above.label.Size * 0.9f);

        FloatingText Say(CharacterGameObject fighter, string word)
        {
            mode.Numbers.Add(fighter, mode.normalDamageText!, word);
            mode.Numbers.Update();
            mode.Numbers.Update();
            Game.Step();
            return FloatingText.Collection.Values.Single(t => t.Go.ActiveSelf && t.label.Words == word);
        }
    }

    /// <summary>Some numbers are already there when the fighter begins to speak, and others appear while he speaks.</summary>
    [Fact]
    public void Numbers_keep_off_what_someone_shouts()
    {
        var (mode, view) = (_lane.Manager!, _lane.Camera!);
        Say(3);
        var balloon = ChatBalloonBank.Instance.Get(ChatBalloonBank.Instance.defaultTemplate, view.Pivot.WorldPosition, Quaternion.Identity, Vector3.One);
        balloon.InitializeChatBalloon("Behind me!", 2, null);
        float left = _foe.Pivot.WorldPosition.X - 100;
        balloon.PlaceOver(_foe.Pivot.WorldPosition, left, left + 400, view.Pivot.WorldPosition.Y + view.Camera.Size - 52);
        mode.Numbers.MakeWayFor(balloon);
        Say(1);
        Assert.All(FloatingText.Collection.Values.Where(static t => t.Go.ActiveSelf), t => Assert.True(t.Pivot.WorldPosition.Y < balloon.Area.Y));

        void Say(int count)
        {
            for (int i = 0; i < count; i++) mode.Numbers.Add(_foe, mode.normalDamageText!, $"{i}");
            mode.Numbers.Update();
            mode.Numbers.Update();
        }
    }

    /// <summary>A lower picture shows more land beside the fighters, and the clock covers more of it.</summary>
    [Theory]
    [InlineData(324)]
    [InlineData(220)]
    public void What_a_boss_says_ends_beside_the_clock(int height)
    {
        const float Width = 1016, ClockWidth = 148;
        var (camera, place) = (_lane.Camera!.Camera, new Rect(0, 0, Width, height));
        using var picture = Picture.RenderImage((int)Width, height, painter => painter.DrawView(camera.View, place));
        _lane.Play(_lane.GetStage()!.Definition.GetLevel(5));
        Game.StepUntil(() => _lane.Manager!.IsPlaying);
        var foe = _lane.Manager!.Wave[0];
        foe.Pivot.WorldPosition = camera.ToWorld(new Vector2(Width * 0.7f, height * 0.8f), place);
        var balloon = ChatBalloonBank.Instance.Get(ChatBalloonBank.Instance.defaultTemplate, Vector3.Zero, Quaternion.Identity, Vector3.One);
        balloon.InitializeChatBalloon("It began with a W, or with an M", 2, null);
        new FablewickChatBalloonMonitorData(foe, balloon).Update();
        Assert.InRange(camera.ToPicture(new Vector3(balloon.Area.Right, 0, 0), place).X, Width / 2, Width - ClockWidth);
    }

    [Fact]
    public void What_one_blow_does_to_several_is_one_number()
    {
        var mode = _lane.Manager!;
        foreach (var foe in mode.Wave.Take(2))
        {
            // Each in a frame of its own.
            mode.Numbers.Update();
            var damage = Damage.Pool.Get(_hero, foe, 6000, null, null, 0, false, false, false);
            damage.SetHardResetFactor(1);
            mode.Numbers.Add(damage, mode.normalDamageText!, "6,000");
            Damage.Pool.Release(damage);
        }
        // Before the fight goes on and adds numbers of its own.
        mode.Numbers.Update();
        Game.Step();
        Assert.DoesNotContain(FloatingText.Collection.Values, static t => t.label.Words == "6,000");
        Assert.Single(FloatingText.Collection.Values, static t => t.label.Words == "12K");
    }

    /// <summary>The other effects are visible as symbols at the heroes' health bars.</summary>
    [Fact]
    public void A_party_is_told_one_gift_at_a_time()
    {
        var mode = _lane.Manager!;
        foreach (string gift in new[] { "Attack +5", "Shield +9" }) mode.Numbers.Add(_hero, mode.shieldText!, gift);
        for (int i = 0; i < 3; i++) Game.Step();
        Assert.Single(FloatingText.Collection.Values, static t => t.Go.ActiveSelf && t.label.Words.Contains('+', StringComparison.Ordinal));
    }

    /// <summary>In the arena, the same hero can fight on both sides.</summary>
    [Fact]
    public void A_foes_gift_is_shown_over_the_foe()
    {
        var mode = _lane.Manager!;
        _foe.Pivot.WorldPosition = _hero.Pivot.WorldPosition + new Vector3(200, 0, 0);
        foreach (var fighter in new[] { _hero, _foe }) mode.Numbers.Add(fighter, mode.shieldText!, "Ward");
        for (int i = 0; i < 3; i++) Game.Step();
        Assert.Contains(FloatingText.Collection.Values, t => t.Go.ActiveSelf && t.label.Words == "Ward" && MathF.Abs(t.Pivot.WorldPosition.X - _foe.FloatingTextPivot.WorldPosition.X) < 1);
    }

    [Fact]
    public void The_gold_stage_pays_by_the_damage_of_its_own_battle()
    {
        var formula = new FablewickGoldDungeonRewardFormula_20250218 { victoryRewardBonusFactor = 0.5f, victoryRewardBonusMin = 100, victoryRewardBonusMax = 6000 };
        foreach (var (damage, amount, bonus, paid) in new[] { (10_001L, 100, 0f, 5100), (0, 100, 0.2f, 120), (0, 10, 0, 100), (1_000_000_000_000, 1, 0, 6000) })
        {
            _lane.SetDamageTotal(damage, false);
            var reward = new Corvane.Halcyte.Types.CurrencyExpression("Gold", amount, bonus);
            formula.FilterVictoryRewards(_lane.Manager!, [reward]);
            Assert.Equal((paid, 0), (reward.ValueFiltered, reward.ValueBonusFactor));
        }
    }

    /// <summary>Creates reactive damage, to which no skill reacts.</summary>
    private Damage Make(int amount, bool isHeal = false)
    {
        var damage = Damage.Pool.Get(_hero, _foe, amount, null, null, 0, isHeal, false, true);
        // A pooled one keeps the last multiplier, here that of another test.
        damage.SetHardResetFactor(1);
        return damage;
    }
}
