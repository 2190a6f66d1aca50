namespace Stellan.Beta;

public readonly record struct UICastleRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Lists the levels of a stage, beginning at the highest one that the player has reached.</summary>
public sealed class UICastlePopup : AbstractUIPopupCanvas<UICastlePopup, UICastleRegistry>
{
    /// <summary>A row for every level.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>The stage whose levels are listed.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStageDefinition;

    protected override void ConstructPopup()
    {
        activateAction += () =>
        {
            scrollView.startingIndex = StageFloors.Find(gameStageDefinition).LevelMax;
            scrollView.Length = gameStageDefinition.LevelLimit + 1;
        };
        Listen<GameStageSaveDataChangedEvent>(OnStageChanged);
        Listen<GameStageConqueredEvent>(_ => Redraw());
        Listen<GameStageLevelClearedChangedEvent>(_ => Redraw());
    }

    /// <summary>
    /// Draws the list again in the next frame, because a victory counts first for the guardian and only then for its land.
    /// </summary>
    private bool Redraw()
    {
        scrollView.Refill(scrollView.Length);
        return false;
    }

    private bool OnStageChanged(GameStageSaveDataChangedEvent message)
    {
        if (!IsActive || message.GameStageId != gameStageDefinition.Id) return false;
        scrollView.Move(StageFloors.Find(gameStageDefinition).LevelIndex);
        return true;
    }
}

/// <summary>A level of the list. Winning it conquers a land if all of the land has been won before.</summary>
public sealed class UICastlePopupItem : InfiniteScrollViewItem
{
    /// <summary>Provides the level to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>Buttons of which one is shown: the land is conquered, can be conquered, or can't be conquered yet.</summary>
    [Authored(Required = true)] public RectShape clearedButton, unclearedButton, lockedButton;

    /// <summary>Says what is missing before the land can be conquered. Shown instead of the recommended score.</summary>
    [Authored(Required = true)] public Label condition;

    /// <summary>Shows the recommended score.</summary>
    [Authored(Required = true)] public SceneObject needs;

    /// <summary>Text key that says that another land comes first.</summary>
    [Authored, TextKey] public string notInTurnKey = "";

    /// <summary>The stage that the level belongs to.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStageDefinition;

    protected override void OnSetItem()
    {
        contextHolder.SetContext(gameStageDefinition, contentIndex);
        var level = gameStageDefinition.GetLevel(contentIndex);
        var conquests = DungeonConquerTrialClearFlowMonitor.Instance;
        string land = conquests.SheetObjects.First(row => row.ClearedStageId == gameStageDefinition.Id && row.ClearedStageLevel == contentIndex).TargetStageId;
        bool isConquered = GameStageFactory.Instance.Instances[land].IsConquered, isLandWon = conquests.GetDungeonConquerTrial(land, out _);
        bool isOpen = isLandWon && StagePosition.IfOpen(level) != null;
        clearedButton.Owner.ActiveSelf = isConquered;
        unclearedButton.Owner.ActiveSelf = isOpen && !isConquered;
        lockedButton.Owner.ActiveSelf = !isOpen && !isConquered;
        (needs.ActiveSelf, condition.Owner.ActiveSelf) = (isOpen || isConquered, !isOpen && !isConquered);
        condition.SetKey(isLandWon ? notInTurnKey : level.UnlockConditionKey);
    }
}
