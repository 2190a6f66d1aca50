using Corvane.EngineTools.CameraHelper;
using Corvane.EngineTools.Components;

namespace Wendmoor.Fablewick.UI;

/// <summary>The ground shakes when a boss lands a blow, and once more when he falls.</summary>
public sealed class BossMonitor : AbstractSingleton<BossMonitor>
{
    /// <summary>How far the picture shakes at a blow, in world units.</summary>
    [Authored(Min = 0)] public float blow = 5;

    /// <summary>How far it shakes when he falls.</summary>
    [Authored(Min = 0)] public float fall = 11;

    /// <summary>Seconds until all is still after the strongest of them; weaker ones take less.</summary>
    [Authored(Min = 0.01)] public float duration = 0.6f;

    private readonly List<CameraToyConsole> _shaking = [];

    protected override void OnAwakeRoutine()
    {
        Listen<DamageAppliedEvent>(OnDamageApplied);
        Listen<CharacterDeadEvent>(OnDead);
        OnUpdateDelegate += CalmDown;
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
