namespace Stellan.Beta;

public readonly record struct UICastleRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>A stage as a list of its levels, at the highest one that was reached.</summary>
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

    /// <summary>A victory counts for the guardian and for its land, one after the other: all of that is seen in the next frame.</summary>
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

/// <summary>A level of the list: whoever wins it conquers a land, once that is won to its end.</summary>
public sealed class UICastlePopupItem : InfiniteScrollViewItem
{
    /// <summary>Shows the level to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>One of them is shown: the land is conquered, can be conquered, or not yet.</summary>
    [Authored(Required = true)] public RectShape clearedButton, unclearedButton, lockedButton;

    /// <summary>Says what is missing, in the place of the advised score.</summary>
    [Authored(Required = true)] public Label condition;

    /// <summary>The advised score.</summary>
    [Authored(Required = true)] public SceneObject needs;

    /// <summary>Text key: another land comes first.</summary>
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
