namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A degree of rarity.</summary>
public sealed class Rarity : AbstractReference<Rarity>
{
    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Colour of things with this rarity.</summary>
    [Authored] public Colour color = Colour.White;

    /// <summary>Template of the frame around things with this rarity.</summary>
    [Authored] public SceneObject? framePrefab;

    public override string TypeName => "Rarity";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Rarity.{Id}.Name";
    public override string DescKey => $"Rarity.{Id}.Desc";
}

public sealed class RarityFactory : AbstractReferenceFactory<RarityFactory, Rarity>;
