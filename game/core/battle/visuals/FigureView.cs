using Engine.Figures;

namespace Corvane.Halcyte.Components.Characters;

/// <summary>Draws a fighter as an animated figure. The animator of a parent object determines its clip and speed.</summary>
public sealed class FigureView : WorldDrawable
{
    /// <summary>Margin around the figure at rest for strikes and falls, in design pixels.</summary>
    private const float Reach = 110;

    /// <summary>Seconds between the phases of two figures, so that fighters with the same animation don't move in step.</summary>
    private const float SecondsApart = 0.4f;

    /// <summary>
    /// Seconds that a change between standing and walking must last before the figure follows it: between two battles, fighters stop and
    /// walk on almost at once.
    /// </summary>
    private const float SecondsToTurn = 0.07f;

    private const string Flinching = "Hit";

    private Animator? _animator;
    private FigureSheet? _figure;
    private SeenPose _seen = new();
    private string _clip = FigureSheet.Rest, _playing = FigureSheet.Rest;
    private bool _hasNewClip, _hasNewHit;
    private float _seconds;
    private double _changedAt, _drawnAt;

    /// <summary>Figure's sprite, for example "figures/Bram".</summary>
    [Authored]
    public Sprite? Sprite
    {
        get;
        set => (field, _figure) = (value, null);
    }

    /// <summary>Whether the figure is mirrored in addition to its transform; foes are drawn facing left.</summary>
    [Authored] public bool IsFlipped { get; set; }

    /// <summary>Colour over the figure; its alpha determines how much of the figure it covers.</summary>
    [Authored] public Colour Flash { get; set; } = Colour.Clear;

    /// <summary>Name of the clip to play. A clip that doesn't loop finishes before the figure comes to rest.</summary>
    public string Clip
    {
        get => _clip;
        set => (_clip, _hasNewClip, _changedAt) = (value, true, Clock.Seconds);
    }

    /// <summary>Makes the figure flinch once when set to true, unless it plays another movement.</summary>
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

    /// <summary>Starts with a clean pose, so that a fighter from the pool doesn't finish a movement of its previous battle.</summary>
    protected override void OnEnable() => (_playing, _seen) = (_clip, new SeenPose());

    protected override void Draw(Painter painter, bool isMirrored)
    {
        if (Figure is not { } figure) return;
        MoveOn(figure);
        figure.Draw(painter, _seen, _playing, _seconds, Vector2.Zero, 1, isMirrored ^ IsFlipped, Colour, Flash);
    }

    /// <summary>
    /// Advances the animation to the current time. Called only when the figure is drawn, so that hidden battles cost nothing.
    /// </summary>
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
