namespace Stellan.Beta;

public readonly record struct UITowerRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows a tower floor by floor, beginning at the floor that comes next.</summary>
public sealed class UITowerDisplay : AbstractUIDisplayCanvas<UITowerDisplay, UITowerRegistry>
{
    /// <summary>A row for every floor.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>Shows the next floor beside the tower, if there is room.</summary>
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

    /// <summary>Draws the floors again after a victory, because the winners are known only now.</summary>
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
    /// <summary>Provides the floor to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>Shown until the floor below has been won, and from then on.</summary>
    [Authored] public RectShape[] locks = [], unlocks = [];

    /// <summary>Parts that only the last and only the first floor have.</summary>
    [Authored] public RectShape? roof, floor;

    /// <summary>The winners, shown on the highest floor that has been won, and the view, shown on all other floors.</summary>
    [Authored(Required = true)] public SceneObject party, view;

    /// <summary>Show one winner each.</summary>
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

/// <summary>Tells how far the player has come in a stage that is shown as a list of levels.</summary>
internal static class StageFloors
{
    public static GameStage Find(GameStageDefinition stage) => GameStageFactory.Instance.Instances[stage.Id];

    /// <summary>Returns whether the player can fight the level, because the one before it has been won.</summary>
    public static bool IsReached(GameStageDefinition stage, int level) => level == 0 || stage.GetLevel(level - 1).IsLevelCleared();
}
