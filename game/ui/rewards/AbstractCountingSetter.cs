namespace Stellan.Beta;

/// <summary>Base of labels that count up to a number's new value. A lower value is shown at once.</summary>
public abstract class AbstractCountingSetter : AbstractSetter
{
    private const float SecondsToCount = 0.6f, SecondsBetween = 0.08f;

    /// <summary>
    /// Time, in real seconds, before the label begins to count, because the gain itself may be shown first, a few frames later.
    /// </summary>
    protected const float SecondsBefore = 0.15f;

    /// <summary>Shows the number. When left out, the label on the same object.</summary>
    [Authored] public Label? reference;

    private int _shown = -1, _seen = -1, _from, _to;
    private float _seconds, _nextText;
    private long _frame = -1;

    /// <summary>Whether the shown number has reached its value.</summary>
    protected bool IsDone => _shown == _to;

    /// <summary>The number that is shown.</summary>
    protected int Shown => _shown;

    /// <summary>Whether the label has to wait before it counts.</summary>
    protected virtual bool IsHeld => false;

    protected abstract string Write(int number);

    /// <summary>Called when the value is higher than the shown number.</summary>
    protected virtual void OnRise(int from, int to) { }

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (to is not int number) return;
        // A value that returns within the same frame hasn't changed: a party that is filled again, for example, is empty in between.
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

    /// <summary>Shows the final number, because the player can't see the label count any more.</summary>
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
