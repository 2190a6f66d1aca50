namespace Stellan.DataBind;

/// <summary>Shows one group of objects while its holder has a context, and another group while it has none.</summary>
public sealed class GameObjectContextValidateActiveSetter : Component
{
    /// <summary>The holder; the nearest one above if left out.</summary>
    [Authored]
    public ContextHolder? contextHolder;

    /// <summary>Objects that are shown while there is a context.</summary>
    [Authored]
    public SceneObject?[] activeOnTrue = [];

    /// <summary>Objects that are shown while there is no context.</summary>
    [Authored]
    public SceneObject?[] activeOnFalse = [];

    private string _hierarchyPath = "";

    protected override void OnCreate()
    {
        _hierarchyPath = Owner.Path;
        contextHolder = HolderSearch.Find(this, contextHolder, _hierarchyPath, Name);
        if (contextHolder == null) return;
        contextHolder.OnContextSetAction += OnContextSet;
        contextHolder.OnContextRemoveAction += OnContextRemove;
        ActiveStates.Set(contextHolder.Context != null, activeOnTrue, activeOnFalse);
    }

    protected override void OnDestroy()
    {
        Show(false);
        if (contextHolder is not { Exists: true }) return;
        contextHolder.OnContextSetAction -= OnContextSet;
        contextHolder.OnContextRemoveAction -= OnContextRemove;
    }

    private void OnContextSet(AbstractContext _) => Show(true);

    private void OnContextRemove(AbstractContext _) => Show(false);

    private void Show(bool hasContext) =>
        ActiveStates.Set(hasContext, activeOnTrue, activeOnFalse, $"{nameof(GameObjectContextValidateActiveSetter)}: {_hierarchyPath}");
}
