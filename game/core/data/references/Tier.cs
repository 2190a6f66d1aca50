namespace Corvane.Halcyte.FactoryTypes;

/// <summary>The innate quality of characters, items and other things.</summary>
public sealed class Tier : AbstractReference<Tier>, ICurrencyEquivalentOwner
{
    /// <summary>Group of tiers that share their growth tables.</summary>
    [Authored] public string groupId = "";

    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Picture behind icons of things of this tier.</summary>
    [Authored] public Sprite? background;

    /// <summary>Rank of the tier, by which lists are sorted.</summary>
    [Authored] public int level;

    /// <summary>Percentages of the stats' default values that characters of this tier have in addition.</summary>
    [Authored] public GamePropertyAssetData[] specBonus = [];

    /// <summary>Whether the tier has a currency as its equivalent. Tiers that inherit from it have the same one.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>Currency that is the tier's equivalent. Counts only with hasCurrencyEquivalent.</summary>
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
