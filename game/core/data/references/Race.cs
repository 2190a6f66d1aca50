namespace Corvane.Halcyte.FactoryTypes;

/// <summary>What a character is.</summary>
public sealed class Race : AbstractReference<Race>, ICurrencyEquivalentOwner
{
    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Frames what belongs to it.</summary>
    [Authored] public Sprite? frame;

    /// <summary>Added to the stats of its characters.</summary>
    [Authored] public GamePropertyAssetData[] specBonus = [];

    /// <summary>The currency below stands for it, and for all that inherit from it.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>The currency that stands for it; counts only with hasCurrencyEquivalent.</summary>
    [Authored] public CurrencyDefinition? currencyEquivalent;

    public override string TypeName => "Race";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Race.{Id}.Name";
    public override string DescKey => $"Race.{Id}.Desc";
    public bool HasCurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent) != null;
    public CurrencyDefinition? CurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent)?.currencyEquivalent;
}

public sealed class RaceFactory : AbstractReferenceFactory<RaceFactory, Race>;
