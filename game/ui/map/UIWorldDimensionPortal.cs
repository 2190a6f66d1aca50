/*
 * Moves the map between its first page and the page behind this portal, and shows the buttons that
 * fit the current page. Bind supplies the world behind the portal and refreshes the buttons; it
 * runs on start, on each later enabling and on a console override. A page change only sets the
 * dirty flag, which the next frame's Refresh clears.
 */
namespace Stellan.Beta;

/// <summary>Leads from one page of the map to another and back.</summary>
public sealed class UIWorldDimensionPortal : Component, IPingReceiver
{
    public enum PortalType
    {
        World = 0,
        Event = 1,
        Special = 2,
    }

    /// <summary>
    /// Events have the indices from 10000 to 99998, because IsEvent excludes 99999, the special
    /// page.
    /// </summary>
    private const int FirstEvent = 10000;
    private const int Special = 99999;

    /// <summary>The page to which the portal leads.</summary>
    [Authored] public PortalType type;

    /// <summary>Whether this object shows and hides the buttons.</summary>
    [Authored] public bool isController;

    /// <summary>Provides the world behind the portal to everything below it.</summary>
    [Authored] public DimensionAssetInstanceContextHolder? contextHolder;

    /// <summary>Shown on the first world's page, and on the page behind the portal.</summary>
    [Authored] public RectShape? enterButton, exitButton;

    /// <summary>Further buttons that are shown on the page behind the portal.</summary>
    [Authored] public RectShape[] extraButtons = [];

    private IWorld _parent = null!;
    /// <summary>
    /// Leaves the first binding to OnStart, although OnEnable may run before it.
    /// </summary>
    private bool _hasStarted;
    private bool _isDirty;

    private string LockedMsgKey => type switch
    {
        PortalType.World => SettingHub.I.Dimension.worldLockedMsgKey,
        PortalType.Event => SettingHub.I.Dimension.eventLockedMsgKey,
        PortalType.Special => SettingHub.I.Dimension.specialLockedMsgKey,
        _ => throw new InvalidOperationException($"LockedMsgKey for {type} is not defined."),
    };

    public void Enter()
    {
        int index = _parent.DimensionIndex;
        // A negative index means that no page is shown yet, so the portal leads to the page of the
        // player's frontier, by integer division. Otherwise it toggles: a World portal leads from
        // page 0 to 1 and from 1 to 0, an Event portal from 10000 to 0.
        _parent.MoveDimension(index < 0 ? ProjectManager.I.GameStage.GetFrontierIndex() / ProjectManager.GameStageModule.StagesPerDimension : type switch
        {
            PortalType.Special => index == Special ? 0 : Special,
            PortalType.Event => IsEvent(index) ? 0 : ProjectManager.I.Dimension.ActiveEventIndex,
            _ => index == 1 ? 0 : 1,
        });
    }

    public void ShowLockedError() => UIMessageOverlay.ShowRefusal(LockedMsgKey);

    protected override void OnCreate() => _parent = Owner.GetAbove<IWorld>()!;

    protected override void OnEnable()
    {
        this.Listen<GameStageDimensionChangeComplete>(OnDimensionChanged);
        this.Listen<ConsoleDimensionOverride>(OnEventChanged);
        if (_hasStarted) Bind();
    }

    protected override void OnStart()
    {
        _hasStarted = true;
        Bind();
    }

    protected override void OnFrame() => Refresh();

    private static bool IsEvent(int index) => index is >= FirstEvent and < Special;

    private static void Show(RectShape? button, bool isShown)
    {
        if (button != null) button.Owner.ActiveSelf = isShown;
    }

    private void Bind()
    {
        var settings = SettingHub.I.Dimension;
        contextHolder?.SetContext(type switch
        {
            PortalType.World => settings.world0000Dimension,
            PortalType.Event => ProjectManager.I.Dimension.ActiveEventDimension,
            _ => settings.specialDimension,
        });
        _isDirty = true;
        Refresh();
    }

    private void Refresh()
    {
        if (!_isDirty) return;
        _isDirty = false;
        // The pattern also assigns index. While no page is shown, the buttons stay as they are.
        if (!isController || _parent.DimensionIndex is not (>= 0 and var index)) return;
        Show(enterButton, index == 0);
        // IsInside is true for a World portal on page 0, too, so the exit is tested against page 1
        // itself.
        Show(exitButton, type == PortalType.World ? index == 1 : IsInside(index));
        foreach (var button in extraButtons) Show(button, IsInside(index));
    }

    private bool IsInside(int index) => type switch
    {
        PortalType.World => index < FirstEvent,
        PortalType.Event => IsEvent(index),
        _ => index == Special,
    };

    private bool OnDimensionChanged(GameStageDimensionChangeComplete _) => _isDirty = true;

    /// <summary>
    /// Binds again instead of only setting the flag, because the active event's dimension is read
    /// nowhere but in Bind.
    /// </summary>
    private bool OnEventChanged(ConsoleDimensionOverride _)
    {
        Bind();
        return true;
    }
}
