namespace Stellan.Alpha;

/// <summary>How much of a currency is spent.</summary>
public sealed class CurrencyConsumedTotalQuestAsset : AbstractCountQuestAsset
{
    /// <summary>What has to be spent.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    public override AbstractQuest GetScript() => new CurrencyConsumedTotalQuest(this);
}

public sealed class CurrencyConsumedTotalQuest(CurrencyConsumedTotalQuestAsset asset) : AbstractTypedQuest(asset)
{
    protected override void OnInitialize() => this.CountSpending(asset.currency);
}

/// <summary>How much of a currency is spent, without end.</summary>
public sealed class CurrencyConsumedTotalAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>What has to be spent.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    public override AbstractQuest GetScript() => new CurrencyConsumedTotalAccumulateQuest(this);
}

public sealed class CurrencyConsumedTotalAccumulateQuest(CurrencyConsumedTotalAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => this.CountSpending(asset.currency);
}

/// <summary>How much of a currency comes in.</summary>
public sealed class CurrencyGainedTotalQuestAsset : AbstractCountQuestAsset
{
    /// <summary>What has to come in.</summary>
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

/// <summary>How much the player holds of a currency. Never repeating: each look would pay again.</summary>
public sealed class CurrencyValueQuestAsset : AbstractTypedQuestAsset
{
    /// <summary>What has to be held.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>How much the player has to hold at one time.</summary>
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

/// <summary>How much of a currency is paid at one of the market's shelves, without end.</summary>
public sealed class MarketGemConsumeAccumulateQuestAsset : AbstractMaxAccumulateQuestAsset
{
    /// <summary>Only what is paid at this shelf counts.</summary>
    [Authored] public MarketProductType productType;

    /// <summary>Only what is paid in it counts.</summary>
    [Authored(Required = true)] public CurrencyDefinition currencyDefinition;

    public override AbstractQuest GetScript() => new MarketGemConsumeAccumulateQuest(this);
}

public sealed class MarketGemConsumeAccumulateQuest(MarketGemConsumeAccumulateQuestAsset asset) : AbstractAccumulateQuest(asset)
{
    protected override void OnInitialize() => Count<MarketPaymentComplete>(e => e.type == asset.productType && e.currencyId == asset.currencyDefinition.Id ? e.amount : -1);
}
