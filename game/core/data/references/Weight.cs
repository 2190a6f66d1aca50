namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A weight class.</summary>
public sealed class Weight : AbstractReference<Weight>
{
    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Frame around pictures of the weight class.</summary>
    [Authored] public Sprite? frame;

    public override string TypeName => "Weight";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Weight.{Id}.Name";
    public override string DescKey => $"Weight.{Id}.Desc";
}

public sealed class WeightFactory : AbstractReferenceFactory<WeightFactory, Weight>;
