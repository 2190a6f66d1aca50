namespace Stellan.Beta;

public readonly record struct UIArtifactRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows all artifacts with their effects and the way to their next levels, and the buttons that look for more.</summary>
public sealed class UIArtifactPopup : AbstractUIPopupCanvas<UIArtifactPopup, UIArtifactRegistry>
{
    /// <summary>The artifacts, in the order of the settings.</summary>
    [Authored] public UIArtifactPopupItem[] items = [];

    /// <summary>The button that raises all artifacts, while it would raise any.</summary>
    [Authored(Required = true)] public SceneObject levelUpAllEnabled;

    /// <summary>The same button, while it wouldn't raise any.</summary>
    [Authored(Required = true)] public SceneObject levelUpAllDisabled;

    private ProjectManager.ArtifactModule _module = null!;
    private bool _isOld;

    /// <summary>Whether the player has bought artifacts but hasn't seen them yet. Further clicks buy nothing meanwhile.</summary>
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
        // The module checks the artifacts once per frame, so a new copy counts only a moment later.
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

/// <summary>An artifact, with the progress towards its next level or the button that raises it.</summary>
public sealed class UIArtifactPopupItem : Component, IPingReceiver
{
    /// <summary>Order of the listener. It comes after the artifacts' contexts, because it reads them.</summary>
    private const int ListenOrder = 100;

    /// <summary>Provides the artifact to everything below it.</summary>
    [Authored(Required = true)] public ArtifactContextHolder contextHolder;

    /// <summary>Celebrates a new level, started by "Upgrade Trigger".</summary>
    [Authored] public Animator? animator;

    /// <summary>Shown while the artifact has its highest level.</summary>
    [Authored(Required = true)] public SceneObject maxRect;

    /// <summary>Shows what the player has gathered for the next level, while it isn't enough.</summary>
    [Authored(Required = true)] public ProgressBar slider;

    /// <summary>Shows the same as numbers.</summary>
    [Authored(Required = true)] public Label sliderText;

    /// <summary>Raises the artifact to the next level. Shown once there is enough.</summary>
    [Authored(Required = true)] public SceneObject button;

    /// <summary>Shows what the player has and what the next level costs.</summary>
    [Authored(Required = true)] public Label buttonText;

    public void Refresh()
    {
        RefreshContext();
        RefreshState();
    }

    /// <summary>Connects the view with an artifact that has just been found.</summary>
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
