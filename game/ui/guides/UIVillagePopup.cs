namespace Stellan.Beta;

public readonly record struct UIVillageRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The village, where the player can read all chapters of the story again.</summary>
public sealed class UIVillagePopup : AbstractUIPopupCanvas<UIVillagePopup, UIVillageRegistry>
{
    /// <summary>Lists the chapters.</summary>
    [Authored(Required = true)] public UIArchiveComponent archive;

    /// <summary>Tells the player what unlocks a locked chapter.</summary>
    public void ShowClosed() => UIMessageOverlay.ShowRefusal(SettingHub.I.Dialogue.lockedMsgKey);

    protected override void ConstructPopup()
    {
        launchAction += () => archive.Activate();
        ejectAction += () => archive.Deactivate();
    }
}

/// <summary>The list of chapters. It opens at the first one that isn't complete.</summary>
public sealed class UIArchiveComponent : Component
{
    /// <summary>Contains a row for each chapter.</summary>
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

/// <summary>A row with a chapter.</summary>
public sealed class UIVillagePopupArchiveCollectionItem : InfiniteScrollViewItem
{
    /// <summary>Provides the chapter to everything below it.</summary>
    [Authored(Required = true)] public DialogueCollectionAssetInstanceContextHolder contextHolder;

    /// <summary>Says what unlocks the chapter.</summary>
    [Authored(Required = true)] public Label goal;

    protected override void OnSetItem()
    {
        var chapter = DataHub.DialogueCollections[contentIndex];
        contextHolder.SetContext(chapter);
        if (!chapter.IsUnlocked) TaleLock.Explain(goal, chapter.dialogues);
    }
}
