namespace Stellan.Beta;

public readonly record struct UIVillageRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The village: all chapters of the story, to be read again.</summary>
public sealed class UIVillagePopup : AbstractUIPopupCanvas<UIVillagePopup, UIVillageRegistry>
{
    /// <summary>The list of chapters.</summary>
    [Authored(Required = true)] public UIArchiveComponent archive;

    /// <summary>What is closed says what opens it.</summary>
    public void ShowClosed() => UIMessageOverlay.ShowRefusal(SettingHub.I.Dialogue.lockedMsgKey);

    protected override void ConstructPopup()
    {
        launchAction += () => archive.Activate();
        ejectAction += () => archive.Deactivate();
    }
}

/// <summary>The list of chapters. It begins at the first that isn't finished.</summary>
public sealed class UIArchiveComponent : Component
{
    /// <summary>Holds a row for each chapter.</summary>
    [Authored] public InfiniteScrollView? scrollView;

    public void Activate()
    {
        if (scrollView == null) return;
        var chapters = DataHub.DialogueCollections;
        scrollView.Length = chapters.Count;
        int open = chapters.ToList().FindIndex(static c => !c.IsComplete);
        if (open >= 0) scrollView.startingIndex = open;
    }

    public void Deactivate() { }
}

/// <summary>A chapter in the list.</summary>
public sealed class UIVillagePopupArchiveCollectionItem : InfiniteScrollViewItem
{
    /// <summary>Shows it to everything below it.</summary>
    [Authored(Required = true)] public DialogueCollectionAssetInstanceContextHolder contextHolder;

    /// <summary>Says what opens it.</summary>
    [Authored(Required = true)] public Label goal;

    protected override void OnSetItem()
    {
        var chapter = DataHub.DialogueCollections[contentIndex];
        contextHolder.SetContext(chapter);
        if (!chapter.IsUnlocked) TaleLock.Explain(goal, chapter.dialogues);
    }
}
