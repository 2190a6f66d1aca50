namespace Corvane.Halcyte.FactoryTypes;

/// <summary>How seldom something is.</summary>
public sealed class Rarity : AbstractReference<Rarity>
{
    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>The colour of what is so rare.</summary>
    [Authored] public Colour color = Colour.White;

    /// <summary>The frame of what is so rare.</summary>
    [Authored] public SceneObject? framePrefab;

    public override string TypeName => "Rarity";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Rarity.{Id}.Name";
    public override string DescKey => $"Rarity.{Id}.Desc";
}

public sealed class RarityFactory : AbstractReferenceFactory<RarityFactory, Rarity>;
