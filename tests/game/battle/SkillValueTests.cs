/*
 * Checks the arithmetic of damage amounts, redirected damage and shields with chosen numbers. The
 * test runner creates the class anew for each test, so the constructor starts a fresh battle and
 * supplies a hero and a foe whose stats a test may overwrite freely.
 */
using Corvane.Halcyte.SkillContexts;
using Scenes.Game;

namespace Tests.Game.Battle;

public sealed class SkillValueTests : PlaygroundTest
{
    private readonly CharacterGameObject _hero, _foe;

    public SkillValueTests()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Game.StepUntil(() => lane.Manager!.IsPlaying);
        (_hero, _foe) = (lane.Manager!.PlayerCharacters[0]!, lane.Manager.Wave[0]);
    }

    [Fact]
    public void Amounts_are_a_part_of_someones_health_rounded_down()
    {
        (_hero.HealthMax, _foe.HealthMax) = (1001, 1000);
        // The foe has 1000 health at most. At 300 it has 30 percent, times 2 is 60, and it has
        // lost 70 percent, which gives 70. The hero's maximum is odd on purpose: half of 1001 is
        // 500.5 and must become 500.
        foreach (var (context, health, factor, amount) in new[]
        {
            (DamageConversionContext.TargetHealthNormal, 300, 2f, 60), (DamageConversionContext.TargetHealthNormalLost, 300, 1, 70),
            (DamageConversionContext.TargetHealthNormalLost, 970, 1, 3), (DamageConversionContext.TargetHealthNormalLost, 1000, 5, 0),
            (DamageConversionContext.TargetHealthCurrent, 300, 0.5f, 150), (DamageConversionContext.CasterHealthMax, 300, 0.5f, 500),
        })
        {
            _foe.Health = health;
            Assert.Equal(amount, context.ToDamage(_hero, factor, _foe));
        }
        // The foe still has 300 health, so a living one would yield 700. One that isn't live must
        // yield 0.
        _foe.isLive = false;
        Assert.Equal(0, DamageConversionContext.TargetHealthNormalLost.ToDamage(_hero, 10, _foe));
    }

    [Fact]
    public void Whoever_steps_in_front_bears_what_the_other_is_spared()
    {
        (_foe.element, _foe.Spec["CritChance"], _hero.Spec["Defence"]) = (null, 0, 0);
        (_hero.HealthMax, _hero.Health, _hero.Shield) = (10_000, 10_000, 0);
        // A modification of -0.25 cuts the hit from 1000 to 750. With a burden of 1 the hero bears
        // all of the 250 that were spared and drops to 9750.
        var hook = new HijackDamage { levels = [new() { modification = -0.25f, burden = 1, includeDamage = true }] };
        var hit = Damage.Pool.Get(_foe, _hero, 1000, null, null, 0, false, false, true);
        hit.SetHardResetFactor(1);
        hook.InvokeDamage(_hero, _hero.Skills[0].Skill, 0, hit);
        Assert.Equal((750, 9750), (hit.AmountTotal, _hero.Health));
        Damage.Pool.Release(hit);
    }

    [Fact]
    public void A_shield_grows_up_to_its_bound()
    {
        _foe.HealthMax = 1000;
        // A bound of 0 means none, and as a factor 0.5 stands for half of the 1000 health.
        // Fractions are dropped, a negative amount may take the shield below zero, and a sum
        // beyond the range of int stops at int.MaxValue instead of wrapping round.
        foreach (var (shield, added, most, isFactor, after) in new[]
        {
            (100, 0.9f, 0f, false, 100), (100, 150, 200, false, 200), (100, 150, 0, false, 250), (100, 900, 0.5f, true, 500), (100, -150, 0, false, -50),
            (2_000_000_000, 2e9f, 0, false, int.MaxValue),
        })
        {
            _foe.Shield = shield;
            HealthConversionContextExtensions.AddShield(_foe, added, most, isFactor, HealthConversionContext.HealthMax);
            Assert.Equal(after, _foe.Shield);
        }
    }
}
