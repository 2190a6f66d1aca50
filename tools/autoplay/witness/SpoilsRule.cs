using Corvane.Halcyte.EventTypes;

namespace Autoplay;

/// <summary>The page that a battle's end opens says to the last coin what it has brought.</summary>
public sealed class SpoilsRule(Witness witness) : Rule(witness)
{
    /// <summary>From the end to the page; and what was pressed so shortly before it opens pages of its own.</summary>
    private const double SecondsToOpen = 6;

    /// <summary>What came in during this frame, by currency.</summary>
    private readonly Dictionary<string, long> _now = [];

    private Dictionary<string, long>? _spoils;
    private List<AbstractUICanvas> _before = [];
    private double _endedAt, _pressedAt;

    public override void Begin()
    {
        _now.Clear();
        (_spoils, _pressedAt) = (null, double.NegativeInfinity);
        Listen<CurrencyEarnedEvent>(e => _now[e.CurrencyId] = _now.GetValueOrDefault(e.CurrencyId) + e.Change);
        Listen<GameSlotPlayEndedEvent>(e =>
        {
            // The lanes at home go on without a page.
            if (!GameSlotFactory.Instance.Instances[e.GameSlotId].IsPersistent && Clock.RealSeconds > _pressedAt + SecondsToOpen) (_spoils, _before, _endedAt) = (new(_now), Witness.Open, Clock.RealSeconds);
        });
    }

    /// <summary>Whatever opens now was asked for.</summary>
    public override void Press(SceneObject target) => (_spoils, _pressedAt) = (null, Clock.RealSeconds);

    public override void Look()
    {
        _now.Clear();
        if (_spoils == null || Witness.Top is not { } page) return;
        if (Clock.RealSeconds > _endedAt + SecondsToOpen) _spoils = null;
        // What was claimed has a page of its own, which may come late.
        if (_spoils == null || _before.Contains(page) || page.Order == Follower.RevealOrder) return;
        foreach (var (currency, amount) in _spoils)
            if (Amounts.ReadPrice(page.Owner, currency) is { } told && !told.Say(amount)) Tell($"{page.Name} tells of {string.Join(' ', told)} {currency}; the battle brought {amount}");
        _spoils = null;
    }
}
