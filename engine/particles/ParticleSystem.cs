using System.Numerics;

namespace Engine;

/// <summary>
/// Gives out particles from the moment it is shown, in game time. Its end is game logic: effects, texts and projectiles
/// live as long as it does, so it runs the same without a picture.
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

    /// <summary>Seconds during which particles are given out; the length of a round when it loops.</summary>
    [Authored(Min = 0)]
    public float Duration { get; set; } = 1;

    /// <summary>Goes on until it is stopped.</summary>
    [Authored]
    public bool Loops { get; set; }

    /// <summary>Seconds before the first particle.</summary>
    [Authored(Min = 0)]
    public float Delay { get; set; }

    /// <summary>Particles a second.</summary>
    [Authored(Min = 0)]
    public float Rate { get; set; }

    /// <summary>Particles at once: seconds and how many, "0: 12, 0.3: 5".</summary>
    [Authored]
    public AnimationKeys Bursts { get; set; } = AnimationKeys.None;

    /// <summary>Births beyond so many living particles are left out.</summary>
    [Authored(Min = 1)]
    public int Most { get; set; } = 200;

    /// <summary>Shortest and longest life in seconds.</summary>
    [Authored]
    public Vector2 Life { get; set; } = new(0.5f, 1);

    /// <summary>Gives out particles. Switching it off lets those that live go on to their end.</summary>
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

    /// <summary>Emits, or has particles left; the systems below count too.</summary>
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

    /// <summary>Begins anew. On a hidden object nothing happens: it will begin by itself when shown.</summary>
    public void Play()
    {
        if (!IsRunning) return;
        // Those that still live keep their age.
        foreach (ref var particle in _particles.AsSpan(0, _count)) (particle.BornAt, particle.DiesAt) = (particle.BornAt - _time, particle.DiesAt - _time);
        (_time, _born) = (0, 0);
        _random = (uint)Chance.Int(1, int.MaxValue);
        _below = null;
        _owesEnd = true;
        _isEmitting = true;
    }

    /// <summary>Ends the giving out. The end is told when the last particle has gone.</summary>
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
        // A very short round that loops would never let this end.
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
