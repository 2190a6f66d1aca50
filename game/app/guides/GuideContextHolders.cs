namespace Stellan.DataBind;

/// <summary>Provides whether the reward of any tale is waiting.</summary>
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

/// <summary>Provides whether the reward of any tale is waiting to all objects below it.</summary>
public sealed class DialogueManagerContextHolder : ContextHolder<DialogueManagerContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Dialogue.Context;
}

/// <summary>Provides whether the goal's reward is waiting to all objects below it.</summary>
public sealed class GuideManagerContextHolder : ContextHolder<ProjectManager.GuideModule.GuideModuleContext>
{
    protected override void OnCreate() => Context = ProjectManager.I.Guide.Context;
}

/// <summary>Provides a goal to all objects below it.</summary>
public sealed class GuideAssetInstanceContextHolder : ContextHolder<GuideAssetInstanceContext>
{
    public void SetContext(GuideAssetInstance? instance)
    {
        if (instance != null) Context = instance.Context;
    }

    public void RemoveContext() => Context = null;

    protected override void OnDestroy() => RemoveContext();
}

/// <summary>Provides the current goal to all objects below it. Has no context if there is none.</summary>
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

/// <summary>Provides a tale to all objects below it.</summary>
public sealed class DialogueAssetInstanceContextHolder : AssetInstanceContextHolder<DialogueAssetInstanceContext, DialogueAsset, DialogueAssetInstance>
{
    protected override DialogueAssetInstance? Find(DialogueAsset value) => DataHub.Dialogues[value];

    protected override DialogueAssetInstanceContext ContextOf(DialogueAssetInstance value) => value.Context;
}

/// <summary>Provides a chapter to all objects below it.</summary>
public sealed class DialogueCollectionAssetInstanceContextHolder
    : AssetInstanceContextHolder<DialogueCollectionAssetInstanceContext, DialogueCollectionAsset, DialogueCollectionAssetInstance>
{
    protected override DialogueCollectionAssetInstance? Find(DialogueCollectionAsset value) => DataHub.DialogueCollections[value];

    protected override DialogueCollectionAssetInstanceContext ContextOf(DialogueCollectionAssetInstance value) => value.Context;
}

/// <summary>Shows a tale's reward.</summary>
public sealed class DialogueRewardSetter : HolderContextSetter<DialogueAssetInstanceContext>
{
    /// <summary>The holder that provides the reward.</summary>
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
