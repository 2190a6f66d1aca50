using Corvane.EngineTools.CameraHelper;
using Corvane.EngineTools.Components;
using Corvane.EngineTools.GameObjectHelper;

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

    /// <summary>Those who were announced, and still stand.</summary>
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
