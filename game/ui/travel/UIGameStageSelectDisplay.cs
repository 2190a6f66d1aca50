namespace Stellan.Beta;

/// <summary>
/// The parameters of the map: the lane that travels, and the index of the world to show, or -1 for the place that the player has reached.
/// </summary>
public readonly record struct UIGameStageSelectRegistry(SceneObject Prefab, GameSlot gameSlot, int dimensionIndex = -1) : IUICanvasRegistry;

/// <summary>Shows the world map, on which the player chooses where a lane goes.</summary>
public sealed class UIGameStageSelectDisplay : AbstractUIDisplayCanvas<UIGameStageSelectDisplay, UIGameStageSelectRegistry>, IWorld
{
    /// <summary>Covers the map while its page changes.</summary>
    [Authored(Required = true)] public Animator overlayAnimator;

    /// <summary>Scrolls the map.</summary>
    [Authored(Required = true)] public ScrollView scrollView;

    /// <summary>Provides the lane to everything below it.</summary>
    [Authored] public GameSlotContextHolder? contextHolder;

    private WorldPages _pages = null!;
    private bool _isDirty;

    public GameSlot GameSlot => Registry.gameSlot;

    /// <summary>The land that is recommended for the lane. Null if the lane does best where it is.</summary>
    public GameStage? Destination { get; private set; }

    IWorld.WorldType IWorld.Type => IWorld.WorldType.GameStageSelect;

    int IWorld.DimensionIndex => _pages.Index;

    void IWorld.MoveDimension(int index)
    {
        MoveDimension(index);
        MoveToFrontier();
    }

    public void MoveDimension(int index) => _pages.MoveDimension(index);

    public void MoveToFrontier() => _pages.MoveToFrontier(IWorld.WorldType.GameStageSelect);

    public void MoveRequest(RectShape item) => _pages.MoveRequest(item, UIScrollViewContentSnapper.SnappingType.Instant);

    /// <summary>Changes the page of the map. Called while the overlay covers it.</summary>
    public void SwitchDimension() => _pages.Switch();

    /// <summary>
    /// Sends the lane to the stage. If another lane fights there, the player is asked first whether the two exchange their stages.
    /// </summary>
    public void SelectStage(GameStage targetStage)
    {
        if (!IsActive) return;
        var slot = GameSlot;
        if (!slot.IsUnlocked) UIMessageOverlay.ShowRefusal(slot.Definition.NotUnlockedKey);
        else if (!targetStage.IsUnlocked) UIMessageOverlay.Refuse($"{Localization.Get(targetStage.Definition.NotUnlockedKey)} {Localization.Get(targetStage.Definition.UnlockConditionKey)}");
        else if (slot.HasStage && slot.StageId == targetStage.Id) UIMessageOverlay.ShowRefusal(targetStage.Definition.AlreadySelectedKey);
        else if (targetStage.HasSlot) StageMoves.Ask(slot, targetStage, Go);
        else Go();

        void Go()
        {
            StageMoves.Take(slot, targetStage);
            IsActive = false;
        }
    }

    protected override void ConstructDisplay()
    {
        initializeAction += () => _pages = new WorldPages(scrollView, overlayAnimator);
        deactivateAction += () => _pages.Forget();
        // The lanes go on fighting while the map is open, which can change what is recommended.
        Listen<GameStageLevelChangedEvent>(_ => _isDirty = true);
        Listen<CharacterSpecChangedEvent>(_ => _isDirty = true);
        Listen<LanguageChanged>(_ => _isDirty = true);
        launchAction += Launch;
    }

    protected override void OnFrame()
    {
        if (_isDirty) Refresh();
    }

    /// <summary>Updates the recommended land, and what each land offers the lane.</summary>
    private void Refresh()
    {
        _isDirty = false;
        var lane = LaneProgress.Of(GameSlot)!;
        Destination = LaneDestination.Find(lane) ?? LaneDestination.FindRicher(lane);
        foreach (var mark in World.FindAll<UIFreeStageMark>(includeHidden: true)) mark.Refresh();
        foreach (var outlook in World.FindAll<UILandOutlook>(includeHidden: true)) outlook.Refresh();
    }

    private void Launch()
    {
        contextHolder?.SetContext(GameSlot);
        Refresh();
        if (Registry.dimensionIndex >= 0)
        {
            MoveDimension(Registry.dimensionIndex);
            return;
        }
        // The same place for each lane, so that the player knows the way. The recommended land may be on another page.
        MoveDimension(ProjectManager.I.GameStage.GetFrontierIndex() / ProjectManager.GameStageModule.StagesPerDimension);
        MoveToFrontier();
    }
}
