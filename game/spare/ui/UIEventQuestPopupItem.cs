namespace Stellan.Beta;

/// <summary>A row with one of the quests that an event's popup lists.</summary>
public sealed class UIEventQuestPopupItem : InfiniteScrollViewItem
{
    /// <summary>Provides the quest to everything below it.</summary>
    [Authored(Required = true)] public QuestContextHolder contextHolder;

    protected override void OnSetItem() => contextHolder.SetContext(Owner.GetAbove<UIEventQuestPopup>()!.list[contentIndex]);
}
