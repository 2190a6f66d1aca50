namespace Corvane.EngineTools.GameDataSystem;

/// <summary>One stat: what it is called, how it is shown and which values it may take.</summary>
public interface IGameProperty : IIdentifiable
{
    Sprite? Icon { get; }
    string NameKey { get; }
    string DescKey { get; }

    /// <summary>A format with the value as {0}; empty shows the plain number.</summary>
    string? ValueFormat { get; }

    int ValueDefault { get; set; }
    int ValueMin { get; set; }
    int ValueMax { get; set; }
    int Value { get; }

    /// <summary>The whole number stands for a decimal: value times <see cref="FloatFactor"/>.</summary>
    bool IsFloat { get; }

    float FloatFactor { get; }

    /// <summary>Always a float.</summary>
    object ValueObject { get; }
}
