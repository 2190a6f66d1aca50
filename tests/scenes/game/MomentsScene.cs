/*
 * One lane is forced along from outside: health is overwritten, and hits and skills are invoked
 * directly, so each moment comes when its step wants it. The first step has to bring the fight to
 * the boss, because the later ones strike him. Mode, Hero and Boss are looked up anew at each use,
 * and Hit and Cast stand in for the choices of the fight.
 */
using Corvane.Halcyte.GameModes;

namespace Scenes.Game;

/// <summary>Shows everything that can happen to a fighter, one after the other, in front of a boss.</summary>
public sealed class MomentsScene : GameScene
{
    private readonly GameSlot _lane;

    public MomentsScene()
    {
        Size = new Vector2(1016, 324);
        _lane = Send("Lane0", "WhisperMeadow", 5, "Bram", "Odile", "Seren", "Aldous");
        ShowLanes(_lane);
        AddStep("The boss comes", () =>
        {
            StepUntil(() => Mode.IsPlaying);
            // High enough for the party to outlive the waves before the boss.
            foreach (var fighter in Mode.PlayerCharacters) fighter!.HealthMax = fighter.Health = 10_000;
            while (!Mode.IsLastWave)
            {
                // Leaves foes one hit from death; Math.Min keeps one who is already at 0 from
                // coming back to life.
                foreach (var foe in Mode.Wave) foe.Health = Math.Min(foe.Health, 1);
                Step(0.1);
            }
            Boss.HealthMax = Boss.Health = 100_000;
            StepUntil(() => Mode.ModeAI!.CurrentState is MarchingBattleState);
        }, 1.5);
        // The bonus of 1 pushes the hit to critical, while the deadly hits below use -1 to keep it
        // away.
        AddStep("Critical", () => Hit(Hero, Boss, 2184, 1), 0.12);
        AddStep("Marks", () =>
        {
            foreach (string skill in new[] { "Wildfire", "Undertow" }) Cast(skill, Boss, Hero);
            Cast("StagOfEmbers", Hero, Boss);
            SkillFactory.Instance.Definitions["OldCrown"].OnBattleStarted(Hero, 0);
        }, 0.8);
        // 1,000,000 is far above the 10,000 health set before, so the hero falls at once.
        AddStep("A hero falls", () => Hit(Boss, Mode.PlayerCharacters[1]!, 1_000_000, -1), 0.4);
        AddStep("The boss falls", () => Hit(Hero, Boss, 10_000_000, -1), 0.35);
        AddStep("Victory", () => { }, 0.6);
        AddStep("The page turns", () => { }, 0.75);
    }

    private GameMode Mode => _lane.Manager!;

    private CharacterGameObject Hero => Mode.PlayerCharacters[0]!;

    /// <summary>
    /// Taken from the last wave, so he can be found before that wave begins; throws if it has no
    /// boss.
    /// </summary>
    private CharacterGameObject Boss => Mode.Waves[^1].First(static f => f.isBoss);

    private static void Cast(string id, CharacterGameObject caster, CharacterGameObject target)
    {
        var skill = SkillFactory.Instance.Definitions[id];
        foreach (var flow in skill.activeFlows) flow.Invoke(caster, skill, 0, target);
    }

    /// <summary>
    /// The damage is prepared by the caster's creator before the applier deals it. It belongs to
    /// the pool again after Release, so nothing may keep it.
    /// </summary>
    private static void Hit(CharacterGameObject caster, CharacterGameObject target, int amount, float critChance)
    {
        var damage = Damage.Pool.Get(caster, target, amount, null, null, 0, false, false, true);
        damage.SetCritChanceBonus(critChance);
        caster.DamageCreator!.Invoke(damage);
        caster.DamageApplier!.Invoke(damage);
        Damage.Pool.Release(damage);
    }
}
