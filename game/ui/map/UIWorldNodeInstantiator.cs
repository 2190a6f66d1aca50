namespace Stellan.Beta;

/// <summary>Keeps a place on a page for a node, which is made when the place comes near the view.</summary>
public sealed class UIWorldNodeInstantiator : Component
{
    /// <summary>Nodes stand ready a little beyond the view: so far from its middle, in heights of it.</summary>
    private const float Reach = 0.6f;

    /// <summary>The stage that stands here.</summary>
    [Authored] public GameStageDefinition? gameStage;

    /// <summary>Guides can point here: where a lane's stage is chosen, and on the world map.</summary>
    [Authored] public bool hasGameStageSelectGuideOverlayTracker, hasWorldGuideOverlayTracker;

    /// <summary>What the place is to guides.</summary>
    [Authored] public TrackerType trackerType;

    /// <summary>A copy of it stands there as soon as the place comes near the view.</summary>
    [Authored(Required = true)] public Lazy<UIWorldAbstractNode?> node;

    /// <summary>Things of the page that belong to the node from then on.</summary>
    [Authored] public RectShape[] extraChilds = [];

    private ScrollView? _scrollRect;

    public RectShape Rect => (RectShape)Transform;

    protected override void OnCreate()
    {
        if (Owner.GetAbove<IWorld>() is not { } world) return;
        if (!node.Value!.IsOn(world))
        {
            Owner.Destroy();
            return;
        }
        bool isTracked = world.Type == IWorld.WorldType.World ? hasWorldGuideOverlayTracker : hasGameStageSelectGuideOverlayTracker;
        if (isTracked) Owner.Add(new UIGuideOverlayTracker { type = trackerType });
        _scrollRect = Owner.GetAbove<ScrollView>();
    }

    protected override void OnFrame() => Refresh();

    private void Refresh()
    {
        if (_scrollRect is not { Viewport: var viewport }) return;
        if (Math.Abs(viewport.ToLocal(Transform.WorldPosition).Y) > viewport.Height * Reach) return;
        Enabled = false;
        var copy = node.Value!.Copy(Owner);
        copy.Prepare(this);
        foreach (var child in extraChilds) child.Owner.SetParent(copy.Owner, keepsWorldPlace: true);
    }
}
