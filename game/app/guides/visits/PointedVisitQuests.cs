namespace Stellan.Alpha;

/// <summary>Shows the house of the artifacts.</summary>
public sealed class ArtifactTutorialQuestAsset : AbstractPointedVisitQuestAsset
{
    public override AbstractQuest GetScript() => new ArtifactTutorialQuest(this);
}

public sealed class ArtifactTutorialQuest(ArtifactTutorialQuestAsset asset) : AbstractPointedVisitQuest(asset, TrackerType.KingdomArtifact)
{
    protected override bool IsUnlocked => ProjectManager.I.UI.IsArtifactUnlocked;

    protected override AbstractUICanvas? Window => UIKingdomWindow.I;

    protected override void Enqueue() => ProjectManager.I.StartRoutine(BeginInKingdom());

    /// <summary>Begins after the screens that open automatically in the kingdom have closed.</summary>
    private IEnumerator<Wait?> BeginInKingdom()
    {
        do yield return null;
        while (Window is { Owner.IsActive: true } && ProjectManager.I.UI.TargetEscape != Window);
        Begin();
    }
}

/// <summary>A visit on the map. The map's window begins only one of them each time it opens.</summary>
public abstract class AbstractWorldVisitQuest(AbstractPointedVisitQuestAsset asset, TrackerType target) : AbstractPointedVisitQuest(asset, target)
{
    protected sealed override AbstractUICanvas? Window => UIWorldWindow.I;

    protected sealed override void Enqueue() => UIWorldWindow.I!.launchQueue.Enqueue(Begin);

    /// <summary>Index of the map's page that contains the place.</summary>
    protected virtual int Page => 0;

    protected sealed override void Seek()
    {
        UIWorldWindow.I!.MoveDimension(Page);
        MoveTo(UIWorldWindow.I);
    }

    protected abstract void MoveTo(UIWorldWindow world);
}

/// <summary>Shows the gold cave.</summary>
public sealed class GoldTutorialQuestAsset : AbstractPointedVisitQuestAsset
{
    public override AbstractQuest GetScript() => new GoldTutorialQuest(this);
}

public sealed class GoldTutorialQuest(GoldTutorialQuestAsset asset) : AbstractWorldVisitQuest(asset, TrackerType.WorldGold)
{
    protected override bool IsUnlocked => ProjectManager.I.UI.IsGoldUnlocked;

    protected override void MoveTo(UIWorldWindow world) => world.MoveToGold();
}

/// <summary>Shows the first keeper in the far lands who can be fought.</summary>
public sealed class KeeperTutorialQuestAsset : AbstractPointedVisitQuestAsset
{
    public override AbstractQuest GetScript() => new KeeperTutorialQuest(this);
}

public sealed class KeeperTutorialQuest(KeeperTutorialQuestAsset asset) : AbstractWorldVisitQuest(asset, TrackerType.WorldKeeper)
{
    /// <summary>Only for players who haven't defeated a keeper yet.</summary>
    protected override bool IsUnlocked => NodeContext.FindKeeper() != null && !NodeFactory.Instance.Instances.Values.Any(static n => n.IsConquered);

    protected override int Page => 1;

    protected override void MoveTo(UIWorldWindow world)
    {
        if (UIGuideOverlayTracker.GetTracker(TrackerType.WorldKeeper) is { } keeper) world.MoveRequest(keeper.Rect, UIScrollViewContentSnapper.SnappingType.Elastic);
    }
}

/// <summary>Shows where expeditions begin.</summary>
public sealed class RoguelikeTutorialQuestAsset : AbstractPointedVisitQuestAsset
{
    public override AbstractQuest GetScript() => new RoguelikeTutorialQuest(this);
}

public sealed class RoguelikeTutorialQuest(RoguelikeTutorialQuestAsset asset) : AbstractWorldVisitQuest(asset, TrackerType.WorldRoguelike)
{
    protected override bool IsUnlocked => ProjectManager.I.UI.IsRoguelikeUnlocked;

    protected override void MoveTo(UIWorldWindow world) => world.MoveToRoguelike();
}
