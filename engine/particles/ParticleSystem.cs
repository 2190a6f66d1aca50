using System.Numerics;

namespace Engine;

/// <summary>
/// Emits particles in game time, from the moment when it is shown. Effects, texts and projectiles last until their particle system ends, so
/// it runs the same when nothing is drawn.
/// </summary>
public sealed partial class ParticleSystem : Component, IWorldDrawable
{
    private Particle[] _particles = [];
    private int _count;
    private double _time;
    private int _born;
    private uint _random = 1;
    private bool _isEmitting, _owesEnd;
    private List<ParticleSystem>? _below;

    /// <summary>Time, in seconds, during which particles are emitted; the length of each loop if the system loops.</summary>
    [Authored(Min = 0)]
    public float Duration { get; set; } = 1;

    /// <summary>Whether the system emits particles until it is stopped.</summary>
    [Authored]
    public bool Loops { get; set; }

    /// <summary>Time before the first particle, in seconds.</summary>
    [Authored(Min = 0)]
    public float Delay { get; set; }

    /// <summary>Number of particles emitted per second.</summary>
    [Authored(Min = 0)]
    public float Rate { get; set; }

    /// <summary>Particles that are emitted at once: times in seconds with the number of particles, "0: 12, 0.3: 5".</summary>
    [Authored]
    public AnimationKeys Bursts { get; set; } = AnimationKeys.None;

    /// <summary>Greatest number of particles at the same time. While it is reached, no further ones are emitted.</summary>
    [Authored(Min = 1)]
    public int Most { get; set; } = 200;

    /// <summary>Shortest and longest life of a particle, in seconds.</summary>
    [Authored]
    public Vector2 Life { get; set; } = new(0.5f, 1);

    /// <summary>Whether the system emits particles. When it is switched off, the existing ones live to their end.</summary>
    public bool IsEmitting
    {
        get => _isEmitting;
        set
        {
            if (value == _isEmitting) return;
            if (value) Play();
            else Stop();
        }
    }

    /// <summary>Whether the system, or one below it, emits particles or has any left.</summary>
    public bool IsAlive
    {
        get
        {
            if (_isEmitting || _count > 0) return true;
            foreach (var system in _below ??= Owner.AllBelow<ParticleSystem>())
                if (system.IsRunning && (system._isEmitting || system._count > 0)) return true;
            return false;
        }
    }

    public int Count => _count;

    /// <summary>Starts from the beginning. Does nothing on a hidden object, because the system starts by itself when it is shown.</summary>
    public void Play()
    {
        if (!IsRunning) return;
        // Particles that still exist keep their age.
        foreach (ref var particle in _particles.AsSpan(0, _count)) (particle.BornAt, particle.DiesAt) = (particle.BornAt - _time, particle.DiesAt - _time);
        (_time, _born) = (0, 0);
        _random = (uint)Chance.Int(1, int.MaxValue);
        _below = null;
        _owesEnd = true;
        _isEmitting = true;
    }

    /// <summary>Stops emitting particles. Listeners are told when the last particle is gone.</summary>
    public void Stop() => _isEmitting = false;

    protected override void OnEnable() => Play();

    protected override void OnAnimate()
    {
        float delta = Clock.Delta;
        if (delta <= 0 || !_owesEnd) return;
        double before = _time;
        _time += delta;
        for (int i = _count - 1; i >= 0; i--)
            if (_time >= _particles[i].DiesAt) _particles[i] = _particles[--_count];
        if (IsEmitting) Emit(before - Delay, _time - Delay);
        if (!IsAlive) TellEnd();
    }

    protected override void OnDisable()
    {
        _count = 0;
        _owesEnd = false;
        _isEmitting = false;
    }

    private void Emit(double from, double to)
    {
        double end = Loops ? double.PositiveInfinity : Duration;
        // Loops have a minimum length, because the calculation below would never end with a length of 0.
        double round = Math.Max(Duration, 0.01);
        foreach (var burst in Bursts.List)
        {
            double at = burst.At;
            if (Loops && at < from) at += Math.Ceiling((from - at) / round) * round;
            for (; at >= from && at < to; at += Loops ? round : double.PositiveInfinity)
                for (int i = 0; i < burst.Value.X; i++) Add(at + Delay);
        }
        for (; Rate > 0 && _born / (double)Rate is var at && at < Math.Min(to, end); _born++) Add(at + Delay);
        if (to >= end) _isEmitting = false;
    }

    private void TellEnd()
    {
        _owesEnd = false;
        for (int i = 0; i < Owner.Components.Count; i++)
        {
            if (Owner.Components[i] is not IParticleListener listener) continue;
            try
            {
                listener.OnParticlesStopped(this);
            }
            catch (Exception e)
            {
                Log.Exception(e, listener.ToString() ?? "");
            }
        }
    }
}
