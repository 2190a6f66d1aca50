namespace Engine;

/// <summary>
/// Marks a field or property that content files can set by its name. Copying a template copies only these members; all others start as
/// their constructor leaves them. On a method that isn't public, the attribute lets authored events call it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class AuthoredAttribute : Attribute
{
    public double Min { get; init; } = double.NegativeInfinity;
    public double Max { get; init; } = double.PositiveInfinity;

    /// <summary>Whether the content check reports a file that leaves the member out.</summary>
    public bool Required { get; init; }
}

/// <summary>
/// Base class of everything that is authored in a content file of its own: design data, settings, tables. The game reads it and never
/// writes it.
/// </summary>
public abstract class Asset
{
    /// <summary>The file's name without extension, unique among assets of one type.</summary>
    public string Id { get; set; } = "";

    /// <summary>Called once, when all authored fields of the file are set.</summary>
    protected internal virtual void OnLoaded() { }

    public override string ToString() => Id;
}
