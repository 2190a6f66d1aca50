namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>The flight of an effect from one point to another. A flight that is ended early doesn't arrive.</summary>
public sealed class ProjectilePlayData : IDisposable
{
    /// <summary>Square of the distance at which the effect has arrived.</summary>
    private const float Arrival = 0.1f;

    private Func<float>? _speedFactor;
    private Action<ProjectilePlayData>? _onComplete;
    private Action<ProjectilePlayData>? _onDispose;

    public ProjectilePlayData(ParticleGameObject template, Vector3 start, Vector3 end, bool flipHorizontal, Vector3 scaleMax, float speed,
        Func<float> speedFactorProvider, Action<ProjectilePlayData>? onCompleteAction, Action<ProjectilePlayData>? onDisposeAction)
    {
        (Start, End, Speed, _speedFactor, _onComplete, _onDispose) = (start, end, speed, speedFactorProvider, onCompleteAction, onDisposeAction);
        Instance = ParticleGameObjectBank.Instance.Get(template, start, flipHorizontal, scaleMax);
        Instance.ProjectilePlayData = this;
        IsInstantiated = true;
        if (Instance.isDirectionAware)
            Instance.Pivot.WorldRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(end.Y - start.Y, end.X - start.X));
    }

    public Vector3 Start { get; }
    public Vector3 End { get; }

    /// <summary>Speed in world units a second, before the speed factor.</summary>
    public float Speed { get; }

    public bool IsInstantiated { get; private set; }
    public ParticleGameObject? Instance { get; private set; }
    public bool IsComplete { get; private set; }

    public void Dispose()
    {
        if (!IsInstantiated) return;
        var effect = Instance!;
        var onDispose = _onDispose;
        (Instance, IsInstantiated) = (null, false);
        (_speedFactor, _onComplete, _onDispose) = (null, null, null);
        onDispose?.Invoke(this);
        effect.ProjectilePlayData = null;
        effect.Release();
    }

    internal IEnumerator<Wait?> Fly(ParticleGameObject effect)
    {
        // The creator has to know the flight before it can arrive.
        while (!IsInstantiated) yield return null;
        while (Vector3.DistanceSquared(effect.Pivot.WorldPosition, End) > Arrival)
        {
            var way = End - effect.Pivot.WorldPosition;
            float step = Clock.Delta * Speed * _speedFactor!();
            effect.Pivot.WorldPosition = way.Length() <= step ? End : effect.Pivot.WorldPosition + Vector3.Normalize(way) * step;
            yield return null;
        }
        IsComplete = true;
        _onComplete?.Invoke(this);
        Dispose();
    }
}
