namespace Stellan.Alpha;

/// <summary>Waits for the player's first visit to a place and says a few lines about it. Happens only once.</summary>
public abstract class AbstractVisitQuestAsset : AbstractTutorialQuestAsset
{
    /// <summary>The tale that the visit unlocks; none if left out.</summary>
    [Authored] public DialogueAsset? dialogueAsset;
}

public abstract class AbstractVisitQuest(AbstractVisitQuestAsset asset) : AbstractQuest(asset)
{
    public string dialogueAssetId => asset.dialogueAsset?.ID ?? "";

    /// <summary>
    /// Whether no goal speaks or points. Visits wait for goals, and if there are no goals, visits aren't explained either.
    /// </summary>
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

    /// <summary>Says the lines. The visit is completed with the first reward in them or at their end.</summary>
    protected void Say(List<Dialogue> lines) => SettingHub.I.UI.OpenDialogueOverlay(lines, Finish, Finish, () => Instance != null && !IsComplete);

    protected void Finish()
    {
        if (Instance == null) return;
        Achieve();
        Complete();
    }

    /// <summary>Says the lines after the first message that fits the condition.</summary>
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

/// <summary>A visit to a place at which the hand points, with lines before and after the press.</summary>
public abstract class AbstractPointedVisitQuestAsset : AbstractVisitQuestAsset
{
    /// <summary>The lines before the hand appears and after the press.</summary>
    [Authored] public List<Dialogue> opening = [], closing = [];
}

public abstract class AbstractPointedVisitQuest(AbstractPointedVisitQuestAsset asset, TrackerType target) : AbstractVisitQuest(asset)
{
    private bool isEnqueued;

    /// <summary>Whether the feature is unlocked.</summary>
    protected abstract bool IsUnlocked { get; }

    protected abstract AbstractUICanvas? Window { get; }

    /// <summary>Begins when the window opens. If the window has several such places, the first one in the list begins.</summary>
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

    /// <summary>Returns whether the player is still in the window. If not, the visit begins again when the window next opens.</summary>
    private bool IsStillThere()
    {
        if (Window is not { Owner.IsActive: true }) isEnqueued = false;
        return isEnqueued && Instance != null && !IsComplete;
    }
}
