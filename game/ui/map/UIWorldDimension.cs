namespace Stellan.Beta;

/// <summary>A page of the world map.</summary>
public sealed class UIWorldDimension : Component, IPingSender
{
    /// <summary>
    /// Places to which the map scrolls once, instead of to the next stage: on the world map, and on the map where a lane's stage is chosen.
    /// </summary>
    [Authored] public RectShape? worldFrontierOverride, gameStageSelectFrontierOverride;

    /// <summary>The stages, in the order in which the player wins them.</summary>
    [Authored] public UIWorldNodeInstantiator?[] items = [];

    /// <summary>The special places.</summary>
    [Authored] public UIWorldUniqueNode?[] uniqueNodes = [];

    private IWorld _parent = null!;
    private bool _hasStarted;
    private bool _hasMoved;

    public int Index { get; set; }

    public RectShape Rect => (RectShape)Transform;

    /// <summary>Scrolls to the stage that the player can win next.</summary>
    public void ToFrontier(IWorld.WorldType type)
    {
        var place = type == IWorld.WorldType.World ? worldFrontierOverride : gameStageSelectFrontierOverride;
        if (place == null) place = FindFrontier()?.Rect;
        else if (_hasMoved) return;
        else _hasMoved = true;
        if (place != null) _parent.MoveRequest(place);
    }

    public void ToStage(GameStage stage)
    {
        if (FindPlace(stage) is { } place) _parent.MoveRequest(place);
    }

    /// <summary>Returns the place of a stage on this page, even if it isn't one of the lanes' stages.</summary>
    public RectShape? FindPlace(GameStage stage) => Owner.AllBelow<UIWorldNodeInstantiator>(false).Find(i => i.gameStage?.Id == stage.Id)?.Rect;

    public bool TryFindUniqueNode(UIWorldUniqueNode.ItemType type, [NotNullWhen(true)] out UIWorldUniqueNode? node) =>
        (node = Array.Find(uniqueNodes, n => n is { Exists: true } && n.type == type)) != null;

    protected override void OnCreate() => _parent = Owner.GetAbove<IWorld>()!;

    protected override void OnEnable()
    {
        if (_hasStarted) TellEnter();
    }

    protected override void OnStart()
    {
        _hasStarted = true;
        TellEnter();
    }

    private void TellEnter() => PingSystem.Ping(this, new DimensionEnter(_parent, Index));

    /// <summary>
    /// Returns the first stage that is neither cleared nor played by a lane, or the one before it while that stage is locked.
    /// </summary>
    private UIWorldNodeInstantiator? FindFrontier()
    {
        UIWorldNodeInstantiator? before = null;
        foreach (var item in items)
        {
            if (item is not { Exists: true }) continue;
            if (item == items[^1]) return item;
            var stage = GameStageFactory.Instance.Instances[item.gameStage!.Id];
            if (!stage.IsCleared && !stage.HasSlot) return stage.IsUnlocked ? item : before ?? item;
            before = item;
        }
        return Array.Find(items, static i => i is { Exists: true });
    }
}
