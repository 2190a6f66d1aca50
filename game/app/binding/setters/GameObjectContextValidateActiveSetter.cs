namespace Stellan.DataBind;

/// <summary>Shows some objects while its holder carries a context and others while it carries none.</summary>
public sealed class GameObjectContextValidateActiveSetter : Component
{
    /// <summary>Whose context counts; the nearest holder above when left out.</summary>
    [Authored]
    public ContextHolder? contextHolder;

    /// <summary>Shown while there is a context.</summary>
    [Authored]
    public SceneObject?[] activeOnTrue = [];

    /// <summary>Shown while there is none.</summary>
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
