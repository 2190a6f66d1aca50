namespace Stellan.Alpha;

/// <summary>Waits for the player's first visit somewhere and says a few words about it. Then it is done for good.</summary>
public abstract class AbstractVisitQuestAsset : AbstractTutorialQuestAsset
{
    /// <summary>A tale that the visit releases, if any.</summary>
    [Authored] public DialogueAsset? dialogueAsset;
}

public abstract class AbstractVisitQuest(AbstractVisitQuestAsset asset) : AbstractQuest(asset)
{
    public string dialogueAssetId => asset.dialogueAsset?.ID ?? "";

    /// <summary>Goals come first: while one of them speaks or points, no visit begins, and without them nobody explains anything.</summary>
    protected static bool IsQuiet => ProjectManager.I.Guide is { Current: not null, IsLeading: false };

    protected sealed override void OnInitialize()
    {
        if (IsComplete) ReleaseTale();
        else Watch();
    }

    protected override void OnComplete(int count)
    {
        base.OnComplete(count);
        ReleaseTale();
    }

    protected abstract void Watch();

    /// <summary>Speaks, and is done with the first reward or at the end.</summary>
    protected void Say(List<Dialogue> lines) => SettingHub.I.UI.OpenDialogueOverlay(lines, Finish, Finish, () => Instance != null && !IsComplete);

    protected void Finish()
    {
        if (Instance == null) return;
        Achieve();
        Complete();
    }

    /// <summary>Speaks at the first message that is meant.</summary>
    protected void SayAt<TMessage>(List<Dialogue> lines, Func<TMessage, bool> isMeant) => Listen<TMessage>(message =>
    {
        if (IsComplete || !IsQuiet || !isMeant(message)) return false;
        Floor.LeaveFights();
        Say(lines);
        return true;
    });

    private void ReleaseTale()
    {
        if (dialogueAssetId.Length > 0) PingSystem.Ping(Instance, new DialogueUnlockRequest(dialogueAssetId));
    }
}

/// <summary>A visit with a place to point at: some words, the hand, and some more words behind the touch.</summary>
public abstract class AbstractPointedVisitQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>Said before the hand comes, and behind the touch.</summary>
    [Authored] public List<Dialogue> opening = [], closing = [];
}

public abstract class AbstractPointedVisitQuest(AbstractPointedVisitQuestAsset asset, TrackerType target) : AbstractVisitQuest(asset)
{
    private bool isEnqueued;

    /// <summary>The feature is open.</summary>
    protected abstract bool IsUnlocked { get; }

    protected abstract AbstractUICanvas? Window { get; }

    /// <summary>Of several places in one window the first on the list speaks first.</summary>
    protected sealed override void Watch() => Listen<UICanvasActivateBegin>(message =>
    {
        if (IsComplete || isEnqueued || !IsUnlocked || !IsQuiet || message.canvas != Window) return false;
        isEnqueued = true;
        Enqueue();
        return true;
    }, order: Instance!.Index);

    /// <summary>Begins as soon as the window has opened.</summary>
    protected abstract void Enqueue();

    /// <summary>Brings the place into view.</summary>
    protected virtual void Seek() { }

    protected void Begin()
    {
        Floor.LeaveFights();
        SettingHub.I.UI.OpenDialogueOverlay(asset.opening, Point, null, IsStillThere);
    }

    private void Point() => GuidePointer.Begin(new GuidePointing(target) { IsWanted = IsStillThere, Seek = Seek, OnTap = () => Say(asset.closing) });

    private bool IsStillThere() => Instance != null && !IsComplete && Window is { Owner.IsActive: true };
}
