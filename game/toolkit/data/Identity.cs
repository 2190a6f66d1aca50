namespace Corvane.EngineTools;

public interface IIdentifiable
{
    string Id { get; }
}

/// <summary>A named group to which things belong. Contexts are compared by their ids.</summary>
public interface IContext : IIdentifiable
{
    IContext? Parent { get; }
}

public interface IContextual
{
    IContext? Context { get; }
}

public static class IdentifiableExtensions
{
    public static bool Is(this IIdentifiable? identity, IIdentifiable? target) => identity?.Id == target?.Id;
}
