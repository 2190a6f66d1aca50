namespace Corvane.EngineTools.GameObjectHelper;

/// <summary>Shows and hides the registered objects below it together with itself.</summary>
public sealed class GameObjectParent : Component
{
    private readonly List<SceneObject> _children = [];

    public void RegisterChild(SceneObject child) => _children.Add(child);

    public void UnregisterChild(SceneObject child) => _children.Remove(child);

    protected override void OnEnable() => SetActive(true);

    protected override void OnDisable() => SetActive(false);

    private void SetActive(bool isActive)
    {
        // The list is copied, because showing an object may register or unregister others.
        foreach (var child in _children.ToArray()) child.ActiveSelf = isActive;
    }
}

/// <summary>Registers its object with the <see cref="GameObjectParent"/> of the same object or of the nearest one above.</summary>
public sealed class GameObjectChild : Component
{
    protected override void OnCreate() => Owner.GetAbove<GameObjectParent>()?.RegisterChild(Owner);

    protected override void OnDestroy() => Owner.GetAbove<GameObjectParent>()?.UnregisterChild(Owner);
}
