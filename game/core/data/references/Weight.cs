namespace Corvane.Halcyte.FactoryTypes;

/// <summary>How heavy something is.</summary>
public sealed class Weight : AbstractReference<Weight>
{
    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Frames what belongs to it.</summary>
    [Authored] public Sprite? frame;

    public override string TypeName => "Weight";
    public override Sprite? Icon => icon;
    public override string NameKey => $"Weight.{Id}.Name";
    public override string DescKey => $"Weight.{Id}.Desc";
}

public sealed class WeightFactory : AbstractReferenceFactory<WeightFactory, Weight>;
