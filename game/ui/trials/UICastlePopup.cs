namespace Stellan.Beta;

public readonly record struct UICastleRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>A stage as a list of its levels, at the highest one that was reached.</summary>
public sealed class UICastlePopup : AbstractUIPopupCanvas<UICastlePopup, UICastleRegistry>
{
    /// <summary>A row for every level.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>The stage.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStageDefinition;

    protected override void ConstructPopup()
    {
        activateAction += () =>
        {
            scrollView.startingIndex = StageFloors.Find(gameStageDefinition).LevelMax;
            scrollView.Length = gameStageDefinition.LevelLimit + 1;
        };
        Listen<GameStageSaveDataChangedEvent>(OnStageChanged);
    }

    private bool OnStageChanged(GameStageSaveDataChangedEvent message)
    {
        if (!IsActive || message.GameStageId != gameStageDefinition.Id) return false;
        scrollView.Move(StageFloors.Find(gameStageDefinition).LevelIndex);
        return true;
    }
}

/// <summary>A level of the list.</summary>
public sealed class UICastlePopupItem : InfiniteScrollViewItem
{
    /// <summary>Shows the level to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>One of them is shown: the level was won, can be won, or can't be entered yet.</summary>
    [Authored(Required = true)] public RectShape clearedButton, unclearedButton, lockedButton;

    /// <summary>The stage.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStageDefinition;

    protected override void OnSetItem()
    {
        contextHolder.SetContext(gameStageDefinition, contentIndex);
        bool isCleared = gameStageDefinition.GetLevel(contentIndex).IsLevelCleared(), isReached = StageFloors.IsReached(gameStageDefinition, contentIndex);
        clearedButton.Owner.ActiveSelf = isCleared;
        unclearedButton.Owner.ActiveSelf = isReached && !isCleared;
        lockedButton.Owner.ActiveSelf = !isReached;
    }
}
