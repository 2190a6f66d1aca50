namespace Stellan.Beta;

/// <summary>Shows where quests wait to be claimed to everything below it.</summary>
public sealed class QuestManagerContextHolder : ContextHolder<QuestManagerContext>
{
    protected override void OnCreate() => Context = StellanManager.I.Quest.Context;
}

/// <summary>Shows the blessings to everything below it.</summary>
public sealed class BuffManagerContextHolder : ContextHolder<BuffManagerContext>
{
    protected override void OnCreate() => Context = StellanManager.I.Buff.Context;
}

/// <summary>Shows what plays by itself to everything below it.</summary>
public sealed class AutomationManagerContextHolder : ContextHolder<AutomationManagerContext>
{
    protected override void OnCreate() => Context = StellanManager.I.Automation.Context;
}

/// <summary>Shows a quest to everything below it.</summary>
public sealed class QuestContextHolder : ContextHolder<QuestContext>
{
    /// <summary>What it shows from the start.</summary>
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

/// <summary>Shows a card and its boxes to everything below it.</summary>
public sealed class StampContextHolder : ContextHolder<StampContext>
{
    /// <summary>Shown from the start; without one the code says which.</summary>
    [Authored] public StampAsset? stamp;

    /// <summary>A holder for each box; no more than the shortest sheet has.</summary>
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

/// <summary>Shows one box of a card to everything below it.</summary>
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
