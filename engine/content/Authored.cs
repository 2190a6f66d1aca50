namespace Engine;

/// <summary>
/// Marks a field or property that content files may set, by its own name. Only these are carried over when a
/// template is copied; everything else starts as its constructor leaves it. On a method that isn't public it lets
/// authored events call it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class AuthoredAttribute : Attribute
{
    public double Min { get; init; } = double.NegativeInfinity;
    public double Max { get; init; } = double.PositiveInfinity;

    /// <summary>The content check reports a file that leaves it out.</summary>
    public bool Required { get; init; }
}

/// <summary>Something authored in one content file: design data, settings, tables. Read by the game, never written.</summary>
public abstract class Asset
{
    /// <summary>The file's name without its ending. Unique among assets of one kind.</summary>
    public string Id { get; set; } = "";

    /// <summary>Called once, when all authored fields of the file are set.</summary>
    protected internal virtual void OnLoaded() { }

    public override string ToString() => Id;
}
