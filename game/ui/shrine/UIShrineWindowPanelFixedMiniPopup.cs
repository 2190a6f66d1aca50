namespace Stellan.Beta;

/// <summary>Where the draw buttons are.</summary>
public enum ConsoleType
{
    /// <summary>On the side that has room.</summary>
    Side = 0,
    Bottom = 1,
}

/// <summary>Opens above the panel for one kind and offers to draw from it.</summary>
public sealed class UIShrineWindowPanelFixedMiniPopup : Component, IPingReceiver
{
    /// <summary>
    /// Opens and closes the popup by its switch "Active Switch", and then raises "Exit". When left out, the one on the same object.
    /// </summary>
    [Authored] public Animator? animator;

    /// <summary>Shows how many tickets the player has.</summary>
    [Authored(Required = true)] public CurrencyContextHolder contextHolder;

    /// <summary>Covers the panel that was clicked, with the same size.</summary>
    [Authored(Required = true)] public SceneObject panel;

    /// <summary>Shows the name of the kind.</summary>
    [Authored(Required = true)] public Label nameText;

    /// <summary>Shows the icon of the kind.</summary>
    [Authored(Required = true)] public Image iconImage;

    /// <summary>Where the draw buttons are.</summary>
    [Authored] public ConsoleType consoleType;

    /// <summary>Contain the draw buttons, for each of their places.</summary>
    [Authored] public SceneObject? leftConsole, rightConsole, bottomConsole;

    private UIShrineWindowPanelFixedAbstract item = null!;

    public bool IsActive
    {
        get => animator!.GetBool("Active Switch");
        private set => animator!.SetBool("Active Switch", value);
    }

    public void Open(UIShrineWindowPanelFixedAbstract item)
    {
        this.item = item;
        nameText.Text = Localization.Get(item.NameKey);
        iconImage.Sprite = item.Icon;
        CoverItem();
        contextHolder.SetContext(item.currency);
        panel.ActiveSelf = true;
        IsActive = true;
    }

    /// <summary>Draws a number of times. The popup stays open during the draw and after it.</summary>
    public void OnButtonClick(int amount)
    {
        if (IsActive) item.OnButtonClick(amount);
    }

    public void Close() => IsActive = false;

    public void AnimationEvent(string eventName)
    {
        if (eventName == "Exit") Hide();
    }

    protected override void OnReset() => animator ??= Get<Animator>();

    protected override void OnCreate() => Owner.GetAbove<AbstractUICanvas>()?.EscapeFirst(() => IsActive, Close);

    protected override void OnEnable()
    {
        Close();
        Hide();
        this.Listen<LanguageChanged>(OnLanguageChanged);
    }

    protected override void OnDisable()
    {
        Close();
        Hide();
    }

    /// <summary>Follows the clicked panel, which moves when the window changes its size.</summary>
    protected override void OnLateFrame()
    {
        if (panel.ActiveSelf) CoverItem();
    }

    private static void Show(SceneObject? console, bool isShown)
    {
        if (console != null) console.ActiveSelf = isShown;
    }

    private void CoverItem()
    {
        var (place, touched) = ((RectShape)panel.Transform, (RectShape)item.Transform);
        (place.Size, place.WorldPosition) = (new Vector2(touched.Width, touched.Height), touched.WorldPosition);
        bool isBottom = consoleType == ConsoleType.Bottom, isOnTheRight = panel.Transform.Position.X > 0;
        Show(bottomConsole, isBottom);
        Show(leftConsole, !isBottom && isOnTheRight);
        Show(rightConsole, !isBottom && !isOnTheRight);
    }

    private void Hide()
    {
        panel.ActiveSelf = false;
        contextHolder.RemoveContext();
    }

    private bool OnLanguageChanged(LanguageChanged _)
    {
        if (IsActive) nameText.Text = Localization.Get(item.NameKey);
        return IsActive;
    }
}
