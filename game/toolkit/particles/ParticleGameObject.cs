using Corvane.EngineTools.SceneObjectBankSystem;
using Corvane.EngineTools.VisualDirectionSystem;

namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>A pooled particle effect. It returns to its pool by itself when its particles are gone or its flight has ended.</summary>
public sealed class ParticleGameObject : AbstractGameObjectController<ParticleGameObject>, IParticleGameObject, IParticleListener
{
    /// <summary>Whether the effect is turned in the direction of its flight.</summary>
    [Authored] public bool isDirectionAware;

    private ProjectilePlayData? _projectile;

    public SceneObject gameObject => Go;

    public bool IsProjectile => _projectile != null;

    /// <summary>Flight that moves the effect. Null ends the flight at the current position.</summary>
    public ProjectilePlayData? ProjectilePlayData
    {
        get => _projectile;
        set
        {
            _projectile = value;
            if (value != null) StartRoutine(value.Fly(this));
            else StopRoutines();
        }
    }

    public IParticleGameObject Spawn(Vector3 position, Quaternion rotation, Vector3 scale, float scaleFactor) =>
        ParticleGameObjectBank.Instance.Get(this, position, rotation, scale * scaleFactor);

    public IParticleGameObject Spawn(Vector3 position, bool flipHorizontal, Vector3 scale, float scaleFactor) =>
        ParticleGameObjectBank.Instance.Get(this, position, flipHorizontal, scale * scaleFactor);

    public override void Release()
    {
        if (_projectile is { } flight) flight.Dispose();
        else base.Release();
    }

    public void OnParticlesStopped(ParticleSystem system) => Release();

    protected override ISceneObjectPool<ParticleGameObject> GetSceneObjectPool() => ParticleGameObjectBank.Instance;
}

public sealed class ParticleGameObjectBank : AbstractSceneObjectBank<ParticleGameObjectBank, ParticleGameObject>
{
    /// <summary>How much the effect follows a requested scale: 0 for not at all, 1 for fully.</summary>
    [Authored] public float scaleAdjustment = 0.5f;

    public ParticleGameObject Get(ParticleGameObject template, Vector3 position) => Get(template, position, Quaternion.Identity, Vector3.One);

    public ParticleGameObject Get(ParticleGameObject template, Vector3 position, bool flipHorizontal, Vector3 scaleMax) =>
        Get(template, position, flipHorizontal ? Transform.HalfTurn : Quaternion.Identity, Vector3.Lerp(Vector3.One, scaleMax, Math.Clamp(scaleAdjustment, 0, 1)));
}
