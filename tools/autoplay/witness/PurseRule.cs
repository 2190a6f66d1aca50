using Corvane.EngineTools.LocalizationSystem;
using Corvane.Halcyte.EventTypes;
using Wendmoor.Fablewick.Guides;

namespace Autoplay;

/// <summary>A press pays what stood there, once, a grey button nothing, and what comes in is told to the last coin.</summary>
public sealed class PurseRule(Witness witness) : Rule(witness)
{
    /// <summary>What comes later has another reason.</summary>
    private const double SecondsToAnswer = 4;

    /// <summary>Whoever holds a button longer buys again and again.</summary>
    private const double SecondsOfClick = 0.3;

    private const double SecondsBetweenReadings = 0.1;

    /// <summary>Whoever goes on sooner has read nothing.</summary>
    private const double SecondsToRead = 1;

    /// <summary>It turns into levels by itself.</summary>
    private const string Experience = "AccountExp";

    /// <summary>A button that says that as much goes as there is, and a question that names the most.</summary>
    private const string OpenButton = "Artifacts.All", OpenQuestion = "Upgrade.AllElementsMessage";

    /// <summary>What this frame has changed, by currency.</summary>
    private readonly Dictionary<string, List<long>> _now = [];

    private bool _isByItself;
    private Deal? _deal;

    /// <summary>What a press has cost and brought so far.</summary>
    /// <param name="Button">What was pressed.</param>
    /// <param name="At">When, in real seconds.</param>
    /// <param name="Prices">What stood on it, by currency.</param>
    /// <param name="Numbers">What could be read then.</param>
    /// <param name="IsOpen">No number was promised: all may go, or a bar says how much is missing.</param>
    /// <param name="IsGrey">It looked as if it couldn't be used.</param>
    private sealed record Deal(string Button, double At, Func<string, HashSet<string>?> Prices, HashSet<string> Numbers, bool IsOpen, bool IsGrey)
    {
        public HashSet<string> Paid { get; } = [];

        /// <summary>Each sum that came in, by currency, until something says it.</summary>
        public Dictionary<string, List<long>> Untold { get; } = [];

        /// <summary>Healing takes at most so much: whoever is well again by then costs nothing.</summary>
        public long MostForHealth { get; init; }

        public double ReadAt { get; set; }

        /// <summary>A page revealed it one by one. Whoever skips that has read nothing.</summary>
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
        // What fights and places bring by themselves has its own words.
        Listen<CharacterDeadEvent>(_ => _isByItself = true);
        Listen<NodeHarvestedEvent>(_ => _isByItself = true);
        Listen<GameSlotPlayEndedEvent>(_ => _isByItself = true);
    }

    public override void Press(SceneObject target)
    {
        Close();
        // A touch of the hand goes to what it points at.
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

    /// <summary>Each sum, all of them, or what there is now.</summary>
    private static void Hear(Deal deal)
    {
        deal.ReadAt = Clock.RealSeconds;
        deal.IsRevealed |= Witness.Top?.Order == Follower.RevealOrder;
        var seen = Amounts.ReadPages();
        seen.UnionWith(deal.Numbers);
        foreach (var (currency, gains) in deal.Untold.ToList())
            if (IsKeptInSight(currency) || gains is [1] && IsNamed(currency) || gains.TrueForAll(seen.Say) || seen.Say(gains.Sum()) || seen.Say(CurrencyFactory.Instance.Instances[currency].Amount)) deal.Untold.Remove(currency);
    }

    /// <summary>It flies to the purse, which counts it.</summary>
    private static bool IsKeptInSight(string currency) => UIStatusOverlay.I?.Owner.AllBelow<CurrencyContextHolder>(false).Exists(p => p.Definition?.Id == currency) == true;

    /// <summary>A single piece needs no number.</summary>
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
