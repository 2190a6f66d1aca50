namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Design data of one currency. A limit below 1 is none; only the hard one bounds the amount.</summary>
public sealed class CurrencyDefinition : AbstractInstanceDefinitionKeyValueBased<CurrencyDefinition>
{
    [Flags]
    public enum TrackingType
    {
        Interval = 1,
        OnEarn = 2,
        OnConsume = 4,
    }

    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>How precious it is: the colour behind its icon.</summary>
    [Authored] public Tier? tier;

    /// <summary>There is a picture behind the icon.</summary>
    [Authored] public bool hasBackground;

    /// <summary>The picture behind the icon.</summary>
    [Authored] public Sprite? background;

    /// <summary>What a player has who never earned or spent any.</summary>
    [Authored] public int amountInitial;

    /// <summary>From here on screens warn.</summary>
    [Authored] public int amountLimitWarning;

    /// <summary>From here on screens say it is full.</summary>
    [Authored] public int amountLimitSoft;

    /// <summary>No more than this can be held.</summary>
    [Authored] public int amountLimitHard;

    /// <summary>What analytics hear of it.</summary>
    [Authored] public TrackingType trackingType;

    /// <summary>What the test action adds.</summary>
    [Authored] public int testAmount;

    private string? _notEnoughMessageKey;

    public override string TypeName => "Currency";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Currency.{Id}.Name";
    public override string DescKey => $"Currency.{Id}.Desc";

    /// <summary>Where it comes from.</summary>
    public string GatheringHintKey => $"Currency.{Id}.Hint.Gather";

    /// <summary>What it is for.</summary>
    public string ConsumingHintKey => $"Currency.{Id}.Hint.Consume";

    public string NotEnoughMessageKey => _notEnoughMessageKey ??= $"Currency.{Id}.NotEnough";
    public bool HasBackground => hasBackground;
    public Sprite? Background => background;

    public UserDataChunkItem CreateSaveData() => UserDataChunkItem.CreateItem(Id);

    internal void AddSingleAmount() => Owned.AddAmount(1);

    internal void AddTestAmount() => Owned.AddAmount(testAmount);

    /// <summary>As much as can be held.</summary>
    internal void SetMax() => Owned.SetAmount(amountLimitHard >= 1 ? amountLimitHard : Currency.AmountMax);

    internal void ResetAmount() => Owned.SetAmount(0);

    private Currency Owned => CurrencyFactory.Instance.Instances[Id];
}
