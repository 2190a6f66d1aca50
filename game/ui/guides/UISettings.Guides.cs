namespace Stellan.Beta;

// The story's talk, the pointing hand and the village.
public sealed partial class UISettings
{
    /// <summary>Points at a part of a screen.</summary>
    [Authored] public Lazy<UIGuideOverlay?>? guideOverlay;

    /// <summary>Lets somebody speak.</summary>
    [Authored] public Lazy<UIDialogueOverlay?>? dialogueOverlay;

    /// <summary>The village: all chapters of the story.</summary>
    [Authored] public Lazy<UIVillagePopup?>? villagePopup;

    /// <summary>The tales of a chapter.</summary>
    [Authored] public Lazy<UIArchiveDetailPopup?>? archiveDetailPopup;

    public UIGuideOverlay OpenGuideOverlay() => UIGuideOverlay.Open(new UIGuideRegistry(Template(guideOverlay)));

    /// <summary>Somebody speaks as soon as nothing else asks for the player. Texts wait for each other, and at home for the end of a boss; those that open a lesson do so everywhere.</summary>
    /// <param name="dialogues">What is said and given, in its order.</param>
    /// <param name="onFinish">Runs once when the player has read or skipped everything and the screen has gone, at once after an empty list.</param>
    /// <param name="onGrant">Runs when a reward in the text was given, before it is saved; after a skip once in any case.</param>
    /// <param name="begin">Asked when the text's turn has come; false drops it with all its actions.</param>
    /// <param name="isOpening">A lesson begins with it: it waits at home until that suits the player.</param>
    public void OpenDialogueOverlay(IReadOnlyList<Dialogue> dialogues, Action? onFinish, Action? onGrant, Func<bool>? begin = null, bool isOpening = false)
    {
        Dialogue[] lines = [.. dialogues];
        Floor.Ask(isOpening ? Turn.Goal : Turn.Talk, Begin, onFinish, lines.Length == 0 && !isOpening ? null : IsReady);
        // Where the player was shown something in the dark, it isn't lit up in between.
        if (isOpening && GuideShade.IsDark) Floor.Hurry(Turn.Goal);

        // Where gold may save somebody from a boss, nobody speaks over that, nor leads away from it. Who is elsewhere isn't held there, either.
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
