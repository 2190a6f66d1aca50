using Corvane.EngineTools.Components;

/// <summary>An object that exists until it is destroyed explicitly.</summary>
public sealed class PersistentGameObject : AbstractGameObject
{
    /// <summary>Destroys the whole object, not only this component.</summary>
    public new void Destroy() => Owner.Destroy();
}

/// <summary>Marks an object that is the parent of others.</summary>
public sealed class HierarchyParent : Component
{
    static HierarchyParent() => World.Resetting += static () =>
    {
        OnEnableActions.Clear();
        OnDisableActions.Clear();
    };

    public static Dictionary<string, Action> OnEnableActions { get; } = [];

    public static Dictionary<string, Action> OnDisableActions { get; } = [];
}
