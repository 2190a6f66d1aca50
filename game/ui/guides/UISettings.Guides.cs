namespace Stellan.Beta;

// Screens for the story's conversations, the guide's hand and the village.
public sealed partial class UISettings
{
    /// <summary>Points at a part of a screen.</summary>
    [Authored] public Lazy<UIGuideOverlay?>? guideOverlay;

    /// <summary>Shows the story's conversations.</summary>
    [Authored] public Lazy<UIDialogueOverlay?>? dialogueOverlay;

    /// <summary>The village: all chapters of the story.</summary>
    [Authored] public Lazy<UIVillagePopup?>? villagePopup;

    /// <summary>Lists the tales of a chapter.</summary>
    [Authored] public Lazy<UIArchiveDetailPopup?>? archiveDetailPopup;

    public UIGuideOverlay OpenGuideOverlay() => UIGuideOverlay.Open(new UIGuideRegistry(Template(guideOverlay)));

    /// <summary>
    /// Starts a conversation as soon as nothing else needs the player's attention. Conversations wait for each other and, at home, for the
    /// end of a fight against a boss. Those that open a lesson wait for it everywhere.
    /// </summary>
    /// <param name="dialogues">The texts and rewards, in their order.</param>
    /// <param name="onFinish">Called once when the player has read or skipped everything and the overlay has closed. For an empty list, it
    /// is called at once.</param>
    /// <param name="onGrant">Called when a reward has been given, before it is saved. After a skip, it is called once in any case.</param>
    /// <param name="begin">Called when the conversation's turn has come. If it returns false, the conversation is dropped with all its
    /// callbacks.</param>
    /// <param name="isOpening">Whether the conversation opens a lesson. It then waits until the player is at home.</param>
    public void OpenDialogueOverlay(IReadOnlyList<Dialogue> dialogues, Action? onFinish, Action? onGrant, Func<bool>? begin = null, bool isOpening = false)
    {
        Dialogue[] lines = [.. dialogues];
        Floor.Ask(isOpening ? Turn.Goal : Turn.Talk, Begin, onFinish, lines.Length == 0 && !isOpening ? null : IsReady);

        // While gold may save a hero from a boss, no conversation covers the home screen or leads away from it. On other screens, only
        // lessons have to wait.
        bool IsReady() => !ProjectManager.I.Guide.IsKeptFromLanes || (!isOpening && ProjectManager.I.UI.TargetEscape is not (UIToursWindow or UIGuideOverlay));

        AbstractUICanvas? Begin()
        {
            if (begin?.Invoke() == false) return null;
            if (lines.Length > 0) return UIDialogueOverlay.Open(new UIDialogueRegistry(Template(dialogueOverlay), lines, onGrant));
            onFinish?.Invoke();
            return null;
        }
    }

    public void OpenVillagePopup() => UIVillagePopup.Open(new UIVillageRegistry(Template(villagePopup)));

    public void OpenArchiveDetailPopup(DialogueCollectionAssetInstance chapter) => UIArchiveDetailPopup.Open(new UIArchiveDetailRegistry(Template(archiveDetailPopup), chapter));
}
