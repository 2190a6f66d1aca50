namespace Stellan.Beta;

public readonly record struct UITowerRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>A tower, floor by floor. It shows the floor that comes next.</summary>
public sealed class UITowerDisplay : AbstractUIDisplayCanvas<UITowerDisplay, UITowerRegistry>
{
    /// <summary>A row for every floor.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>Shows the next floor beside the tower, where there is room.</summary>
    [Authored(Required = true)] public GameStageContextHolder next;

    /// <summary>The stage whose levels are the floors.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStageDefinition;

    private int NextFloor => StageFloors.Find(gameStageDefinition).LevelAhead;

    public void OpenNext() => next.Context?.OpenTrialDetail();

    protected override void ConstructDisplay()
    {
        activateAction += () =>
        {
            scrollView.startingIndex = NextFloor;
            scrollView.Length = gameStageDefinition.LevelLimit + 1;
            next.SetContext(gameStageDefinition, NextFloor);
        };
        Listen<GameStageSaveDataChangedEvent>(OnStageChanged);
        Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
    }

    private bool OnStageChanged(GameStageSaveDataChangedEvent message)
    {
        if (!IsActive || message.GameStageId != gameStageDefinition.Id) return false;
        scrollView.Move(NextFloor);
        next.SetContext(gameStageDefinition, NextFloor);
        return true;
    }

    /// <summary>Who has won is known only now.</summary>
    private bool OnPlayEnded(GameSlotPlayEndedEvent message)
    {
        if (!message.IsVictory || message.GameStageLevel?.StageId != gameStageDefinition.Id) return false;
        scrollView.Refill(scrollView.Length);
        return true;
    }
}

/// <summary>A floor of a tower.</summary>
public sealed class UITowerDisplayItem : InfiniteScrollViewItem
{
    /// <summary>Shows the floor to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>Shown while the floor below hasn't been won, and from then on.</summary>
    [Authored] public RectShape[] locks = [], unlocks = [];

    /// <summary>Only the last floor has a roof, and only the first one stands on the ground.</summary>
    [Authored] public RectShape? roof, floor;

    /// <summary>Those who won the highest floor so far, and what is seen there on all others.</summary>
    [Authored(Required = true)] public SceneObject party, view;

    /// <summary>Each gets one of them.</summary>
    [Authored] public CharacterContextHolder[] winners = [];

    /// <summary>The stage that the floor belongs to.</summary>
    [Authored(Required = true)] public GameStageDefinition gameStageDefinition;

    protected override void OnSetItem()
    {
        Character[] party = contentIndex == StageFloors.Find(gameStageDefinition).LevelCleared ? ProjectManager.I.GameStage.TowerWinners : [];
        (this.party.ActiveSelf, view.ActiveSelf) = (party.Length > 0, party.Length == 0);
        for (int i = 0; i < winners.Length; i++)
        {
            winners[i].Owner.ActiveSelf = i < party.Length;
            if (i < party.Length) winners[i].SetContext(party[i]);
        }
        contextHolder.SetContext(gameStageDefinition, contentIndex);
        bool isOpen = StageFloors.IsReached(gameStageDefinition, contentIndex);
        foreach (var shape in locks) shape.Owner.ActiveSelf = !isOpen;
        foreach (var shape in unlocks) shape.Owner.ActiveSelf = isOpen;
    }

    protected override void OnSetItemState()
    {
        if (floor != null) floor.Owner.ActiveSelf = state == ItemState.First;
        if (roof != null) roof.Owner.ActiveSelf = state == ItemState.Last;
    }
}

/// <summary>How far the player has come in a stage that is shown as a list of levels.</summary>
internal static class StageFloors
{
    public static GameStage Find(GameStageDefinition stage) => GameStageFactory.Instance.Instances[stage.Id];

    /// <summary>The level before it has been won.</summary>
    public static bool IsReached(GameStageDefinition stage, int level) => level == 0 || stage.GetLevel(level - 1).IsLevelCleared();
}
