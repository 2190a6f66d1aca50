using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The movement and look of the particles. A particle's position follows from its age alone, so it is calculated only for drawing.
/// </summary>
public sealed partial class ParticleSystem
{
    private const float Degrees = MathF.PI / 180;

    private ParticleCurve? _sizes, _alphas;
    private Colour _colour = Colour.White;
    private Colour[]? _colours;
    private Sprite[]? _spriteList;

    /// <summary>Layer of the particles: higher ones cover lower ones, whatever their order.</summary>
    [Authored]
    public int Layer { get; set; }

    /// <summary>Order within the layer: higher values cover lower ones.</summary>
    [Authored]
    public int Order { get; set; }

    /// <summary>Colour by which the sprites' own colours are multiplied; its alpha is the opacity.</summary>
    [Authored]
    public Colour Colour
    {
        get => _colour;
        set
        {
            if (value.WithAlpha(1) != _colour.WithAlpha(1)) _sizes = null;
            _colour = value;
        }
    }

    /// <summary>Sprites of the particles, of which each gets one at random; a soft dot if there are none.</summary>
    [Authored]
    public List<Sprite> Sprites { get; set; } = [];

    /// <summary>Half the width and height of the area around the object in which particles appear, in units.</summary>
    [Authored]
    public Vector2 Area { get; set; }

    /// <summary>Direction in which the particles start, in degrees: 0 is to the right, 90 up.</summary>
    [Authored]
    public float Direction { get; set; } = 90;

    /// <summary>Angle around the direction over which the particles spread, in degrees; 360 is all directions.</summary>
    [Authored(Min = 0, Max = 360)]
    public float Spread { get; set; } = 360;

    /// <summary>Lowest and highest speed at the start, in units per second.</summary>
    [Authored]
    public Vector2 Velocity { get; set; } = new(100, 200);

    /// <summary>Acceleration in units per second squared, to the right and up: "0 -600" falls like a stone.</summary>
    [Authored]
    public Vector2 Gravity { get; set; }

    /// <summary>How quickly the particles lose their initial speed: at 1, a third of it is left after a second.</summary>
    [Authored(Min = 0)]
    public float Drag { get; set; }

    /// <summary>Smallest and largest width of a particle, in units.</summary>
    [Authored]
    public Vector2 Size { get; set; } = new(16, 24);

    /// <summary>Factor for the size over a particle's life, from 0 to 1: "0: 0.2, 0.3: 1, 1: 0".</summary>
    [Authored]
    public AnimationKeys SizeOverLife { get; set; } = "1";

    /// <summary>Opacity over a particle's life, from 0 to 1: "0: 1, 0.7: 1, 1: 0".</summary>
    [Authored]
    public AnimationKeys AlphaOverLife { get; set; } = "0: 1, 0.6: 1, 1: 0";

    /// <summary>
    /// Colour over a particle's life: "0: #FFF2B0, 1: #E2665C". It changes in a few steps, each of which is drawn once and then copied.
    /// </summary>
    [Authored]
    public AnimationKeys ColourOverLife { get; set; } = AnimationKeys.None;

    /// <summary>Lowest and highest rotation speed, in degrees per second. Particles that don't rotate are drawn much faster.</summary>
    [Authored]
    public Vector2 Turning { get; set; }

    /// <summary>Whether particles stay behind when the object moves. Has no effect in the interface.</summary>
    [Authored]
    public bool IsWorldSpace { get; set; }

    private bool IsInInterface => Transform is RectShape;

    private bool StaysBehind => IsWorldSpace && !IsInInterface;

    public Vector3 Place => Transform.WorldPosition;

    public Rect Bounds
    {
        get
        {
            // Cameras ignore a system in the interface, because a ParticlePicture draws it there.
            if (_count == 0 || IsInInterface) return default;
            var frame = ParticleFrame.Of(Transform);
            var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            float most = 0;
            for (int i = 0; i < _count; i++)
            {
                var at = PlaceOf(_particles[i], frame);
                (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
                most = Math.Max(most, _particles[i].Size);
            }
            // A sprite may be higher than wide.
            var room = new Vector2(most * 2 * Math.Max(1, frame.Scale));
            return Rect.Between(low - room, high + room);
        }
    }

    public void Draw(Painter painter) => Draw(painter, ParticleFrame.Of(Transform), 1);

    internal void Draw(Painter painter, in ParticleFrame frame, float opacity)
    {
        opacity *= Colour.A;
        if (_count == 0 || opacity <= 0) return;
        Prepare();
        bool isMirrored = frame.Right.X * frame.Up.Y < frame.Right.Y * frame.Up.X;
        var ahead = isMirrored ? -frame.Right : frame.Right;
        float tilt = Math.Abs(ahead.Y) < 1e-4f && ahead.X > 0 ? 0 : -MathF.Atan2(ahead.Y, ahead.X);
        for (int i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            float part = (float)((_time - particle.BornAt) / (particle.DiesAt - particle.BornAt));
            float alpha = opacity * _alphas!.At(part), size = particle.Size * _sizes!.At(part) * (StaysBehind ? 1 : frame.Scale);
            if (alpha <= 0 || size < 0.5f) continue;
            var sprite = _spriteList![particle.Sprite % _spriteList.Length];
            var at = PlaceOf(particle, frame);
            var colour = _colours![Math.Min((int)(part * _colours.Length), _colours.Length - 1)];
            float height = size * sprite.Size.Y / sprite.Size.X;
            float turn = tilt - particle.Turning * Degrees * (float)(_time - particle.BornAt);
            if (turn == 0)
            {
                painter.DrawSprite(sprite, Rect.Around(new Vector2(at.X, -at.Y), size, height), colour.WithAlpha(alpha), isMirrored);
                continue;
            }
            painter.Push(Matrix3x2.CreateRotation(turn) * Matrix3x2.CreateTranslation(at.X, -at.Y));
            painter.DrawFlying(sprite, Rect.Around(Vector2.Zero, size, height), colour.WithAlpha(alpha), isMirrored);
            painter.Pop();
        }
    }

    private void Add(double bornAt)
    {
        double diesAt = bornAt + Math.Max(0.01f, Pick(Life));
        if (_count >= Most || diesAt <= _time) return;
        if (_count == _particles.Length) Array.Resize(ref _particles, Math.Min(Most, Math.Max(8, _count * 2)));
        float angle = (Direction + (Next() - 0.5f) * Spread) * Degrees, speed = Pick(Velocity);
        var start = new Vector2((Next() * 2 - 1) * Area.X, (Next() * 2 - 1) * Area.Y);
        var velocity = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * speed;
        float size = Pick(Size);
        if (StaysBehind)
        {
            var frame = ParticleFrame.Of(Transform);
            (start, velocity, size) = (frame.ToWorld(start), frame.Turn(velocity), size * frame.Scale);
        }
        _particles[_count++] = new Particle
        {
            BornAt = bornAt,
            DiesAt = diesAt,
            Start = start,
            Velocity = velocity,
            Size = size,
            Turning = Pick(Turning),
            Sprite = (int)(Next() * 1000),
        };
    }

    private Vector2 PlaceOf(in Particle particle, in ParticleFrame frame)
    {
        float age = (float)(_time - particle.BornAt);
        float way = Drag <= 0 ? age : (1 - MathF.Exp(-Drag * age)) / Drag;
        var at = particle.Start + particle.Velocity * way + Gravity * (age * age / 2);
        return StaysBehind ? at : frame.ToWorld(at);
    }

    private void Prepare()
    {
        if (_sizes != null) return;
        _sizes = new ParticleCurve(SizeOverLife, steps: 8);
        _alphas = new ParticleCurve(AlphaOverLife, steps: 64);
        _colours = ParticleCurve.Colours(ColourOverLife, Colour.WithAlpha(1), steps: 6);
        _spriteList = Sprites.Count == 0 ? [Dot()] : [.. Sprites];
    }

    private static Sprite Dot() => Sprite.Make("particles/dot", new Vector2(32, 32), new Vector2(16, 16), static canvas =>
    {
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateRadialGradient(new SKPoint(16, 16), 16, [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        canvas.DrawCircle(16, 16, 16, paint);
    });

    private float Pick(Vector2 range) => range.X + (range.Y - range.X) * Next();

    private float Next()
    {
        // The system has its own random numbers, so that the look of an effect doesn't change the game's next ones.
        _random ^= _random << 13;
        _random ^= _random >> 17;
        _random ^= _random << 5;
        return (_random >> 8) / (float)(1 << 24);
    }

    private struct Particle
    {
        public double BornAt, DiesAt;
        public Vector2 Start, Velocity;
        public float Size, Turning;
        public int Sprite;
    }
}
