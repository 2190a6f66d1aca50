namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A part of the world's map.</summary>
public sealed class Continent : Asset
{
    /// <summary>The stages that have to be conquered for the whole.</summary>
    [Authored] public GameStageDefinition[] children = [];

    public string NameKey => $"{Id}.Name";
    public string DescKey => $"{Id}.Description";
}
