namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>One flight of an effect from a point to a point. Ended early, it never arrives.</summary>
public sealed class ProjectilePlayData : IDisposable
{
    /// <summary>The square of the distance at which it has arrived.</summary>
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

    /// <summary>Units a second, before the factor.</summary>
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
        // Its maker has to know it before it can arrive.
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
