namespace Stellan.Beta;

public readonly record struct UIEventQuestRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The quests of an event's world.</summary>
public sealed class UIEventQuestPopup : AbstractUIPopupCanvas<UIEventQuestPopup, UIEventQuestRegistry>
{
    /// <summary>Only quests that are shown in this list.</summary>
    [Authored] public QuestCategory type = QuestCategory.Event;

    /// <summary>The quests that are no daily or repeating ones.</summary>
    [Authored(Required = true)] public UIQuestList list;

    /// <summary>Takes all rewards of the category, also of quests that aren't listed.</summary>
    public void CompleteAll() => StellanManager.I.Quest.CompleteQuests(type);

    /// <summary>Tells that there is nothing to claim.</summary>
    public void OnDisabledClick() => UIMessageOverlay.ShowRefusal("Quests.NothingToClaim");

    protected override void ConstructPopup() => launchAction += () =>
    {
        var quests = StellanManager.I.Quest.FindAll(q => q.category == type);
        list.Show(quests.FindAll(static q => q.type == QuestType.Achievement), quests);
    };
}
