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
public sealed class DialogueManagerContextHolder : ManagerContextHolder<DialogueManagerContext>
{
    protected override DialogueManagerContext Find() => ProjectManager.I.Dialogue.Context;
}

/// <summary>Whether the reward of the goal waits.</summary>
public sealed class GuideManagerContextHolder : ManagerContextHolder<ProjectManager.GuideModule.GuideModuleContext>
{
    protected override ProjectManager.GuideModule.GuideModuleContext Find() => ProjectManager.I.Guide.Context;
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
    private ProjectManager.GuideModule? _module;

    protected override void OnEnable()
    {
        _module = ProjectManager.I.Guide;
        _module.onPropertyChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable() => _module!.onPropertyChanged -= Refresh;

    private void Refresh() => Context = _module!.Current?.Context;
}

/// <summary>Shows a tale to everything below it.</summary>
public sealed class DialogueAssetInstanceContextHolder : ContextHolder<DialogueAssetInstanceContext>
{
    /// <summary>What it shows from the start.</summary>
    [Authored] public DialogueAsset? asset;

    public DialogueAsset? Asset { get; private set; }

    public DialogueAssetInstance? AssetInstance { get; private set; }

    public void SetContext(DialogueAsset? value)
    {
        if (value != null) SetContext(DataHub.Dialogues[value]);
    }

    public void SetContext(DialogueAssetInstance? instance)
    {
        if (instance != null) (Asset, AssetInstance, Context) = (instance.Asset, instance, instance.Context);
    }

    public void RemoveContext() => (Asset, AssetInstance, Context) = (null, null, null);

    protected override void OnCreate() => SetContext(asset);

    protected override void OnDestroy() => RemoveContext();
}

/// <summary>Shows a chapter to everything below it.</summary>
public sealed class DialogueCollectionAssetInstanceContextHolder : ContextHolder<DialogueCollectionAssetInstanceContext>
{
    /// <summary>What it shows from the start.</summary>
    [Authored] public DialogueCollectionAsset? asset;

    public DialogueCollectionAsset? Asset { get; private set; }

    public DialogueCollectionAssetInstance? AssetInstance { get; private set; }

    public void SetContext(DialogueCollectionAsset? value)
    {
        if (value != null) SetContext(DataHub.DialogueCollections[value]);
    }

    public void SetContext(DialogueCollectionAssetInstance? instance)
    {
        if (instance != null) (Asset, AssetInstance, Context) = (instance.Asset, instance, instance.Context);
    }

    public void RemoveContext() => (Asset, AssetInstance, Context) = (null, null, null);

    protected override void OnCreate() => SetContext(asset);

    protected override void OnDestroy() => RemoveContext();
}

/// <summary>Hands a tale's reward down.</summary>
public sealed class DialogueRewardSetter : HolderContextSetter<DialogueAssetInstanceContext>
{
    /// <summary>Gets the reward.</summary>
    [Authored(Required = true)] public CurrencyContextHolder? rewardContextHolder;

    protected override bool Set(DialogueAssetInstanceContext context)
    {
        var tale = context.Instance!;
        if (tale.rewardAmount < 1) return false;
        rewardContextHolder!.SetContext(tale.rewardId, tale.rewardAmount);
        return true;
    }

    protected override void Clear() => rewardContextHolder?.RemoveContext();
}
