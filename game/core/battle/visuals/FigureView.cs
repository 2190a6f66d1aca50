using Engine.Figures;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>A fighter that moves with all its limbs. The animator above it says what it does, and how fast.</summary>
public sealed class FigureView : WorldDrawable
{
    /// <summary>Room for blows and falls beside the figure at rest, in design pixels.</summary>
    private const float Reach = 110;

    /// <summary>So that fighters who do the same don't do it in step.</summary>
    private const float SecondsApart = 0.4f;

    /// <summary>Where one fight follows another, fighters are told to stand and to walk on in the same breath: they do neither before it has lasted so long.</summary>
    private const float SecondsToTurn = 0.07f;

    private const string Flinching = "Hit";

    private Animator? _animator;
    private FigureSheet? _figure;
    private SeenPose _seen = new();
    private string _clip = FigureSheet.Rest, _playing = FigureSheet.Rest;
    private bool _hasNewClip, _hasNewHit;
    private float _seconds;
    private double _changedAt, _drawnAt;

    /// <summary>Who it is: "figures/Bram".</summary>
    [Authored]
    public Sprite? Sprite
    {
        get;
        set => (field, _figure) = (value, null);
    }

    /// <summary>Swaps left and right, on top of what the transform does: foes are drawn to the left.</summary>
    [Authored] public bool IsFlipped { get; set; }

    /// <summary>Covers the figure as far as its alpha goes.</summary>
    [Authored] public Colour Flash { get; set; } = Colour.Clear;

    /// <summary>What it does: a clip of its rig. One that comes to rest first finishes the movement that it is in.</summary>
    public string Clip
    {
        get => _clip;
        set => (_clip, _hasNewClip, _changedAt) = (value, true, Clock.Seconds);
    }

    /// <summary>Flinches once when set, unless it is busy.</summary>
    public bool IsHit
    {
        get;
        set => (field, _hasNewHit) = (value, value);
    }

    protected override Rect Area
    {
        get
        {
            if (Figure is not { } figure) return default;
            var (rest, scale) = (figure.RestArea, figure.Scale);
            float side = Math.Max(-rest.Left, rest.Right) * scale + Reach;
            return new Rect(-side, rest.Top * scale - Reach, 2 * side, rest.Height * scale + 2 * Reach);
        }
    }

    private FigureSheet? Figure => _figure ??= Sprite == null ? null : FigureSheet.Find(Sprite);

    protected override void OnCreate() => _animator = Owner.GetAbove<Animator>();

    /// <summary>Who comes back from a pool doesn't finish what it did in another battle.</summary>
    protected override void OnEnable() => (_playing, _seen) = (_clip, new SeenPose());

    protected override void Draw(Painter painter, bool isMirrored)
    {
        if (Figure is not { } figure) return;
        MoveOn(figure);
        figure.Draw(painter, _seen, _playing, _seconds, Vector2.Zero, 1, isMirrored ^ IsFlipped, Colour, Flash);
    }

    /// <summary>Works on what has changed since the last picture, so that battles that nobody sees cost nothing.</summary>
    private void MoveOn(FigureSheet figure)
    {
        _seconds += SecondsSince(_drawnAt);
        _drawnAt = Clock.Seconds;
        var playing = figure.ClipOf(_playing);
        bool isBusy = !playing.Loops && _seconds < playing.Length;
        if (_hasNewClip && playing.Loops && figure.ClipOf(_clip).Loops)
        {
            if (SecondsSince(_changedAt) < SecondsToTurn) return;
            if (_clip == _playing) _hasNewClip = false;
        }
        if (_hasNewClip ? _clip != FigureSheet.Rest || !isBusy : !isBusy && _playing != _clip)
        {
            (_playing, _hasNewClip) = (_clip, false);
            _seconds = SecondsSince(_changedAt) + (figure.ClipOf(_clip).Loops ? Owner.Number % 16 * SecondsApart : 0);
        }
        else if (_hasNewHit && _playing == FigureSheet.Rest)
        {
            (_playing, _seconds) = (Flinching, 0);
        }
        _hasNewHit = false;
    }

    private float SecondsSince(double moment) => (float)(Clock.Seconds - moment) * (_animator?.Speed ?? 1);
}
