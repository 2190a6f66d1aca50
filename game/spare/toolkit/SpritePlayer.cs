using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.SpriteHelper;

/// <summary>
/// Shows sprites one after the other, beginning with the first one each time the object is shown. If a frame takes long, no sprite is
/// skipped.
/// </summary>
public sealed class SpritePlayer : AbstractGameObject
{
    /// <summary>Shows the sprites. If it is left out, the first view of this object or below it is used.</summary>
    [Authored] public SpriteView? target;

    /// <summary>The sprites, in their order.</summary>
    [Authored(Required = true)] public Sprite[] sprites = [];

    /// <summary>Number of sprites per second.</summary>
    [Authored(Min = 1)] public int fps = 24;

    /// <summary>Whether to start again after the last sprite.</summary>
    [Authored] public bool loop;

    /// <summary>Whether a loop plays forwards and backwards in turn.</summary>
    [Authored] public bool pingpong;

    private bool _isStarted;
    private int _index;
    private int _direction;
    private float _interval;
    private float _delta;

    /// <summary>Raised after the last sprite, unless the sprites are repeated.</summary>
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
            // Both settings can change while the sprites run backwards.
            if (!loop || !pingpong) _direction = 1;
            else if (isAtTurn) _direction = -_direction;
            Show((_index + _direction) % sprites.Length);
        }
    }

    private void Show(int index)
    {
        _index = index;
        if (target != null) target.Sprite = sprites[index];
    }
}
