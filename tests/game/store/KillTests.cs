using Services;

namespace Tests.Store;

/// <summary>Kills the program while something is being bought or claimed.</summary>
public sealed class KillTests : StoreTest
{
    private static readonly Dictionary<string, Action> Deeds = new()
    {
        ["a pack"] = static () => Product("WeekSmith").Purchase(),
        ["a hero"] = static () => Product("ArenaHero").Purchase(),
        ["the delivery"] = static () => Product("LampOil").Purchase(),
        ["a good"] = static () => Shelf.products.First(static p => p is { IsPurchased: false, Payment: CurrencyMarketPayment }).Invoke(null, null),
        ["new goods"] = static () => World.FindAll<UIMarketResetPopup>().Single().OnCurrencyReset(),
        ["finds"] = static () => World.FindAll<UILootPopupItem>().First(static i => i.index == 1).Invoke(),
        ["a pass"] = static () => Pass("WhisperMeadowPass").TryClaimAvailableRewards(),
    };

    /// <summary>A day on which a delivery that was never collected has expired.</summary>
    private static readonly DateTimeOffset Day = FirstDay.AddDays(30);

    private static MarketProductCollectionAssetInstance Shelf => ProjectManager.I.Market.LoftCollection!;

    /// <summary>Everything that the player has, except what battles bring, and everything that can still be bought or claimed.</summary>
    private static string Wealth => string.Join(' ',
    [
        .. CurrencyFactory.Instance.Instances.Values.Where(static c => c.Amount > 0 && c.Id is not ("Gold" or "AccountExp" or "AccountLevel")).Select(static c => $"{c.Id}:{c.Amount}"),
        .. DataHub.Products.Where(static p => p.IsPurchased).Select(static p => p.AssetID),
        .. Shelf.products.Select(static p => $"{p.Id}{p.IsPurchased}"),
        $"heroes:{CharacterFactory.Instance.Instances.Count} pass:{Pass("WhisperMeadowPass").HasRewardAvailable}",
    ]);

    [Fact]
    public void Price_and_goods_are_both_there_or_both_not()
    {
        Begin();
        foreach (var (name, deed) in Deeds)
            foreach (double seconds in new[] { 0, 0.4, 0.6, 2 })
            {
                GoTo(name);
                string before = Wealth;
                Faults.SlowNext(nameof(IBackendTables.WriteTransaction), 0.5);
                deed();
                string after = Wealth;
                Assert.NotEqual(before, after);
                if (seconds > 0) Run(seconds);
                Kill(Day);
                Play();
                Assert.True(Wealth == after || seconds < 2 && Wealth == before, $"{name}, killed after {seconds} s:\n{before}\n{after}\n{Wealth}");
                if (Wealth == after) break;
            }
    }

    [Fact]
    public void A_save_that_fails_once_or_is_slow_holds_up_nothing_for_good()
    {
        Begin();
        foreach (var (name, deed) in Deeds)
        {
            GoTo(name);
            Faults.FailNext(nameof(IBackendTables.WriteTransaction), "503", "Service Temporarily Unavailable");
            Faults.SlowNext(nameof(IBackendTables.WriteTransaction), 2);
            deed();
            string after = Wealth;
            Run(20);
            Until(static () =>
            {
                if (ProjectManager.I.UI.TargetEscape is UIToursWindow) return true;
                ProjectManager.I.UI.TargetEscape!.Escape();
                Run(0.5);
                return false;
            }, 30);
            Assert.Equal((name, after, false, 0), (name, Wealth, UILoadOverlay.I?.IsActive, World.FindAll<UIMarketResetPopup>().Count));
        }
        Product("WeekSmith").Purchase();
        Assert.Equal(2, Product("WeekSmith").PurchaseCount);
        TakeErrors();
    }

    private void Begin()
    {
        Play();
        Shelf.ResetProducts();
        Hold("Gem", 100_000);
        Tools.Data.Save(GemQuestion.GoodsKey, true);
        Product("LampOil").Purchase();
        Hold("Laurel", 10_000);
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(30, false);
        Restart(Day);
        Play();
    }

    private static void GoTo(string name)
    {
        if (name == "new goods")
        {
            SettingHub.I.UI.OpenLoftPopup();
            Run(0.5);
            Tap("New/Redraw");
        }
        else if (name == "finds") SettingHub.I.UI.OpenLootPopup();
        Run(0.5);
    }
}
