using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.SpriteHelper;

/// <summary>Shows sprites one after the other, from the first at every showing. A slow frame skips none of them.</summary>
public sealed class SpritePlayer : AbstractGameObject
{
    /// <summary>Where they are shown; the first view here or below when left out.</summary>
    [Authored] public SpriteView? target;

    /// <summary>The frames, in order.</summary>
    [Authored(Required = true)] public Sprite[] sprites = [];

    /// <summary>Frames a second.</summary>
    [Authored(Min = 1)] public int fps = 24;

    /// <summary>Begins anew after the last frame.</summary>
    [Authored] public bool loop;

    /// <summary>Runs forward and back when it loops.</summary>
    [Authored] public bool pingpong;

    private bool _isStarted;
    private int _index;
    private int _direction;
    private float _interval;
    private float _delta;

    /// <summary>A single run has ended.</summary>
    [Authored] public BindableEvent onCompleteEvent { get; } = new();

    protected override void OnCreate() => target ??= Owner.GetBelow<SpriteView>();

    protected override void OnEnable()
    {
        (_isStarted, _index, _direction, _interval, _delta) = (sprites.Length > 0, 0, 1, 1f / fps, 0);
        if (_isStarted) Show(0);
    }

    protected override void OnFrame()
    {
        if (!_isStarted) return;
        _delta += Clock.Delta;
        if (_delta < _interval) return;
        _delta -= _interval;
        Advance();
    }

    private void Advance()
    {
        if (!loop && _index + 1 == sprites.Length)
        {
            _isStarted = false;
            onCompleteEvent.Invoke();
        }
        else if (sprites.Length == 1)
        {
            Show(0);
        }
        else
        {
            bool isAtTurn = _index + _direction < 0 || _index + _direction == sprites.Length;
            if (loop && pingpong && isAtTurn) _direction = -_direction;
            Show((_index + _direction) % sprites.Length);
        }
    }

    private void Show(int index)
    {
        _index = index;
        if (target != null) target.Sprite = sprites[index];
    }
}
