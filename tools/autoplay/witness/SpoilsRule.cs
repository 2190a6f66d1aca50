using Corvane.Halcyte.EventTypes;

namespace Autoplay;

/// <summary>Checks that the page that opens after a battle shows exactly what the battle has brought.</summary>
public sealed class SpoilsRule(Witness witness) : Rule(witness)
{
    /// <summary>
    /// Longest time, in real seconds, between a battle's end and its page. If the player has pressed something within the same time before
    /// the end, the next page may belong to that press.
    /// </summary>
    private const double SecondsToOpen = 6;

    /// <summary>Amounts earned in the current frame, by currency.</summary>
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
            // The lanes at home continue without opening a page.
            if (GameSlotFactory.Instance.Instances[e.GameSlotId].IsPersistent || Clock.RealSeconds <= _pressedAt + SecondsToOpen) return;
            (_spoils, _before, _endedAt) = (new(_now), Witness.Open, Clock.RealSeconds);
        });
    }

    /// <summary>A page that opens after a press was asked for by the player, so it isn't checked.</summary>
    public override void Press(SceneObject target) => (_spoils, _pressedAt) = (null, Clock.RealSeconds);

    public override void Look()
    {
        _now.Clear();
        if (_spoils == null || Witness.Top is not { } page) return;
        if (Clock.RealSeconds > _endedAt + SecondsToOpen) _spoils = null;
        // Claimed rewards have a page of their own, which may open late.
        if (_spoils == null || _before.Contains(page) || page.Order == Follower.RevealOrder) return;
        foreach (var (currency, amount) in _spoils)
            if (Amounts.ReadPrice(page.Owner, currency) is { } told && !told.Say(amount)) Tell($"{page.Name} tells of {string.Join(' ', told)} {currency}; the battle brought {amount}");
        _spoils = null;
    }
}
