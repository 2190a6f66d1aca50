namespace Stellan.Beta;

public readonly record struct UIMenuRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The menu of the six main windows. It marks the open window, and the windows in which something new waits.</summary>
public sealed class UIMenuOverlay : AbstractUIDisplayCanvas<UIMenuOverlay, UIMenuRegistry>
{
    private const double SecondsBeforeTours = 0.5;

    // Indices of the windows, in the order of the buttons.
    internal const int Tours = 0, World = 1, Kingdom = 2, Manager = 3, Shrine = 4, Store = 5;

    /// <summary>Animators of the buttons, in the order of the windows. Their switch "Active Switch" marks the open window.</summary>
    [Authored] public Animator[] buttonAnimators = [];

    /// <summary>Amounts that mark the shrine as soon as the player has one of them.</summary>
    [Authored] public RewardDefinition[] shrinePrices = [];

    /// <summary>For each of these amounts, the index of the shrine's page on which it can be spent.</summary>
    [Authored] public int[] shrinePages = [];

    /// <summary>The card in the kingdom that is stamped each day. A reward on it marks the kingdom.</summary>
    [Authored(Required = true)] public StampAsset kingdomCard;

    /// <summary>Called after a highlight has changed.</summary>
    public Action? onPropertyChanged;

    private readonly Ticker _marks = new(0.5);
    private int _currentWindowIndex = -1;
    private bool _isWorldHighlighted, _isKingdomHighlighted, _isStoreHighlighted;

    public UIOverlayMenuContext? Context { get; private set; }

    public UIMenuOverlayData Data { get; private set; } = null!;

    public override bool IsEventDisposable => false;

    public override bool IsEscapeable => false;

    /// <summary>Index of the open window, or -1 before the first one has opened.</summary>
    public int CurrentWindowIndex => _currentWindowIndex;

    public bool IsWorldHighlighted
    {
        get => _isWorldHighlighted;
        set => Set(ref _isWorldHighlighted, value, UIMenuOverlayData.World);
    }

    public bool IsKingdomHighlighted
    {
        get => _isKingdomHighlighted;
        set => Set(ref _isKingdomHighlighted, value, UIMenuOverlayData.Kingdom);
    }

    public bool IsStoreHighlighted
    {
        get => _isStoreHighlighted;
        set => Set(ref _isStoreHighlighted, value, UIMenuOverlayData.Store);
    }

    public void OpenToursWindow() => OpenWindow(Tours);
    public void OpenWorldWindow() => OpenWindow(World);
    public void OpenKingdomWindow() => OpenWindow(Kingdom);
    public void OpenManagerWindow() => OpenWindow(Manager);
    public void OpenShrineWindow() => OpenWindow(Shrine);
    public void OpenStoreWindow() => OpenWindow(Store);

    /// <summary>Returns whether the player has an amount that can be spent on a page of the shrine, and the page is unlocked.</summary>
    public bool CallsToShrine(int page) => Enumerable.Range(0, shrinePrices.Length).Any(i => shrinePages.ElementAtOrDefault(i) == page && MenuMarks.CanCall(shrinePrices[i], page));

    /// <summary>Opens home, where the next goal is shown, and takes the reward that waits there.</summary>
    public void TakeGoal()
    {
        OpenToursWindow();
        if (!Pointer.IsSecondClick()) ProjectManager.I.Guide.Current?.Complete();
    }

    /// <summary>Closes all displays above the windows, and opens a window unless it is already open.</summary>
    public void OpenWindow(int index)
    {
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Display));
        if (index == _currentWindowIndex) return;
        var router = SettingHub.I.UI;
        switch (index)
        {
            case Tours: router.OpenToursWindow(); break;
            case World: router.OpenWorldWindow(); break;
            case Kingdom: router.OpenKingdomWindow(); break;
            case Manager: router.OpenManagerWindow(); break;
            case Shrine: router.OpenShrineWindow(0); break;
            case Store: router.OpenStoreWindow(); break;
        }
    }

    /// <summary>The menu is always there and can't be closed like other screens.</summary>
    protected override bool IsActiveOnLaunch => false;

    protected override void OnLateFrame()
    {
        if (_marks.Tick()) Context?.OnPropertyChanged();
    }

    protected override void ConstructDisplay()
    {
        initializeAction += Initialize;
        launchAction += () => CallLater(OpenFirstWindow, SecondsBeforeTours);
        deinitializeAction += Deinitialize;
    }

    private void OpenFirstWindow()
    {
        if (_currentWindowIndex != Tours) SettingHub.I.UI.OpenToursWindow();
    }

    private static int IndexOf(AbstractUICanvas canvas) => canvas switch
    {
        UIToursWindow => Tours,
        UIWorldWindow => World,
        UIKingdomWindow => Kingdom,
        UIManagerWindow => Manager,
        UIShrineWindow => Shrine,
        UIStoreWindow => Store,
        _ => -1,
    };

    private void Initialize()
    {
        Data = new UIMenuOverlayData();
        Data.UpdateData();
        (_isWorldHighlighted, _isKingdomHighlighted, _isStoreHighlighted) = (Data[UIMenuOverlayData.World], Data[UIMenuOverlayData.Kingdom], Data[UIMenuOverlayData.Store]);
        Context = new UIOverlayMenuContext();
        Context.Initialize(this);
        ListenAlways<UICanvasLaunchFinish>(OnCanvasLaunched);
    }

    private void Deinitialize()
    {
        Context?.Deinitialize();
        Context = null;
    }

    private bool OnCanvasLaunched(UICanvasLaunchFinish message)
    {
        int index = IndexOf(message.canvas);
        if (index < 0 || index == _currentWindowIndex) return false;
        _currentWindowIndex = index;
        if (index == Store) IsStoreHighlighted = false;
        else if (index == Kingdom) IsKingdomHighlighted = false;
        else if (index == World) IsWorldHighlighted = false;
        Context?.OnPropertyChanged();
        for (int i = 0; i < buttonAnimators.Length; i++)
            if (buttonAnimators[i].Owner.IsActive) buttonAnimators[i].SetBool("Active Switch", i == index);
        return true;
    }

    private void Set(ref bool flag, bool value, string key)
    {
        if (flag == value) return;
        flag = value;
        Data[key] = value;
        onPropertyChanged?.Invoke();
    }
}
