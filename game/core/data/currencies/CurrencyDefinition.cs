namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Design data of a currency. Limits below 1 don't apply, and only the hard limit restricts the amount.</summary>
public sealed class CurrencyDefinition : AbstractInstanceDefinitionKeyValueBased<CurrencyDefinition>
{
    [Flags]
    public enum TrackingType
    {
        Interval = 1,
        OnEarn = 2,
        OnConsume = 4,
    }

    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Tier of the currency, which determines the colour behind its icon.</summary>
    [Authored] public Tier? tier;

    /// <summary>Whether there is a picture behind the icon.</summary>
    [Authored] public bool hasBackground;

    /// <summary>Picture behind the icon.</summary>
    [Authored] public Sprite? background;

    /// <summary>Amount that a new player has.</summary>
    [Authored] public int amountInitial;

    /// <summary>Amount from which screens warn that the limit is close.</summary>
    [Authored] public int amountLimitWarning;

    /// <summary>Amount from which screens show the currency as full.</summary>
    [Authored] public int amountLimitSoft;

    /// <summary>Highest amount that a player can have.</summary>
    [Authored] public int amountLimitHard;

    /// <summary>Changes that are reported to analytics.</summary>
    [Authored] public TrackingType trackingType;

    /// <summary>Amount that the test action adds.</summary>
    [Authored] public int testAmount;

    private string? _notEnoughMessageKey;

    public override string TypeName => "Currency";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Currency.{Id}.Name";
    public override string DescKey => $"Currency.{Id}.Desc";

    /// <summary>Text key of the hint that tells where the currency comes from.</summary>
    public string GatheringHintKey => $"Currency.{Id}.Hint.Gather";

    /// <summary>Text key of the hint that tells what the currency is used for.</summary>
    public string ConsumingHintKey => $"Currency.{Id}.Hint.Consume";

    public string NotEnoughMessageKey => _notEnoughMessageKey ??= $"Currency.{Id}.NotEnough";
    public bool HasBackground => hasBackground;
    public Sprite? Background => background;

    public UserDataChunkItem CreateSaveData() => UserDataChunkItem.CreateItem(Id);

    internal void AddSingleAmount() => Owned.AddAmount(1);

    internal void AddTestAmount() => Owned.AddAmount(testAmount);

    /// <summary>Sets the highest possible amount, for testing.</summary>
    internal void SetMax() => Owned.SetAmount(amountLimitHard >= 1 ? amountLimitHard : Currency.AmountMax);

    internal void ResetAmount() => Owned.SetAmount(0);

    private Currency Owned => CurrencyFactory.Instance.Instances[Id];
}
