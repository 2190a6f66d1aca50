using Scenes.Game;
using Tests.Start;

namespace Tests.Game;

/// <summary>Goes through the pages where something is paid, and pays twice with every button there.</summary>
public sealed class PriceTests : GameTest
{
    private const int Rich = 50_000_000;

    /// <summary>Number of levels in the tree by which a price may be above its button.</summary>
    private const int MostSteps = 3;

    /// <summary>
    /// Opens the pages that are tested. Further ones can be added here: all buttons that cost something are found automatically.
    /// </summary>
    private static readonly Action[] Pages =
    [
        static () => OpenStore("Day"),
        static () => OpenStore("Week"),
        static () => Screens.OpenArenaStorePopup(),
        static () => Screens.OpenLootPopup(),
        // The page of a fighting hero offers levels, and that of a rarer hero offers training.
        static () => Screens.OpenCharacterDetailPopup(CharacterFactory.Instance.Instances["Bram"], null),
        static () => Screens.OpenCharacterDetailPopup(CharacterFactory.Instance.Instances["Ilvane"], null),
        static () => Screens.OpenCharacterLimitPopup(Hero),
        static () => Screens.OpenCharacterElementPopup(Hero),
        static () => Screens.OpenItemDetailPopup(Hero),
        static () => Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel, Hero),
        static () => Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel, Hero),
        static () => Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, Hero),
        static () => Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.ElementLevel, Hero),
        static () => Screens.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel, ItemFactory.Instance.Instances[Hero.Definition.items[0].Id]),
        static () => Screens.OpenItemUpgradeDisplay(ItemUpgradeType.GradeLevel, ItemFactory.Instance.Instances[Hero.Definition.items[0].Id]),
    ];

    private readonly List<CurrencyConsumedEvent> _consumed;

    public PriceTests() => _consumed = Hear<CurrencyConsumedEvent>();

    private static Character Hero => CharacterFactory.Instance.Instances["Odile"];

    private static IEnumerable<Currency> Purse => CurrencyFactory.Instance.Instances.Values;

    private static AbstractUICanvas Top => ProjectManager.I.UI.TargetEscape!;

    [Fact]
    public void A_button_takes_what_stands_on_it_and_its_price_fades_without_that()
    {
        Play();
        GameScene.Own("Ilvane");
        GameScene.Own("Bram").SetLevel(40);
        ItemFactory.Instance.CreateInstance(GameScene.Own("Odile").Definition.items[0].CreateSaveData(0, 0), out _);
        foreach (var open in Pages)
        {
            Open(open);
            string page = Top.Name;
            // "All" shows no price, because it spends as much as possible. An advert opens only after a moment, and costs nothing.
            string[] buttons = [.. Top.Owner.AllBelow<Button>(false).Select(static b => b.Owner).Where(static b => b.Name is not ("Close" or "All")).Select(static b => b.Path)
                .Where(static b => !b.Contains("/Watch", StringComparison.Ordinal))];
            Assert.True(buttons.Count(b => Pay(b, open)) > 0, $"Nothing is paid on {page}");
        }
    }

    private static void OpenStore(string tab)
    {
        Screens.OpenStoreWindow();
        Run(0.5);
        Tap($"Tabs/{tab}");
    }

    private static void Open(Action open)
    {
        Fill();
        open();
        Run(0.5);
    }

    /// <summary>
    /// Presses a button twice: first to find out what it costs, then to check that its price looked different before, when the player
    /// couldn't pay it. Returns false if the button costs nothing.
    /// </summary>
    private bool Pay(string button, Action open)
    {
        Currency[] taken = [];
        for (int times = 0; times < 2; times++)
        {
            if (World.Find(button) is not { } first || FindPrice(first) is not { } place) break;
            var page = Top;
            foreach (var currency in taken) currency.SetAmount(0);
            Run(0.1);
            var without = Read(place);
            Fill();
            Run(0.1);
            var before = Read(place);
            _consumed.Clear();
            if (World.Find(button) is not { } target || !Pointer.Tap(target)) break;
            Run(0.3);
            World.Find<UIConfirmPopup>()?.OnConfirmButtonClick();
            Run(0.1);
            var lost = _consumed.GroupBy(static c => c.CurrencyId).ToDictionary(static c => CurrencyFactory.Instance.Instances[c.Key], static c => -c.Sum(static e => e.Change));
            GoBack(page, open);
            foreach (var (currency, amount) in lost)
            {
                string[] words = [amount.ToString("N0", CultureInfo.InvariantCulture), CurrencyFactory.Instance.ToAbbreviatedString(amount), CurrencyFactory.Instance.ToAbbreviatedPrice(amount)];
                var price = before.FindAll(l => words.Contains(l.Text.TrimStart('/', ' ')));
                Assert.True(price.Count > 0, $"{button} takes {amount} {currency.Id}, but says {string.Join(", ", before)}");
                Assert.True(!taken.Contains(currency) || price.Exists(p => without.Exists(l => l.Text == p.Text && l.Colour != p.Colour)),
                    $"{button} says {string.Join(", ", before)}, and without {currency.Id} {string.Join(", ", without)}");
            }
            if (lost.Count == 0) break;
            taken = [.. lost.Keys];
        }
        return taken.Length > 0;
    }

    /// <summary>
    /// Closes what has opened over the page, and pauses until clicks count there again. Some buttons lead away from the page.
    /// </summary>
    private static void GoBack(AbstractUICanvas page, Action open)
    {
        while (page.IsActive && Top != page)
        {
            Top.Escape();
            Run(1.1);
        }
        if (!page.IsActive) Open(open);
    }

    private static void Fill()
    {
        foreach (var currency in Purse) currency.SetAmount(Rich);
    }

    /// <summary>Returns the nearest object above the button that contains a currency's picture and a number.</summary>
    private static SceneObject? FindPrice(SceneObject button)
    {
        var pictures = Purse.Select(static c => c.Definition.icon).ToHashSet();
        var place = button.Parent;
        for (int i = 1; i < MostSteps && place != null && !IsPrice(place); i++) place = place.Parent;
        return place != null && IsPrice(place) ? place : null;

        bool IsPrice(SceneObject o) => o.AllBelow<Image>(false).Exists(p => pictures.Contains(p.Sprite)) && Read(o).Count > 0;
    }

    private static List<(string Text, Colour Colour)> Read(SceneObject place) => [.. place.AllBelow<Label>(false).Where(static l => l.Text.Any(char.IsDigit)).Select(static l => (l.Text, l.Colour))];
}
