using Corvane.EngineTools.LocalizationSystem;
using Corvane.Halcyte.EventTypes;
using Wendmoor.Fablewick.Guides;

namespace Autoplay;

/// <summary>
/// Checks that a press costs what the button says, and only once, that a grey button costs nothing, and that the game says exactly what the
/// player has received.
/// </summary>
public sealed class PurseRule(Witness witness) : Rule(witness)
{
    /// <summary>Longest time, in real seconds, between a press and its effects. Later changes have another reason.</summary>
    private const double SecondsToAnswer = 4;

    /// <summary>Longest duration, in real seconds, of a single click. A button that is held longer buys again and again.</summary>
    private const double SecondsOfClick = 0.3;

    private const double SecondsBetweenReadings = 0.1;

    /// <summary>
    /// Shortest time, in real seconds, in which a player can read what a press has brought. If the next press follows sooner, nothing is
    /// reported.
    /// </summary>
    private const double SecondsToRead = 1;

    /// <summary>Currency that isn't checked, because it turns into levels by itself.</summary>
    private const string Experience = "AccountExp";

    /// <summary>Text of a button that spends as much as there is, and of a question that names only the highest price.</summary>
    private const string OpenButton = "Artifacts.All", OpenQuestion = "Upgrade.AllElementsMessage";

    /// <summary>Changes of the current frame, by currency.</summary>
    private readonly Dictionary<string, List<long>> _now = [];

    private bool _isByItself;
    private Deal? _deal;

    /// <summary>What a press has cost and brought so far.</summary>
    /// <param name="Button">Path of the button that was pressed.</param>
    /// <param name="At">Time of the press, in real seconds.</param>
    /// <param name="Prices">Returns the numbers that stood on the button beside a currency's picture.</param>
    /// <param name="Numbers">All numbers that could be read at the time of the press.</param>
    /// <param name="IsOpen">Whether no exact price was shown, because everything may be spent or a bar shows how much is missing.</param>
    /// <param name="IsGrey">Whether the button looked disabled.</param>
    private sealed record Deal(string Button, double At, Func<string, HashSet<string>?> Prices, HashSet<string> Numbers, bool IsOpen, bool IsGrey)
    {
        public HashSet<string> Paid { get; } = [];

        /// <summary>Amounts received, by currency, that the screen hasn't mentioned yet.</summary>
        public Dictionary<string, List<long>> Untold { get; } = [];

        /// <summary>Highest price of healing the party. It costs less if heroes have recovered meanwhile.</summary>
        public long MostForHealth { get; init; }

        public double ReadAt { get; set; }

        /// <summary>
        /// Whether a page has shown the received amounts one by one. They aren't reported, because the player may skip that page without
        /// reading it.
        /// </summary>
        public bool IsRevealed { get; set; }
    }

    public override void Begin()
    {
        _now.Clear();
        (_deal, _isByItself) = (null, false);
        Listen<CurrencyAmountChangedEvent>(e =>
        {
            if (e.ClientTypeName != nameof(Script) && e.CurrencyId != Experience) Add(_now, e.CurrencyId, e.Change);
        });
        // Income from fights and places on the map isn't the effect of a press, and has its own messages.
        Listen<CharacterDeadEvent>(_ => _isByItself = true);
        Listen<NodeHarvestedEvent>(_ => _isByItself = true);
        Listen<GameSlotPlayEndedEvent>(_ => _isByItself = true);
    }

    public override void Press(SceneObject target)
    {
        Close();
        // A tap on a lesson's hand presses the button at which the hand points.
        if (target.GetAbove<UIGuideOverlay>() != null && GuidePointer.Target is { } pointed && UIGuideOverlayTracker.GetTracker(pointed) is { } place) target = place.Owner;
        var prices = CurrencyFactory.Instance.Instances.Keys.Select(c => (c, Amounts.ReadPrice(target, c))).Where(static p => p.Item2 != null).ToDictionary(static p => p.c, static p => p.Item2);
        bool isOpen = target.AllBelow<ProgressBar>().Count > 0 || (target.GetAbove<UIConfirmPopup>() is { } question
            ? question.message!.Text.StartsWith(Localization.Get(OpenQuestion).Split('{')[0], StringComparison.Ordinal)
            : target.AllBelow<Label>(false).Exists(static l => l.Text == Localization.Get(OpenButton)));
        _deal = new Deal(target.Path, Clock.RealSeconds, prices.GetValueOrDefault, Amounts.ReadPages(), isOpen, target.Get<Panel>()?.Style?.Name is "ButtonOff" or "OffButton")
        {
            MostForHealth = target.GetAbove<UIFightHelp>() is { } help ? HardFight.FindHurt(help.contextHolder.GameSlot).Sum(static h => (long)CharacterLevelUpTools.GetLevelUpCost(h)) : 0,
        };
    }

    public override void Look()
    {
        if (_deal != null && Clock.RealSeconds > _deal.At + SecondsToAnswer) Close();
        if (_deal != null && !_isByItself)
            foreach (var (currency, changes) in _now)
            {
                if (changes.Sum() is < 0 and var sum) Pay(_deal, currency, -sum);
                foreach (long gain in changes.Where(static c => c > 0)) Add(_deal.Untold, currency, gain);
            }
        _now.Clear();
        _isByItself = false;
        if (_deal is { Untold.Count: > 0 } && Clock.RealSeconds > _deal.ReadAt + SecondsBetweenReadings) Hear(_deal);
    }

    private static void Add(Dictionary<string, List<long>> sums, string currency, long change)
    {
        if (!sums.TryGetValue(currency, out var list)) sums.Add(currency, list = []);
        list.Add(change);
    }

    private void Pay(Deal deal, string currency, long amount)
    {
        if (Pointer.IsDown && Clock.RealSeconds > deal.At + SecondsOfClick) return;
        if (deal.IsGrey) Tell($"{deal.Button} is grey and took {amount} {currency}");
        else if (!deal.Paid.Add(currency)) Tell($"{deal.Button} was pressed once and paid {currency} again: {amount}");
        else if (deal.Prices(currency) is { } price)
        {
            if (!price.Say(amount)) Tell($"{deal.Button} says \"{string.Join(' ', price)}\" and took {amount} {currency}");
        }
        else if (!deal.IsOpen && amount > deal.MostForHealth && !deal.Numbers.Say(amount)) Tell($"{deal.Button} took {amount} {currency}, which nothing had said");
    }

    /// <summary>Removes the amounts that the screen now mentions: each one, their sum, or the new total in the purse.</summary>
    private static void Hear(Deal deal)
    {
        deal.ReadAt = Clock.RealSeconds;
        deal.IsRevealed |= Witness.Top?.Order == Follower.RevealOrder;
        var seen = Amounts.ReadPages();
        seen.UnionWith(deal.Numbers);
        foreach (var (currency, gains) in deal.Untold.ToList())
            if (IsKeptInSight(currency) || gains is [1] && IsNamed(currency)
                || gains.TrueForAll(seen.Say) || seen.Say(gains.Sum()) || seen.Say(CurrencyFactory.Instance.Instances[currency].Amount))
            {
                deal.Untold.Remove(currency);
            }
    }

    /// <summary>Returns whether the status bar shows the currency. What was received flies there and is added visibly.</summary>
    private static bool IsKeptInSight(string currency) => UIStatusOverlay.I?.Owner.AllBelow<CurrencyContextHolder>(false).Exists(p => p.Definition?.Id == currency) == true;

    /// <summary>Returns whether the screen names the currency. For a single piece that is enough, without a number.</summary>
    private static bool IsNamed(string currency) => Localization.Get($"Currency.{currency}.Name").TrimEnd('s') is var name
        && World.FindAll<Label>().Exists(l => l.Text.Contains(name, StringComparison.OrdinalIgnoreCase));

    private void Close()
    {
        if (_deal is { Untold.Count: > 0 } deal && Clock.RealSeconds > deal.At + SecondsToRead)
        {
            Hear(deal);
            if (!deal.IsRevealed)
                foreach (var (currency, gains) in deal.Untold) Tell($"{deal.Button} brought {string.Join(" + ", gains)} {currency}, which nothing says");
        }
        _deal = null;
    }
}
