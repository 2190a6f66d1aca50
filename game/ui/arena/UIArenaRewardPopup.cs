namespace Stellan.Beta;

public readonly record struct UIArenaRewardRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Lists the rewards for the tiers, which can be taken once per season. The player's own tier is marked.</summary>
public sealed class UIArenaRewardPopup : AbstractUIPopupCanvas<UIArenaRewardPopup, UIArenaRewardRegistry>
{
    /// <summary>A row for each tier.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    private bool isScrollViewDirty;
    private ArenaTier? currentTier;

    /// <summary>The player's tier when the popup was opened.</summary>
    public ArenaTier CurrentTier => currentTier ??= ProjectManager.I.Arena.GetMyTier()!;

    public void OnTierTabClick() => scrollView.Move(CurrentTier.GetIndex());

    protected override void ConstructPopup()
    {
        Listen<QuestComplete>(OnQuestComplete);
        launchAction += () =>
        {
            scrollView.startingIndex = CurrentTier.GetIndex();
            scrollView.Length = StellanManager.I.arenaCollection.Count;
        };
    }

    protected override void OnFrame()
    {
        if (!isScrollViewDirty) return;
        isScrollViewDirty = false;
        OnTierTabClick();
    }

    private bool OnQuestComplete(QuestComplete e) =>
        IsActive && StellanManager.I.Quest.TryGetValue(e.questId, out var quest) && quest.category == QuestCategory.Arena && (isScrollViewDirty = true);
}

/// <summary>The reward for a tier.</summary>
public sealed class UIArenaRewardPopupTierItem : InfiniteScrollViewItem
{
    /// <summary>Provides the tier's reward, and whether it can be taken, to everything below it.</summary>
    [Authored(Required = true)] public QuestContextHolder questContextHolder;

    /// <summary>Lines that lead to the next tier.</summary>
    [Authored] public RectShape[] links = [];

    /// <summary>Shown around the player's tier.</summary>
    [Authored(Required = true)] public RectShape focusFrame;

    /// <summary>Shows the tier's badge. Hidden for quests that ask for something else.</summary>
    [Authored(Required = true)] public Image badge;

    protected override void OnSetItem()
    {
        var collection = StellanManager.I.arenaCollection;
        var quest = StellanManager.I.Quest[collection[contentIndex].Id];
        questContextHolder.SetContext(quest);
        var tier = quest.Core as ArenaTierQuest;
        bool leadsOn = tier != null && contentIndex < collection.Count - 1 && StellanManager.I.Quest[collection[contentIndex + 1].Id].Core is ArenaTierQuest;
        foreach (var link in links) link.Owner.ActiveSelf = leadsOn;
        focusFrame.Owner.ActiveSelf = tier?.arenaTierId == Owner.GetAbove<UIArenaRewardPopup>()!.CurrentTier.nameKey;
        badge.Owner.ActiveSelf = tier != null;
        badge.Sprite = tier?.icon;
    }
}
