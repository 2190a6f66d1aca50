namespace Corvane.Halcyte.FactoryTypes;

/// <summary>An element of fighters and of their damage.</summary>
public sealed class Element : AbstractReference<Element>, ICurrencyEquivalentOwner
{
    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Colour of the element's name and of its damage.</summary>
    [Authored] public Colour color = Colour.White;

    /// <summary>Effects on damage to other elements; several entries for the same element add up.</summary>
    [Authored] public Relation[] relations = [];

    /// <summary>Whether the element has a currency as its equivalent. Elements that inherit from it have the same one.</summary>
    [Authored] public bool hasCurrencyEquivalent;

    /// <summary>Currency that is the element's equivalent. Counts only with hasCurrencyEquivalent.</summary>
    [Authored] public CurrencyDefinition? currencyEquivalent;

    public override string TypeName => "Element";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Element.{Id}.Name";
    public override string DescKey => $"Element.{Id}.Desc";
    public bool HasCurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent) != null;
    public CurrencyDefinition? CurrencyEquivalent => FindUpwards(static d => d.hasCurrencyEquivalent)?.currencyEquivalent;

    /// <summary>Returns the part that the element adds to damage against another one: 0.25 adds a quarter.</summary>
    public float GetFactorTowards(Element? other)
    {
        float sum = 0;
        foreach (var relation in relations)
            if (relation.target.Id == other?.Id) sum += relation.factor;
        return sum;
    }

    /// <summary>Number of times that the player has met the element. Saved on this device only.</summary>
    public int DiscoverCount
    {
        get => AppComponents.PlayerDatabase.Instance.DataHandler.GetInt($"Element.{Id}.DiscoverCount", 0);
        set => AppComponents.PlayerDatabase.Instance.DataHandler.SetInt($"Element.{Id}.DiscoverCount", value);
    }

    public sealed class Relation
    {
        /// <summary>Element that receives the damage.</summary>
        [Authored(Required = true)] public Element target;

        /// <summary>Part that is added to the damage: 0.25 adds a quarter.</summary>
        [Authored] public float factor;
    }
}

public sealed class ElementFactory : AbstractReferenceFactory<ElementFactory, Element>;
