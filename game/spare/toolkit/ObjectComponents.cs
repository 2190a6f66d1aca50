using Corvane.EngineTools.Components;

/// <summary>An object that stays until it is told to go.</summary>
public sealed class PersistentGameObject : AbstractGameObject
{
    /// <summary>Ends the whole object.</summary>
    public new void Destroy() => Owner.Destroy();
}

/// <summary>Marks an object that others stand below.</summary>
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
