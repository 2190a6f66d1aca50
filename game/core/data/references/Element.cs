namespace Corvane.Halcyte.FactoryTypes;

/// <summary>An affinity of fighters and of what they do.</summary>
public sealed class Element : AbstractReference<Element>, ICurrencyEquivalentOwner
{
    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>The colour of its name and of what it does in battle.</summary>
    [Authored] public Colour color = Colour.White;

    /// <summary>How it acts on others; several towards one add up.</summary>
    [Authored] public Relation[] relations = [];

    /// <summary>The currency below stands for it, and for all that inherit from it.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>The currency that stands for it; counts only with hasCurrencyEquivalent.</summary>
    [Authored] public CurrencyDefinition? currencyEquivalent;

    public override string TypeName => "Element";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Element.{Id}.Name";
    public override string DescKey => $"Element.{Id}.Desc";
    public bool HasCurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent) != null;
    public CurrencyDefinition? CurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent)?.currencyEquivalent;

    /// <summary>What it adds to damage done to the other: 0.25 is a quarter more.</summary>
    public float GetFactorTowards(Element? other)
    {
        float sum = 0;
        foreach (var relation in relations)
            if (relation.target.Id == other?.Id) sum += relation.factor;
        return sum;
    }

    /// <summary>How often the player met it; kept on this device.</summary>
    public int DiscoverCount
    {
        get => AppComponents.PlayerDatabase.Instance.DataHandler.GetInt($"Element.{Id}.DiscoverCount", 0);
        set => AppComponents.PlayerDatabase.Instance.DataHandler.SetInt($"Element.{Id}.DiscoverCount", value);
    }

    public sealed class Relation
    {
        /// <summary>The element acted on.</summary>
        [Authored(Required = true)] public Element target;

        /// <summary>What it adds to damage: 0.25 is a quarter more.</summary>
        [Authored] public float factor;
    }
}

public sealed class ElementFactory : AbstractReferenceFactory<ElementFactory, Element>;
