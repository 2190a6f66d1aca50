namespace Stellan.Beta;

public readonly record struct UIRoguelikeRewardRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Lists the rewards for the floors. When one has been taken, the list moves on to the next.</summary>
public sealed class UIRoguelikeRewardPopup : AbstractUIPopupCanvas<UIRoguelikeRewardPopup, UIRoguelikeRewardRegistry>
{
    /// <summary>A row for each reward.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    private bool isDirty;

    /// <summary>Index of the marked reward.</summary>
    public int Index { get; private set; }

    protected override void ConstructPopup()
    {
        Listen<QuestComplete>(OnQuestComplete);
        launchAction += () =>
        {
            Index = GetIndex();
            scrollView.startingIndex = Index;
            scrollView.Length = StellanManager.I.roguelikeCollection.Count;
        };
    }

    protected override void OnFrame()
    {
        if (!isDirty) return;
        isDirty = false;
        Index = GetIndex();
        scrollView.Move(Index);
    }

    /// <summary>Returns the next reward that can be taken, or else the one that was taken last.</summary>
    private static int GetIndex()
    {
        var collection = StellanManager.I.roguelikeCollection;
        for (int i = 0; i < collection.Count; i++)
            if (StellanManager.I.Quest[collection[i].Id] is { IsComplete: false } quest) return quest.IsAchieved ? i : Math.Max(0, i - 1);
        return Math.Max(0, collection.Count - 1);
    }

    private bool OnQuestComplete(QuestComplete e) =>
        IsActive && StellanManager.I.Quest.TryGetValue(e.questId, out var quest) && quest.category == QuestCategory.Roguelike && (isDirty = true);
}

/// <summary>The reward for a floor.</summary>
public sealed class UIRoguelikeRewardPopupItem : InfiniteScrollViewItem
{
    /// <summary>Provides the floor's reward, and whether it can be taken, to everything below it.</summary>
    [Authored(Required = true)] public QuestContextHolder questContextHolder;

    /// <summary>Lines that lead to the next row.</summary>
    [Authored] public RectShape[] links = [];

    /// <summary>Shown around the marked reward.</summary>
    [Authored(Required = true)] public RectShape focusFrame;

    protected override void OnSetItem()
    {
        var collection = StellanManager.I.roguelikeCollection;
        questContextHolder.SetContext(StellanManager.I.Quest[collection[contentIndex].Id]);
        foreach (var link in links) link.Owner.ActiveSelf = contentIndex < collection.Count - 1;
        focusFrame.Owner.ActiveSelf = contentIndex == Owner.GetAbove<UIRoguelikeRewardPopup>()!.Index;
    }
}
