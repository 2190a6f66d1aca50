namespace Stellan.Beta;

/// <summary>Marks the place of a node on a page. The node is created when the place comes near the view.</summary>
public sealed class UIWorldNodeInstantiator : Component
{
    /// <summary>
    /// Distance from the view's middle, in heights of the view, within which nodes are created. It reaches a little beyond the view.
    /// </summary>
    private const float Reach = 0.6f;

    /// <summary>The stage at this place.</summary>
    [Authored] public GameStageDefinition? gameStage;

    /// <summary>Whether guides can point here on the map where a lane's stage is chosen, and on the world map.</summary>
    [Authored] public bool hasGameStageSelectGuideOverlayTracker, hasWorldGuideOverlayTracker;

    /// <summary>Identifies the place to guides.</summary>
    [Authored] public TrackerType trackerType;

    /// <summary>Template of the node.</summary>
    [Authored(Required = true)] public Lazy<UIWorldAbstractNode?> node;

    /// <summary>Objects of the page that become children of the node when it is created.</summary>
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
