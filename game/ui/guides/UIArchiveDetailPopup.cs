namespace Stellan.Beta;

public readonly record struct UIArchiveDetailRegistry(SceneObject Prefab, DialogueCollectionAssetInstance dialogueCollectionAssetInstance) : IUICanvasRegistry;

/// <summary>Lists the tales of a chapter. It keeps the next one with a reward in view.</summary>
public sealed class UIArchiveDetailPopup : AbstractUIPopupCanvas<UIArchiveDetailPopup, UIArchiveDetailRegistry>
{
    /// <summary>Provides the chapter to everything below it.</summary>
    [Authored(Required = true)] public DialogueCollectionAssetInstanceContextHolder contextHolder;

    /// <summary>Contains a row for each tale.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>The button "Take all", while there are rewards to take and while there are none.</summary>
    [Authored(Required = true)] public SceneObject completeAllEnabledButton, completeAllDisabledButton;

    private int dirtyIndex = -1;
    private bool isButtonsDirty = true;

    public DialogueCollectionAssetInstance DialogueCollectionAssetInstance => Registry.dialogueCollectionAssetInstance;

    public IReadOnlyList<DialogueAsset> DialogueAssets => DialogueCollectionAssetInstance.dialogues;

    private List<DialogueAssetInstance> Tales => [.. DialogueAssets.Select(static d => DataHub.Dialogues[d]!)];

    /// <summary>Returns the index of the next tale with a reward, or else of the last unlocked one.</summary>
    public int GetFocusIndex(int start)
    {
        var tales = Tales;
        int next = tales.FindIndex(start, static t => t.IsGrantable);
        if (next >= 0) return next;
        int closed = tales.FindIndex(start, static t => !t.IsUnlocked);
        return closed >= 0 ? Math.Max(closed - 1, 0) : tales.Count - 1;
    }

    /// <summary>Takes all rewards of the chapter.</summary>
    public void CompleteAll()
    {
        var rewards = new List<AbstractWrapper?>();
        foreach (var tale in Tales)
            if (tale.TrySettle(out var reward)) rewards.Merge(reward);
        if (rewards.Count > 0) WrapperExtensions.Grant(rewards, null, null, alwaysSaves: true);
    }

    public void Exit() => Dispose();

    /// <summary>Tells the player what unlocks a locked tale.</summary>
    public void ShowClosed() => UIMessageOverlay.ShowRefusal(SettingHub.I.Dialogue.lockedMsgKey);

    public void ShowNothingWaits() => UIMessageOverlay.ShowRefusal("Story.NothingWaits");

    protected override void ConstructPopup()
    {
        activateAction += () => contextHolder.SetContext(DialogueCollectionAssetInstance);
        Listen<DialogueGrantComplete>(OnGranted);
        launchAction += () =>
        {
            scrollView.Length = DialogueAssets.Count;
            scrollView.startingIndex = GetFocusIndex(0);
        };
    }

    protected override void OnFrame()
    {
        if (dirtyIndex >= 0)
        {
            scrollView.Move(GetFocusIndex(dirtyIndex));
            dirtyIndex = -1;
        }
        if (!isButtonsDirty) return;
        isButtonsDirty = false;
        bool canTake = Tales.Exists(static t => t.IsGrantable);
        (completeAllEnabledButton.ActiveSelf, completeAllDisabledButton.ActiveSelf) = (canTake, !canTake);
    }

    private bool OnGranted(DialogueGrantComplete message)
    {
        if (!IsActive) return false;
        dirtyIndex = DialogueAssets.ToList().FindIndex(d => d.ID == message.dialogueAssetId);
        isButtonsDirty = true;
        return true;
    }
}

/// <summary>A row with a tale of the chapter.</summary>
public sealed class UIArchiveDetailPopupItem : InfiniteScrollViewItem
{
    /// <summary>Provides the tale to everything below it.</summary>
    [Authored(Required = true)] public DialogueAssetInstanceContextHolder contextHolder;

    /// <summary>Says what unlocks the tale.</summary>
    [Authored(Required = true)] public Label goal;

    protected override void OnSetItem()
    {
        var tale = Owner.GetAbove<UIArchiveDetailPopup>()!.DialogueAssets[contentIndex];
        contextHolder.SetContext(tale);
        if (DataHub.Dialogues[tale] is { IsUnlocked: false }) TaleLock.Explain(goal, [tale]);
    }
}
