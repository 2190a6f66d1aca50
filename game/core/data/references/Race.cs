namespace Corvane.Halcyte.FactoryTypes;

/// <summary>The people to which a character belongs.</summary>
public sealed class Race : AbstractReference<Race>, ICurrencyEquivalentOwner
{
    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Frame around pictures of the race.</summary>
    [Authored] public Sprite? frame;

    /// <summary>Percentages of the stats' default values that characters of this race have in addition.</summary>
    [Authored] public GamePropertyAssetData[] specBonus = [];

    /// <summary>Whether the race has a currency as its equivalent. Races that inherit from it have the same one.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>Currency that is the race's equivalent. Counts only with hasCurrencyEquivalent.</summary>
    [Authored] public CurrencyDefinition? currencyEquivalent;

    public override string TypeName => "Race";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Race.{Id}.Name";
    public override string DescKey => $"Race.{Id}.Desc";
    public bool HasCurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent) != null;
    public CurrencyDefinition? CurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent)?.currencyEquivalent;
}

public sealed class RaceFactory : AbstractReferenceFactory<RaceFactory, Race>;
