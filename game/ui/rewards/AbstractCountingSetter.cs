namespace Stellan.Beta;

/// <summary>Shows a number that counts up to what it has become. What is lost goes at once.</summary>
public abstract class AbstractCountingSetter : AbstractSetter
{
    private const float SecondsToCount = 0.6f, SecondsBetween = 0.08f;

    /// <summary>What came in may be shown first, a few frames later.</summary>
    protected const float SecondsBefore = 0.15f;

    /// <summary>The label on the same object when left out.</summary>
    [Authored] public Label? reference;

    private int _shown = -1, _seen = -1, _from, _to;
    private float _seconds, _nextText;
    private long _frame = -1;

    /// <summary>What the player sees has reached its value.</summary>
    protected bool IsDone => _shown == _to;

    /// <summary>The number that the player sees.</summary>
    protected int Shown => _shown;

    /// <summary>It waits with counting.</summary>
    protected virtual bool IsHeld => false;

    protected abstract string Write(int number);

    /// <summary>It is more than what is shown.</summary>
    protected virtual void OnRise(int from, int to) { }

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (to is not int number) return;
        // What goes and comes back within a frame was never away: a party that is filled anew is empty in between.
        if (_frame != Clock.Frame) (_frame, _seen) = (Clock.Frame, _shown);
        (_from, _to, _seconds, _nextText) = (_seen, number, _shown == _to ? -SecondsBefore : Math.Min(_seconds, 0), 0);
        bool isMore = _seen >= 0 && number > _seen;
        if (isMore)
        {
            Show(_seen);
            OnRise(_seen, number);
        }
        if (!isMore || !Owner.IsActive) Show(number);
    }

    protected override void OnFrame()
    {
        if (IsDone || IsHeld) return;
        _seconds += Clock.RealDelta;
        if (_seconds < _nextText && _seconds < SecondsToCount) return;
        _nextText = _seconds + SecondsBetween;
        Show(_seconds >= SecondsToCount ? _to : _from + (int)((_to - (double)_from) * _seconds / SecondsToCount));
    }

    /// <summary>Nobody saw it count.</summary>
    protected override void OnDisable()
    {
        if (_shown >= 0) Show(_to);
    }

    private void Show(int number)
    {
        if (number == _shown) return;
        _shown = number;
        reference!.Text = Write(number);
    }
}
