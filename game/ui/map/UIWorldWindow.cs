namespace Stellan.Beta;

/// <summary>The parameters of the world map: the index of the page to show, or -1 for the page that the player has reached.</summary>
public readonly record struct UIWorldRegistry(SceneObject Prefab, int dimensionIndex = -1) : IUICanvasRegistry;

/// <summary>The world map, which shows stages and special places on a page for each world.</summary>
public sealed class UIWorldWindow : AbstractUIWindowCanvas<UIWorldWindow, UIWorldRegistry>, IWorld
{
    /// <summary>Index from which on pages belong to events.</summary>
    private const int WorldDimensions = 100;

    private const string DungeonContext = "Dungeon";

    private const float PortalHeight = 278;
    private const float PortalHeightWithoutMenu = 40;

    /// <summary>Covers the map while its page changes.</summary>
    [Authored(Required = true)] public Animator overlayAnimator;

    /// <summary>Scrolls the map.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>Contains the ways to other pages.</summary>
    [Authored] public RectShape? portal;

    /// <summary>Shown only in the worlds of the story.</summary>
    [Authored] public RectShape? progressBoard, quickMenu;

    /// <summary>Shows the number of conquered stages.</summary>
    [Authored] public Label? conquerCounter;

    /// <summary>The quick menu's two forms. The menu opens with the simple one.</summary>
    [Authored] public RectShape? simpleViewMenu, fullViewMenu;

    // Kept outside of the object, because a map that hasn't been open for a while is destroyed.
    private static readonly Queue<Action> Waiting = [];

    private WorldPages _pages = null!;
    private bool _isDirty;

    static UIWorldWindow() => World.Resetting += Waiting.Clear;

    /// <summary>Actions to run when the map next opens at the place that the player has reached. Each opening runs one of them.</summary>
    public Queue<Action> launchQueue => Waiting;

    IWorld.WorldType IWorld.Type => IWorld.WorldType.World;

    int IWorld.DimensionIndex => _pages.Index;

    void IWorld.MoveRequest(RectShape rect) => MoveRequest(rect, UIScrollViewContentSnapper.SnappingType.Instant);

    void IWorld.MoveDimension(int index)
    {
        MoveDimension(index);
        MoveToFrontier();
    }

    public void MoveDimension(int index) => _pages.MoveDimension(index);

    /// <summary>Scrolls to the stage that the player can win next.</summary>
    public void MoveToFrontier() => _pages.MoveToFrontier(IWorld.WorldType.World);

    /// <summary>Scrolls to a stage on the page that is shown. A hand points at the stage until the player clicks something.</summary>
    public void ShowStage(GameStage stage)
    {
        _pages.MoveToStage(stage);
        double since = Clock.RealSeconds;
        GuideUsher.Show(() => _pages.Current?.FindPlace(stage), () => Owner.IsActive && Pointer.LastPress.At <= since);
    }

    public void MoveRequest(RectShape item, UIScrollViewContentSnapper.SnappingType type) => _pages.MoveRequest(item, type);

    public void MoveToUniqueNode(UIWorldUniqueNode.ItemType type)
    {
        if (_pages.FindUniqueNode(type, out int index) is not { } node) return;
        MoveDimension(index);
        MoveRequest(node.Rect, UIScrollViewContentSnapper.SnappingType.Elastic);
    }

    public void MoveToInvasion() => MoveToUniqueNode(UIWorldUniqueNode.ItemType.Invasion);
    public void MoveToKingdom() => MoveToUniqueNode(UIWorldUniqueNode.ItemType.Kingdom);
    public void MoveToOverseer() => MoveToUniqueNode(UIWorldUniqueNode.ItemType.Overseer);
    public void MoveToArena() => MoveToUniqueNode(UIWorldUniqueNode.ItemType.Arena);
    public void MoveToGold() => MoveToUniqueNode(UIWorldUniqueNode.ItemType.Gold);
    public void MoveToRoguelike() => MoveToUniqueNode(UIWorldUniqueNode.ItemType.Roguelike);

    public void MoveToSector(SectorType type)
    {
        switch (type)
        {
            case SectorType.Mine: MoveToUniqueNode(UIWorldUniqueNode.ItemType.Mine); break;
            case SectorType.Tower: MoveToUniqueNode(UIWorldUniqueNode.ItemType.Tower); break;
            case SectorType.Hall: MoveToUniqueNode(UIWorldUniqueNode.ItemType.Hall); break;
            case SectorType.Sanctum: MoveToUniqueNode(UIWorldUniqueNode.ItemType.Sanctum); break;
        }
    }

    public void SelectStage(GameStage gameStage)
    {
        var router = SettingHub.I.UI;
        if (!gameStage.IsUnlocked) UIMessageOverlay.ShowRefusal(gameStage.Definition.UnlockConditionKey);
        else if (gameStage.Context?.Id != DungeonContext) router.OpenTrialDetailDisplay(gameStage.Id, gameStage.LevelIndex);
        else if (gameStage.Slot is { } slot) router.OpenTourDetailPopup(slot, UITourDetailDisplay.Layout.HideAllButtons);
        else router.OpenDungeonDetailPopup(gameStage);
    }

    public void OpenBattlepass2Display() => SettingHub.I.UI.OpenBattlepass2Display();

    /// <summary>Changes the page. Called when the overlay covers the map.</summary>
    public void SwitchDimension() => _pages.Switch();

    public override bool Escape()
    {
        SettingHub.I.UI.OpenToursWindow();
        return true;
    }

    protected override void ConstructWindow()
    {
        initializeAction += () => _pages = new WorldPages(scrollView, overlayAnimator) { OnSelected = ShowMenus };
        activateAction += Activate;
        Listen<GameStageConqueredEvent>(OnConquered);
        launchAction += () =>
        {
            if (simpleViewMenu != null) simpleViewMenu.Owner.ActiveSelf = true;
            if (fullViewMenu != null) fullViewMenu.Owner.ActiveSelf = false;
            _isDirty = true;
            Refresh();
        };
        deactivateAction += () => _pages.Forget();
    }

    protected override void OnLateFrame() => Refresh();

    private void Activate()
    {
        if (Registry.dimensionIndex >= 0) MoveDimension(Registry.dimensionIndex);
        else
        {
            MoveDimension(ProjectManager.I.GameStage.GetFrontierIndex() / ProjectManager.GameStageModule.StagesPerDimension);
            MoveToFrontier();
            if (launchQueue.TryDequeue(out var action)) action();
        }
    }

    private void ShowMenus(int index)
    {
        bool isWorld = index < WorldDimensions;
        if (quickMenu != null) quickMenu.Owner.ActiveSelf = isWorld;
        if (progressBoard != null) progressBoard.Owner.ActiveSelf = isWorld;
        if (portal != null) portal.Offset = new Vector2(0, isWorld ? PortalHeight : PortalHeightWithoutMenu);
    }

    private void Refresh()
    {
        if (!_isDirty) return;
        _isDirty = false;
        if (conquerCounter != null) conquerCounter.Text = DungeonConquerCountMonitor.Instance.GetConqueredStageCount().ToString();
    }

    private bool OnConquered(GameStageConqueredEvent _) => _isDirty = true;
}
