namespace Stellan.Beta;

/// <summary>Provides which lists contain quests with waiting rewards to all objects below it.</summary>
public sealed class QuestManagerContextHolder : ContextHolder<QuestManagerContext>
{
    protected override void OnCreate() => Context = StellanManager.I.Quest.Context;
}

/// <summary>Provides the state of the blessings to all objects below it.</summary>
public sealed class BuffManagerContextHolder : ContextHolder<BuffManagerContext>
{
    protected override void OnCreate() => Context = StellanManager.I.Buff.Context;
}

/// <summary>Provides the state of the automatic features to all objects below it.</summary>
public sealed class AutomationManagerContextHolder : ContextHolder<AutomationManagerContext>
{
    protected override void OnCreate() => Context = StellanManager.I.Automation.Context;
}

/// <summary>Provides a quest to all objects below it.</summary>
public sealed class QuestContextHolder : ContextHolder<QuestContext>
{
    /// <summary>The quest that is shown from the start.</summary>
    [Authored] public AbstractQuestAsset? quest;

    public AbstractQuestAsset? Asset { get; private set; }

    public Quest? Quest { get; private set; }

    public void SetContext() => SetContext(quest);

    public void SetContext(AbstractQuestAsset? asset)
    {
        if (asset != null) SetContext(StellanManager.I.Quest[asset.Id]);
    }

    public void SetContext(Quest? value)
    {
        if (value == null) return;
        RemoveContext();
        (Asset, Quest) = (value.asset, value);
        value.Context?.Watch(true);
        Context = value.Context;
    }

    public void RemoveContext()
    {
        if (Context is not { } old) return;
        (Asset, Quest) = (null, null);
        Context = null;
        old.Watch(false);
    }

    protected override void OnCreate() => SetContext();

    protected override void OnDestroy() => RemoveContext();
}

/// <summary>Provides a stamp card and its boxes to all objects below it.</summary>
public sealed class StampContextHolder : ContextHolder<StampContext>
{
    /// <summary>The card that is shown from the start. If left out, code has to set one.</summary>
    [Authored] public StampAsset? stamp;

    /// <summary>The holders of the boxes. There can't be more of them than boxes on the shortest sheet.</summary>
    [Authored] public StampNodeContextHolder[] nodes = [];

    public void SetContext()
    {
        if (stamp == null) return;
        RemoveContext();
        var context = new StampContext();
        context.Initialize(stamp);
        Context = context;
        for (int i = 0; i < nodes.Length; i++) nodes[i].SetContext(stamp, i);
    }

    public void RemoveContext()
    {
        if (Context is not { } old) return;
        foreach (var node in nodes) node.RemoveContext();
        Context = null;
        old.Deinitialize();
    }

    protected override void OnCreate() => SetContext();

    protected override void OnDestroy() => RemoveContext();
}

/// <summary>Provides a box of a stamp card to all objects below it.</summary>
public sealed class StampNodeContextHolder : ContextHolder<StampNodeContext>
{
    public void SetContext(StampAsset stamp, int index)
    {
        var context = Context ?? new StampNodeContext();
        context.Initialize(stamp, index);
        if (Context == null) Context = context;
    }

    public void RemoveContext()
    {
        if (Context is not { } old) return;
        Context = null;
        old.Deinitialize();
    }

    protected override void OnDestroy() => RemoveContext();
}
