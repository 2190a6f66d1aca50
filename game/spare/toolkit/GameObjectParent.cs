namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>Shows and hides marked objects below it together with itself.</summary>
public sealed class GameObjectParent : Component
{
    private readonly List<SceneObject> _children = [];

    public void RegisterChild(SceneObject child) => _children.Add(child);

    public void UnregisterChild(SceneObject child) => _children.Remove(child);

    protected override void OnEnable() => SetActive(true);

    protected override void OnDisable() => SetActive(false);

    private void SetActive(bool isActive)
    {
        // Showing an object may register or end others.
        foreach (var child in _children.ToArray()) child.ActiveSelf = isActive;
    }
}

/// <summary>Marks its object to follow the nearest <see cref="GameObjectParent"/> here or above.</summary>
public sealed class GameObjectChild : Component
{
    protected override void OnCreate() => Owner.GetAbove<GameObjectParent>()?.RegisterChild(Owner);

    protected override void OnDestroy() => Owner.GetAbove<GameObjectParent>()?.UnregisterChild(Owner);
}
