using Corvane.EngineTools.CameraHelper;
using Corvane.EngineTools.Components;
using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.GameModes;

namespace Wendmoor.Fablewick.UI;

/// <summary>A sign over a boss tells that he is about to use his skill; the ground shakes when he lands a blow, and once more when he falls.</summary>
public sealed class BossMonitor : AbstractSingleton<BossMonitor>
{
    /// <summary>How far the picture shakes at a blow, in world units.</summary>
    [Authored(Min = 0)] public float blow = 5;

    /// <summary>How far it shakes when he falls.</summary>
    [Authored(Min = 0)] public float fall = 11;

    /// <summary>Seconds until all is still after the strongest of them; weaker ones take less.</summary>
    [Authored(Min = 0.01)] public float duration = 0.6f;

    /// <summary>The sign over him; none when left out.</summary>
    [Authored] public FloatingText? warning;

    /// <summary>Seconds between the sign and his skill.</summary>
    [Authored(Min = 0)] public float warningDuration = 1.1f;

    private readonly List<CameraToyConsole> _shaking = [];

    protected override void OnAwakeRoutine()
    {
        Listen<DamageAppliedEvent>(OnDamageApplied);
        Listen<CharacterDeadEvent>(OnDead);
        OnUpdateDelegate += CalmDown;
        OnUpdateDelegate += Warn;
    }

    private void Warn()
    {
        if (warning == null) return;
        foreach (var (_, fighter) in CharacterGameObject.Instances)
            if (fighter is { isBoss: true, isLive: true, useSkills: true, genericMode: { IsPlaying: true, IsForDamage: false } and not MarchingMode { IsRoutine: true } } && IsAboutToStrike(fighter)) fighter.genericMode.Numbers.Add(fighter, warning, "!");
    }

    /// <summary>True in one frame before each use.</summary>
    private bool IsAboutToStrike(CharacterGameObject boss)
    {
        float step = Clock.Delta * boss.SpeedFactor;
        foreach (var skill in boss.Skills)
            if (!skill.IsPassive && skill.Skill.cooltime - skill.Cooldown is var left && left <= warningDuration && left + step > warningDuration) return true;
        return false;
    }

    private void CalmDown()
    {
        for (int i = _shaking.Count - 1; i >= 0; i--)
        {
            var camera = _shaking[i];
            if (camera.Exists)
            {
                camera.ShakeScale = Math.Max(0, camera.ShakeScale - fall / duration * Clock.Delta);
                if (camera.ShakeScale > 0) continue;
            }
            _shaking.RemoveAt(i);
        }
    }

    private bool OnDamageApplied(DamageAppliedEvent e) => e.Damage is { IsHeal: false, IsDot: false, IsReactive: false, Caster.isBoss: true } && Shake(e.Damage.Caster, blow);

    private bool OnDead(CharacterDeadEvent e) => e.Damage.Target.isBoss && Shake(e.Damage.Target, fall);

    private bool Shake(CharacterGameObject boss, float scale)
    {
        if (boss.genericMode?.Slot.Camera?.animator is not { shakePivot: not null } camera) return false;
        if (camera.ShakeScale <= 0) _shaking.Add(camera);
        camera.ShakeScale = Math.Max(camera.ShakeScale, scale);
        return true;
    }
}
