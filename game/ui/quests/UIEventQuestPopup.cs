namespace Stellan.Beta;

public readonly record struct UIEventQuestRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows the quests of an event's world.</summary>
public sealed class UIEventQuestPopup : AbstractUIPopupCanvas<UIEventQuestPopup, UIEventQuestRegistry>
{
    /// <summary>The category of the quests.</summary>
    [Authored] public QuestCategory type = QuestCategory.Event;

    /// <summary>Lists the quests that are neither daily nor repeating.</summary>
    [Authored(Required = true)] public UIQuestList list;

    /// <summary>Claims all rewards of the category, including those of quests that aren't listed.</summary>
    public void CompleteAll() => StellanManager.I.Quest.CompleteQuests(type);

    /// <summary>Tells the player that there is nothing to claim.</summary>
    public void OnDisabledClick() => UIMessageOverlay.ShowRefusal("Quests.NothingToClaim");

    protected override void ConstructPopup() => launchAction += () =>
    {
        var quests = StellanManager.I.Quest.FindAll(q => q.category == type);
        list.Show(quests.FindAll(static q => q.type == QuestType.Achievement), quests);
    };
}
