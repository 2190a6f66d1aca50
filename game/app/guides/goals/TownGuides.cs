namespace Stellan.Beta;

/// <summary>Task: buy products of one of the town's stores.</summary>
public sealed class MarketPurchaseGuideData : AbstractGuideData
{
    /// <summary>The store.</summary>
    [Authored] public MarketProductType type;

    /// <summary>Number of products.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new MarketPurchaseGuide(this, instance);
}

public sealed class MarketPurchaseGuide(MarketPurchaseGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    public override void OnNavigate()
    {
        Screens.OpenKingdomWindow();
        switch (data.type)
        {
            case MarketProductType.Loot: Screens.OpenLootPopup(); break;
            case MarketProductType.Loft: Screens.OpenLoftPopup(); break;
            case MarketProductType.Ore: Screens.OpenOrePopup(); break;
            case MarketProductType.Pub: Screens.OpenPubPopup(); break;
            case MarketProductType.Smith: Screens.OpenEquipmentDisplay(0); break;
        }
    }

    protected override void Watch() => Count<MarketPurchaseComplete>(e => e.type == data.type ? e.amount : null);
}

/// <summary>Task: make weapons or armour, or find artifacts.</summary>
public sealed class CraftGuideData : AbstractGuideData
{
    /// <summary>Category of the items that count.</summary>
    [Authored] public ItemCategory category;

    /// <summary>Number of items.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new CraftGuide(this, instance);
}

public sealed class CraftGuide(CraftGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    private const int Craft = 2;
    private const float SecondsToBeLed = 0.3f;

    public override void OnNavigate()
    {
        Screens.OpenKingdomWindow();
        if (data.category == ItemCategory.Artifact)
        {
            ProjectManager.I.StartRoutine(OpenArtifacts());
            return;
        }
        Screens.OpenEquipmentDisplay(Craft);
        UIEquipmentDisplay.I!.ShrineTabSelect((int)data.category);
    }

    protected override void Watch() => Count<ItemSummonedEvent>(e => ItemFactory.Instance.Definitions[e.ItemId].category == data.category ? 1 : null);

    /// <summary>
    /// Opens the artifacts' page, unless a guide already leads the player to their house. That happens on the first visit to the kingdom
    /// after artifacts were unlocked.
    /// </summary>
    private static IEnumerator<Wait?> OpenArtifacts()
    {
        yield return Wait.Seconds(SecondsToBeLed);
        if (UIKingdomWindow.I is { IsActive: true } && !ProjectManager.I.Guide.IsLeading) Screens.OpenArtifactPopup();
    }
}

/// <summary>Task: raise the levels of weapons or armour.</summary>
public sealed class ItemLevelUpGuideData : AbstractGuideData
{
    /// <summary>Category of the items that count.</summary>
    [Authored] public ItemCategory category;

    /// <summary>Number of levels.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ItemLevelUpGuide(this, instance);
}

public sealed class ItemLevelUpGuide(ItemLevelUpGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    private const int AllItems = 1;

    public override void OnNavigate()
    {
        Screens.OpenKingdomWindow();
        if (data.category == ItemCategory.Artifact)
        {
            Screens.OpenArtifactPopup();
            return;
        }
        Screens.OpenEquipmentDisplay(AllItems);
        if (CheapestRise.Find(ProjectManager.ItemModule.InOrder().Where(i => i.Category == data.category), GetPrice, ProjectManager.ItemModule.IsWorn) is not { } next) return;
        Screens.OpenItemDetailPopup(next.Owner!);
        // If no item can be raised now, also shows where to get what this one lacks.
        if (Array.Find(GetPrice(next)!, static p => !CurrencyTools.IsConsumable(p.Currency!, p.Cost)).Currency is { } lack) Screens.OpenCurrencyDetailPopup(lack);
    }

    protected override void Watch() => Count<ItemLevelUpEvent>(e => e.levelUpAmount >= 1 && e.itemCategory == data.category ? e.levelUpAmount : null);

    private static (Currency? Currency, int Cost)[]? GetPrice(Item item)
    {
        ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var common);
        ItemLevelUpTools.GetCategoryLevelUpCurrency(item, out var own);
        return ItemLevelUpTools.IsLevelMost(item) ? null : [(common, ItemLevelUpTools.GetStaticLevelUpCost(item)), (own, ItemLevelUpTools.GetCategoryLevelUpCost(item))];
    }
}

/// <summary>Task: raise limits of items.</summary>
public sealed class ItemLimitLevelUpGuideData : AbstractGuideData
{
    /// <summary>Number of limits.</summary>
    [Authored(Min = 1)] public int count;

    public override AbstractGuide GetScript(GuideAssetInstance instance) => new ItemLimitLevelUpGuide(this, instance);
}

public sealed class ItemLimitLevelUpGuide(ItemLimitLevelUpGuideData data, GuideAssetInstance owner) : AbstractCountingGuide(owner, data.count)
{
    private const int AllItems = 1;

    public override void OnNavigate()
    {
        Screens.OpenKingdomWindow();
        Screens.OpenEquipmentDisplay(AllItems);
        var items = ProjectManager.ItemModule.InOrder().Where(static i => i.Category != ItemCategory.Artifact);
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel,
            CheapestRise.Find(items, static i => ItemLimitLevelUpTools.GetSteps(i).FirstOrDefault(), static i => ProjectManager.ItemModule.IsDue(i, ItemUpgradeType.LimitLevel)));
    }

    protected override void Watch() => Count<ItemLimitLevelUpEvent>(static _ => 1);
}
