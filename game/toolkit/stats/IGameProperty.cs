namespace Corvane.EngineTools.GameDataSystem;

/// <summary>A stat with its name, its format and its limits.</summary>
public interface IGameProperty : IIdentifiable
{
    Sprite? Icon { get; }
    string NameKey { get; }
    string DescKey { get; }

    /// <summary>Format of the value, which is {0}; empty for the plain number.</summary>
    string? ValueFormat { get; }

    int ValueDefault { get; set; }
    int ValueMin { get; set; }
    int ValueMax { get; set; }
    int Value { get; }

    /// <summary>Whether the value stands for a decimal, which is the value times <see cref="FloatFactor"/>.</summary>
    bool IsFloat { get; }

    float FloatFactor { get; }

    /// <summary>The value as a float, converted if <see cref="IsFloat"/>.</summary>
    object ValueObject { get; }
}
