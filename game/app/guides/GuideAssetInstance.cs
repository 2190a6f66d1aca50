namespace Wendmoor.Fablewick;

/// <summary>One of the guides that lead a new player on.</summary>
public sealed class GuideAssetInstance
{
    /// <summary>Its place in the chain.</summary>
    public int assetIndex { get; init; }

    /// <summary>What it is about: a lane, a stage.</summary>
    public string Condition { get; init; } = "";

    /// <summary>Leads the player to what it asks for.</summary>
    public void Invoke() { }
}
