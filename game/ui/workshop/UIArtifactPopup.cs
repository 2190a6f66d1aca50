namespace Stellan.Beta;

public readonly record struct UIArtifactRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>All artifacts: what each does, what raises it, and the buttons that look for more.</summary>
public sealed class UIArtifactPopup : AbstractUIPopupCanvas<UIArtifactPopup, UIArtifactRegistry>
{
    /// <summary>Each shows one artifact, in the order of the settings.</summary>
    [Authored] public UIArtifactPopupItem[] items = [];

    /// <summary>The button that raises all, when it would do something.</summary>
    [Authored(Required = true)] public SceneObject levelUpAllEnabled;

    /// <summary>The same button, when it wouldn't.</summary>
    [Authored(Required = true)] public SceneObject levelUpAllDisabled;

    private ProjectManager.ArtifactModule _module = null!;
    private bool _isOld;

    /// <summary>Some are paid and not yet seen: a second touch buys nothing.</summary>
    public bool IsCollecting { get; set; }

    public void Refresh()
    {
        _isOld = false;
        foreach (var item in items) item.Refresh();
        ShowLevelUpAll(ProjectManager.I.Artifact.CanLevelUp);
    }

    public void OnLevelUpAllClick()
    {
        if (!ProjectManager.I.Artifact.CanLevelUp)
        {
            UIMessageOverlay.ShowRefusal(SettingHub.I.Artifact.levelUpAllUnableMsgKey);
            return;
        }
        foreach (var item in items) item.TryLevelUpAsMuch();
        ShowLevelUpAll(false);
    }

    protected override void ConstructPopup()
    {
        // The module looks once a frame, so a copy that has just come counts a moment later.
        activateAction += () =>
        {
            _module = ProjectManager.I.Artifact;
            _module.onPropertyChanged += OnArtifactsChanged;
        };
        deactivateAction += () => _module.onPropertyChanged -= OnArtifactsChanged;
        Listen<CurrencyAmountChangedEvent>(_ => _isOld = true);
        Listen<ArtifactCreatedEvent>(_ => _isOld = true);
        launchAction += Refresh;
    }

    protected override void OnFrame()
    {
        if (_isOld) Refresh();
    }

    private void OnArtifactsChanged() => ShowLevelUpAll(ProjectManager.I.Artifact.CanLevelUp);

    private void ShowLevelUpAll(bool isPossible)
    {
        levelUpAllEnabled.ActiveSelf = isPossible;
        levelUpAllDisabled.ActiveSelf = !isPossible;
    }
}

/// <summary>One artifact: the way to its next level, or the button that takes it.</summary>
public sealed class UIArtifactPopupItem : Component, IPingReceiver
{
    /// <summary>After the artifacts' contexts, which this reads.</summary>
    private const int ListenOrder = 100;

    /// <summary>Shows the artifact to everything below it.</summary>
    [Authored(Required = true)] public ArtifactContextHolder contextHolder;

    /// <summary>Celebrates a level by "Upgrade Trigger".</summary>
    [Authored] public Animator? animator;

    /// <summary>Shown at the highest level.</summary>
    [Authored(Required = true)] public SceneObject maxRect;

    /// <summary>What is gathered for the next level, while it is too little.</summary>
    [Authored(Required = true)] public ProgressBar slider;

    /// <summary>The same as numbers.</summary>
    [Authored(Required = true)] public Label sliderText;

    /// <summary>Takes the next level, once there is enough.</summary>
    [Authored(Required = true)] public SceneObject button;

    /// <summary>What the player has, and what the level takes.</summary>
    [Authored(Required = true)] public Label buttonText;

    public void Refresh()
    {
        RefreshContext();
        RefreshState();
    }

    /// <summary>An artifact that has just been found is followed from now on.</summary>
    public void RefreshContext()
    {
        if (contextHolder.Artifact == null && contextHolder.Definition is { } definition && ItemFactory.Instance.Instances.ContainsKey(definition.Id)) contextHolder.SetContext();
    }

    public void RefreshState()
    {
        if (contextHolder.Artifact == null || contextHolder.Context is not { } context) return;
        bool isMax = context.IsLevelMax;
        var (held, cost) = isMax ? (0, 0) : (context.LevelUpCurrencyAmount, context.LevelUpCost);
        maxRect.ActiveSelf = isMax;
        button.ActiveSelf = !isMax && held >= cost;
        slider.Owner.ActiveSelf = !isMax && held < cost;
        if (isMax) return;
        (slider.Max, slider.Value) = (cost, held);
        sliderText.Text = buttonText.Text = $"{held} / {cost}";
    }

    public void TryLevelUpAsMuch()
    {
        if (contextHolder.Artifact is not { } artifact || !contextHolder.Context!.CanLevelUp) return;
        ArtifactLevelTable.Instance.TryPromoteAsMuch(artifact, out _);
        animator?.SetTrigger("Upgrade Trigger");
    }

    protected override void OnEnable() => this.Listen<ItemLevelUpEvent>(OnItemLevelUp, ListenOrder);

    private bool OnItemLevelUp(ItemLevelUpEvent message)
    {
        if (contextHolder.Artifact?.Id != message.itemId) return false;
        RefreshState();
        return true;
    }
}
