namespace Stellan.Beta;

/// <summary>Shows an amount that counts up to what has come in. What is spent goes at once.</summary>
public sealed class CountingAmountSetter : AbstractSetter
{
    private const float SecondsToCount = 0.6f, SecondsBetween = 0.08f;

    /// <summary>What came in may be shown first, a few frames later.</summary>
    private const float SecondsBefore = 0.15f;

    /// <summary>The label on the same object when left out.</summary>
    [Authored] public Label? reference;

    private int _shown = -1, _from, _to;
    private float _seconds, _nextText;

    protected override void OnReset() => reference ??= Get<Label>();

    protected override void OnValueChanged(object? from, object? to)
    {
        if (to is not int amount) return;
        (_from, _to, _seconds, _nextText) = (_shown, amount, _shown == _to ? -SecondsBefore : Math.Min(_seconds, 0), 0);
        if (_shown < 0 || amount <= _shown || !Owner.IsActive) Show(amount);
    }

    protected override void OnFrame()
    {
        // What the player still looks at, or what is on its way, is not in the purse yet.
        if (_shown == _to || Floor.IsTakenBy(Turn.Reward)) return;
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

    private void Show(int amount)
    {
        if (amount == _shown) return;
        _shown = amount;
        reference!.Text = CurrencyFactory.Instance.ToAbbreviatedString(amount);
    }
}
