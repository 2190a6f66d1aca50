namespace Stellan.DataBind;

/// <summary>Whether the reward of a tale waits.</summary>
public sealed class DialogueManagerContext() : AbstractManagerContext<DialogueManagerContext, ProjectManager.DialogueModule>(Table)
{
    private static readonly ContextTable<DialogueManagerContext> Table = new()
    {
        Values =
        {
            { "HasGrantable", static c => c.Module.HasGrantable },
        },
    };

    protected override void Follow(ProjectManager.DialogueModule module, Action refresh) => module.onPropertyChanged += refresh;
}

/// <summary>Whether the reward of a tale waits.</summary>
public sealed class DialogueManagerContextHolder : ContextHolder<DialogueManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Dialogue.Context;
}

/// <summary>Whether the reward of the goal waits.</summary>
public sealed class GuideManagerContextHolder : ContextHolder<ProjectManager.GuideModule.GuideModuleContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Guide.Context;
}

/// <summary>Shows a goal to everything below it.</summary>
public sealed class GuideAssetInstanceContextHolder : ContextHolder<GuideAssetInstanceContext>
{
    public void SetContext(GuideAssetInstance? instance)
    {
        if (instance != null) Context = instance.Context;
    }

    public void RemoveContext() => Context = null;

    protected override void OnDestroy() => RemoveContext();
}

/// <summary>Shows the goal that the player follows now. Without one it shows nothing.</summary>
public sealed class ActiveGuideAssetInstanceContextHolder : ContextHolder<GuideAssetInstanceContext>
{
    private ProjectManager.GuideModule _module = null!;

    protected override void OnEnable()
    {
        _module = ProjectManager.I.Guide;
        _module.onPropertyChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable() => _module.onPropertyChanged -= Refresh;

    private void Refresh() => Context = _module.Current?.Context;
}

/// <summary>Shows a tale to everything below it.</summary>
public sealed class DialogueAssetInstanceContextHolder : AssetInstanceContextHolder<DialogueAssetInstanceContext, DialogueAsset, DialogueAssetInstance>
{
    protected override DialogueAssetInstance? Find(DialogueAsset value) => DataHub.Dialogues[value];

    protected override DialogueAssetInstanceContext ContextOf(DialogueAssetInstance value) => value.Context;
}

/// <summary>Shows a chapter to everything below it.</summary>
public sealed class DialogueCollectionAssetInstanceContextHolder
    : AssetInstanceContextHolder<DialogueCollectionAssetInstanceContext, DialogueCollectionAsset, DialogueCollectionAssetInstance>
{
    protected override DialogueCollectionAssetInstance? Find(DialogueCollectionAsset value) => DataHub.DialogueCollections[value];

    protected override DialogueCollectionAssetInstanceContext ContextOf(DialogueCollectionAssetInstance value) => value.Context;
}

/// <summary>Hands a tale's reward down.</summary>
public sealed class DialogueRewardSetter : HolderContextSetter<DialogueAssetInstanceContext>
{
    /// <summary>Shows the reward to everything below it.</summary>
    [Authored(Required = true)] public CurrencyContextHolder rewardContextHolder;

    protected override bool Set(DialogueAssetInstanceContext context)
    {
        var tale = context.Instance!;
        if (tale.rewardAmount < 1) return false;
        rewardContextHolder.SetContext(tale.rewardId, tale.rewardAmount);
        return true;
    }

    protected override void Clear() => rewardContextHolder?.RemoveContext();
}
