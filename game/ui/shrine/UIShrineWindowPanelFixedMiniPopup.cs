namespace Stellan.Beta;

/// <summary>Where the draw buttons stand.</summary>
public enum ConsoleType
{
    /// <summary>On the side that has room.</summary>
    Side = 0,
    Bottom = 1,
}

/// <summary>Opens over a panel of one kind and offers to draw from it.</summary>
public sealed class UIShrineWindowPanelFixedMiniPopup : Component, IPingReceiver
{
    /// <summary>Plays it in and out by "Active Switch", and ends with "Exit"; the one on the same object when left out.</summary>
    [Authored] public Animator? animator;

    /// <summary>Shows how many tickets the player has.</summary>
    [Authored(Required = true)] public CurrencyContextHolder contextHolder;

    /// <summary>Lies over the panel that was touched, and is as large.</summary>
    [Authored(Required = true)] public SceneObject panel;

    /// <summary>Gets the name of the kind.</summary>
    [Authored(Required = true)] public Label nameText;

    /// <summary>Gets the sign of the kind.</summary>
    [Authored(Required = true)] public Image iconImage;

    /// <summary>Which of the three holds the draw buttons.</summary>
    [Authored] public ConsoleType consoleType;

    /// <summary>Hold the draw buttons.</summary>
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
        var (place, touched) = ((RectShape)panel.Transform, (RectShape)item.Transform);
        (place.Size, place.WorldPosition) = (new Vector2(touched.Width, touched.Height), touched.WorldPosition);
        bool isBottom = consoleType == ConsoleType.Bottom, isOnTheRight = panel.Transform.Position.X > 0;
        Show(bottomConsole, isBottom);
        Show(leftConsole, !isBottom && isOnTheRight);
        Show(rightConsole, !isBottom && !isOnTheRight);
        contextHolder.SetContext(item.currency);
        panel.ActiveSelf = true;
        IsActive = true;
    }

    /// <summary>Stays open during the draw and after it.</summary>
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

    private static void Show(SceneObject? console, bool isShown)
    {
        if (console != null) console.ActiveSelf = isShown;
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
