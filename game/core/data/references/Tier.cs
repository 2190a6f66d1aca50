namespace Corvane.Halcyte.FactoryTypes;

/// <summary>How good something is by birth.</summary>
public sealed class Tier : AbstractReference<Tier>, ICurrencyEquivalentOwner
{
    /// <summary>Tiers of one group share their tables.</summary>
    [Authored] public string groupId = "";

    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Lies behind icons of the tier.</summary>
    [Authored] public Sprite? background;

    /// <summary>Its rank, by which lists are ordered.</summary>
    [Authored] public int level;

    /// <summary>Added to the stats of its characters.</summary>
    [Authored] public GamePropertyAssetData[] specBonus = [];

    /// <summary>The currency below stands for it, and for all that inherit from it.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>The currency that stands for it; counts only with hasCurrencyEquivalent.</summary>
    [Authored] public CurrencyDefinition? currencyEquivalent;

    public override string TypeName => "Tier";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Tier.{Id}.Name";
    public override string DescKey => $"Tier.{Id}.Desc";
    public bool HasCurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent) != null;
    public CurrencyDefinition? CurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent)?.currencyEquivalent;
    public string GroupId => groupId;
    public Sprite? Background => background;
}

public sealed class TierFactory : AbstractReferenceFactory<TierFactory, Tier>;
