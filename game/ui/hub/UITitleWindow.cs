namespace Stellan.Beta;

public readonly record struct UITitleRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>
/// The first screen. It shows a splash and then the progress of loading, and waits for a click that begins the game. It is in the scene
/// from the start.
/// </summary>
public sealed class UITitleWindow : AbstractUIPopupCanvas<UITitleWindow, UITitleRegistry>
{
    private const int SplashStates = 3;
    private const float SplashFadePerSecond = 4;
    private const float MostBeforeReady = 0.99f;
    private const double MostSecondsToHome = 4, SecondsOfHome = 1;

    private static readonly int IsLiveId = Animator.HashOf("Is Live"), IsCompleteId = Animator.HashOf("Is Complete"), IsLeavingId = Animator.HashOf("Is Leaving"),
        ProgressTotalId = Animator.HashOf("Progress Total"), ProgressCurrentId = Animator.HashOf("Progress Current"),
        ProgressNormalId = Animator.HashOf("Progress Normal (Float)"), ProgressPercentId = Animator.HashOf("Progress Normal (Int)");

    /// <summary>Canvas of the splash.</summary>
    [Authored] public Canvas? splashCanvas;

    /// <summary>Fits the splash to the window.</summary>
    [Authored] public CanvasScaler? splashCanvasScaler;

    /// <summary>Longest time, in seconds, that the splash stays.</summary>
    [Authored] public float splashDuration = 1.5f;

    /// <summary>Fades the splash.</summary>
    [Authored(Required = true)] public CanvasGroup splashCanvasGroup;

    /// <summary>Speed at which the bar follows the progress, in parts of its length per second.</summary>
    [Authored] public float progressSliderSpeed = 1;

    /// <summary>Further animators, which get the same parameters.</summary>
    [Authored] public Animator[] childAnimators = [];

    /// <summary>Shows a tip while the game loads.</summary>
    [Authored(Required = true)] public Label tooltipMessage;

    /// <summary>Shows how far loading has come.</summary>
    [Authored(Required = true)] public ProgressBar progressSlider;

    /// <summary>Says what is being done.</summary>
    [Authored(Required = true)] public Label progressMessage;

    /// <summary>Text keys of all tips.</summary>
    [Authored(Required = true), TextKey] public string[] tooltipKeys = [];

    private string? _progressMessageKey;

    /// <summary>Whether the splash is gone and the player hasn't clicked yet.</summary>
    public bool IsLive
    {
        get => animator!.GetBool(IsLiveId);
        private set => Set(IsLiveId, value);
    }

    /// <summary>Whether everything is loaded.</summary>
    public bool IsComplete
    {
        get => animator!.GetBool(IsCompleteId);
        private set => Set(IsCompleteId, value);
    }

    public int ProgressTotal
    {
        get => animator!.GetInt(ProgressTotalId);
        private set => Set(ProgressTotalId, value);
    }

    public int ProgressCurrent
    {
        get => animator!.GetInt(ProgressCurrentId);
        private set => Set(ProgressCurrentId, value);
    }

    public float ProgressNormal
    {
        get => animator!.GetFloat(ProgressNormalId);
        private set
        {
            if (ProgressNormal == value) return;
            foreach (var one in Animators) one.SetFloat(ProgressNormalId, value);
            Set(ProgressPercentId, (int)MathF.Round(value * 100));
            progressSlider.Value = value;
        }
    }

    public string? ProgressMessageKey
    {
        get => _progressMessageKey;
        private set
        {
            if (_progressMessageKey == value) return;
            _progressMessageKey = value;
            progressMessage.Text = Localization.Get(value);
        }
    }

    private IEnumerable<Animator> Animators => childAnimators.Prepend(animator!);

    /// <summary>Begins the game when the player clicks the screen. The app ignores this until everything is loaded.</summary>
    public void ButtonClick()
    {
        if (IsComplete && !IsLive) return;
        App.Instance.Play();
        IsLive = false;
        Floor.Take(Turn.Reveal, this, double.PositiveInfinity);
        StartRoutine(Leave());
    }

    /// <summary>
    /// Removes the screen. Called when the closing animation has ended. Home can be seen for a moment before any conversation begins there.
    /// </summary>
    public void DestroyGameObject()
    {
        if (UIToursWindow.I is { } home) Floor.Take(Turn.NewPage, home, SecondsOfHome);
        Owner.Destroy();
    }

    protected override void ConstructPopup()
    {
        if (splashCanvas == null || splashCanvasScaler == null)
        {
            Log.Error($"Splash Canvas or CanvasScaler is not assigned in {Name}.");
            splashCanvas = splashCanvasGroup.Get<Canvas>();
            splashCanvasScaler = splashCanvasGroup.Get<CanvasScaler>();
        }
        initializeAction += Initialize;
        Listen<AppReadyEvent>(OnAppReady);
        launchAction += () => StartRoutine(ShowSplash());
        refreshScreenAction += RefreshSplash;
    }

    protected override void OnLateFrame()
    {
        if (!IsLive || IsComplete || !App.HasSingleton || App.Instance is not { CurrentState: not null } app) return;
        (ProgressCurrent, ProgressTotal) = (app.ProgressCurrent, app.ProgressTotal);
        if (ProgressNormal < app.ProgressNormal) ProgressNormal = Math.Clamp(ProgressNormal + Clock.Delta * progressSliderSpeed, 0, MostBeforeReady);
        ProgressMessageKey = app.ProgressMessageKey;
    }

    private void Initialize()
    {
        (IsLive, IsComplete, ProgressTotal, ProgressCurrent, ProgressNormal) = (false, false, 0, 0, 0);
        progressMessage.Text = "";
    }

    private IEnumerator<Wait?> ShowSplash()
    {
        splashCanvasGroup.Owner.ActiveSelf = true;
        while (!App.HasSingleton) yield return null;
        for (float shown = 0; shown < splashDuration && App.Instance.ProgressCurrent < SplashStates; shown += Clock.Delta) yield return null;
        while (splashCanvasGroup.Alpha > 0)
        {
            splashCanvasGroup.Alpha = Math.Max(0, splashCanvasGroup.Alpha - SplashFadePerSecond * Clock.Delta);
            yield return null;
        }
        splashCanvasGroup.Owner.ActiveSelf = false;
        tooltipMessage.Text = Localization.Get(CollectionExtensions.GetRandomItem(tooltipKeys));
        IsLive = true;
    }

    /// <summary>Keeps the screen until home, or another window, is ready behind it.</summary>
    private IEnumerator<Wait?> Leave()
    {
        // The first game begins with a story, which covers this screen.
        while (AbstractHalcyteIntroPlayer.IntroPlayCount < 1) yield return null;
        double end = Clock.RealSeconds + MostSecondsToHome;
        while (!UIToursWindow.IsFilled && UIMenuOverlay.I?.CurrentWindowIndex is not > UIMenuOverlay.Tours && Clock.RealSeconds < end) yield return null;
        Set(IsLeavingId, true);
    }

    private bool OnAppReady(AppReadyEvent _)
    {
        IsComplete = true;
        int total = App.Instance.ProgressTotal;
        (ProgressCurrent, ProgressTotal, ProgressNormal) = (total, total, 1);
        Enabled = false;
        return true;
    }

    private void RefreshSplash()
    {
        splashCanvas!.SortingOrder = Order + 1;
        splashCanvasScaler!.Match = IsScreenNarrow ? matchWidthOrHeightOnDefault : matchWidthOrHeightOnFault;
    }

    private void Set(int id, bool value)
    {
        if (animator!.GetBool(id) == value) return;
        foreach (var one in Animators) one.SetBool(id, value);
    }

    private void Set(int id, int value)
    {
        if (animator!.GetInt(id) == value) return;
        foreach (var one in Animators) one.SetInt(id, value);
    }
}
