namespace Stellan.Alpha;

/// <summary>Quest: spend a currency.</summary>
public sealed class CurrencyConsumedTotalQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    public override AbstractQuest GetScript() => new CurrencyConsumedTotalQuest(this);
}

public sealed class CurrencyConsumedTotalQuest(CurrencyConsumedTotalQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountSpending(asset.currency);
}

/// <summary>Endless quest: spend a currency.</summary>
public sealed class CurrencyConsumedTotalAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    public override AbstractQuest GetScript() => new CurrencyConsumedTotalAccumulateQuest(this);
}

public sealed class CurrencyConsumedTotalAccumulateQuest(CurrencyConsumedTotalAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountSpending(asset.currency);
}

/// <summary>Quest: earn a currency.</summary>
public sealed class CurrencyGainedTotalQuestAsset : AbstractCountQuestAsset
{
    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    public override AbstractQuest GetScript() => new CurrencyGainedTotalQuest(this);
}

public sealed class CurrencyGainedTotalQuest(CurrencyGainedTotalQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize()
    {
        string id = asset.currency.Id;
        Count<CurrencyAmountChangedEvent>(e => e.CurrencyId == id ? e.Change : -1);
    }
}

/// <summary>Quest: have an amount of a currency. It can't be a repeating quest, which would pay at every check.</summary>
public sealed class CurrencyValueQuestAsset : AbstractTypedQuestAsset
{
    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>The amount that the player has to have at one time.</summary>
    [Authored(Min = 1)] public int amount;

    public override int Max => amount;

    public override AbstractQuest GetScript() => new CurrencyValueQuest(this);
}

public sealed class CurrencyValueQuest(CurrencyValueQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize()
    {
        string id = asset.currency.Id;
        Measure(CurrencyFactory.Instance.Instances[id].Amount);
        Listen<CurrencyAmountChangedEvent>(e =>
        {
            if (IsComplete || e.CurrencyId != id) return false;
            Measure(e.Current);
            return true;
        });
    }
}

/// <summary>Endless quest: spend a currency at one of the market's shelves.</summary>
public sealed class MarketGemConsumeAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>The shelf.</summary>
    [Authored] public MarketProductType productType;

    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition currencyDefinition;

    public override AbstractQuest GetScript() => new MarketGemConsumeAccumulateQuest(this);
}

public sealed class MarketGemConsumeAccumulateQuest(MarketGemConsumeAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => Count<MarketPaymentComplete>(e => e.type == asset.productType && e.currencyId == asset.currencyDefinition.Id ? e.amount : -1);
}
