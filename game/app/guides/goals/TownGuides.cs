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
        // Opens an item that can be raised now. If there is none, opens an item that needs more of a currency, and the popup that shows
        // where to get it. Items that help a lane come first.
        if ((Find(true) ?? Find(false)) is not { } next) return;
        Screens.OpenItemDetailPopup(next.Owner!);
        if (!ItemLevelUpTools.CheckStaticLevelUpCost(next, out _) && ItemLevelUpTools.GetStaticLevelUpCurrency(next, out var common)) Screens.OpenCurrencyDetailPopup(common);
        else if (!ItemLevelUpTools.CheckCategoryLevelUpCost(next, out _) && ItemLevelUpTools.GetCategoryLevelUpCurrency(next, out var own)) Screens.OpenCurrencyDetailPopup(own);

        Item? Find(bool helpsLane)
        {
            Item[] worn = [.. ProjectManager.ItemModule.InOrder().Where(i => i.Category == data.category && !ItemLevelUpTools.IsLevelMost(i) && (!helpsLane || ProjectManager.ItemModule.HelpsLane(i)))];
            return Array.Find(worn, static i => ItemLevelUpTools.CanLevelUp(i, out _)) ?? worn.FirstOrDefault();
        }
    }

    protected override void Watch() => Count<ItemLevelUpEvent>(e => e.levelUpAmount >= 1 && e.itemCategory == data.category ? e.levelUpAmount : null);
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
        var items = ProjectManager.ItemModule.InOrder().Where(static i => ItemLimitLevelUpTools.CanLimitLevelUp(i)).ToList();
        Screens.OpenItemUpgradeDisplay(ItemUpgradeType.LimitLevel, items.Find(static i => ItemLimitLevelUpTools.IsWorthRaising(i)) ?? items.Find(static i => ItemLevelUpTools.IsLevelMost(i)) ?? items.FirstOrDefault());
    }

    protected override void Watch() => Count<ItemLimitLevelUpEvent>(static _ => 1);
}
