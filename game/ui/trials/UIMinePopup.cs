namespace Stellan.Beta;

public readonly record struct UIMineRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows the mine as a card over the map.</summary>
public sealed class UIMinePopup : AbstractUIPopupCanvas<UIMinePopup, UIMineRegistry>
{
    protected override void ConstructPopup() { }
}

/// <summary>A level of the mine, with buttons to its neighbours.</summary>
public sealed class UIMinePopupItem : Component, IPingReceiver
{
    /// <summary>Provides the level to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>The buttons to the previous and the next level, each with a look for when it can be used and for when it can't.</summary>
    [Authored(Required = true)] public RectShape prevEnabledButton, prevDisabledButton, nextEnabledButton, nextDisabledButton;

    /// <summary>
    /// The buttons that start a fight and that clear the level without one, each with a look for when it can be used and for when it can't.
    /// </summary>
    [Authored(Required = true)] public RectShape invokeEnabledButton, invokeDisabledButton, cleanEnabledButton, cleanDisabledButton;

    private int levelIndex;

    private static GameStage gameStage => GameStageFactory.Instance.Instances[SettingHub.I.GameStage.mine!.Id];

    private GameStageLevel Level => gameStage.Definition.GetLevel(levelIndex);

    public void ToPreviousLevel() => SetLevel(Math.Max(levelIndex - 1, 0));

    public void ToNextLevel() => SetLevel(Math.Min(levelIndex + 1, gameStage.LevelMax));

    public void OpenInstantClear()
    {
        if (TrialEntrance.TestCleared(Level) && TrialEntrance.Test(Level, false))
            SettingHub.I.UI.OpenSectorInstantClearPopup(SectorType.Mine, gameStage.Definition, levelIndex);
    }

    protected override void OnEnable()
    {
        levelIndex = gameStage.LevelMax;
        this.Listen<GameStageSaveDataChangedEvent>(OnStageChanged);
        this.Listen<CurrencySaveDataChangedEvent>(OnCurrencyChanged);
    }

    protected override void OnStart() => SetLevel(levelIndex);

    private void SetLevel(int level)
    {
        levelIndex = level;
        contextHolder.SetContext(gameStage, level);
        LevelButtons.Show(prevEnabledButton, prevDisabledButton, IsNeighbour(Level.GetPrevStageLevel()));
        LevelButtons.Show(nextEnabledButton, nextDisabledButton, IsNeighbour(Level.GetNextStageLevel()));
        RefreshButtons();
    }

    private bool IsNeighbour(GameStageLevel? other) => other != null && other.StageId == gameStage.Id && other.StageLevel != levelIndex && other.StageLevel <= gameStage.LevelMax;

    private void RefreshButtons()
    {
        bool hasPermission = Level.HasPermission();
        LevelButtons.Show(invokeEnabledButton, invokeDisabledButton, hasPermission);
        LevelButtons.Show(cleanEnabledButton, cleanDisabledButton, hasPermission && Level.IsLevelCleared());
    }

    private bool OnStageChanged(GameStageSaveDataChangedEvent message)
    {
        if (message.GameStageId != gameStage.Id) return false;
        SetLevel(gameStage.LevelIndex);
        return true;
    }

    private bool OnCurrencyChanged(CurrencySaveDataChangedEvent message)
    {
        if (message.CurrencyId != Level.GetEnteringCurrency()?.Id) return false;
        RefreshButtons();
        return true;
    }
}
