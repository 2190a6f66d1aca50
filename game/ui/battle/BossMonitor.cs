using Corvane.EngineTools.CameraHelper;
using Corvane.EngineTools.Components;
using Corvane.EngineTools.GameObjectHelper;

namespace Wendmoor.Fablewick.UI;

/// <summary>Shows a sign over a boss that is about to use a skill, and shakes the picture when a boss strikes or falls.</summary>
public sealed class BossMonitor : AbstractSingleton<BossMonitor>
{
    /// <summary>Distance, in world units, by which the picture shakes when a boss strikes.</summary>
    [Authored(Min = 0)] public float blow = 5;

    /// <summary>Distance, in world units, by which the picture shakes when a boss falls.</summary>
    [Authored(Min = 0)] public float fall = 11;

    /// <summary>Time, in seconds, until the picture is still again after a boss has fallen. After weaker shakes, it takes less.</summary>
    [Authored(Min = 0.01)] public float duration = 0.6f;

    /// <summary>The sign over the boss. None when left out.</summary>
    [Authored] public FloatingText? warning;

    /// <summary>Time, in seconds, between the sign and the skill.</summary>
    [Authored(Min = 0)] public float warningDuration = 1.1f;

    private readonly List<CameraToyConsole> _shaking = [];

    /// <summary>Bosses that have come into sight and are still alive.</summary>
    private readonly List<CharacterGameObject> _bosses = [];

    protected override void OnAwakeRoutine()
    {
        Listen<DamageAppliedEvent>(OnDamageApplied);
        Listen<CharacterDeadEvent>(OnDead);
        Listen<BossComesEvent>(OnBossComes);
        OnUpdateDelegate += CalmDown;
        OnUpdateDelegate += Warn;
    }

    private bool OnBossComes(BossComesEvent e)
    {
        if (!_bosses.Contains(e.Boss)) _bosses.Add(e.Boss);
        return true;
    }

    private void Warn()
    {
        for (int i = _bosses.Count - 1; i >= 0; i--)
        {
            var boss = _bosses[i];
            if (boss is not { Exists: true, isLive: true, genericMode: { IsForDamage: false } battle }) _bosses.RemoveAt(i);
            else if (warning != null && battle.IsPlaying && IsAboutToStrike(boss)) battle.Numbers.Add(boss, warning, "!");
        }
    }

    /// <summary>Returns whether the boss is about to use a skill. True in only one frame before each use.</summary>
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
