namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A part of the map.</summary>
public sealed class Continent : Asset
{
    /// <summary>Stages that must all be conquered to conquer the continent.</summary>
    [Authored] public GameStageDefinition[] children = [];

    public string NameKey => $"{Id}.Name";
    public string DescKey => $"{Id}.Description";
}
