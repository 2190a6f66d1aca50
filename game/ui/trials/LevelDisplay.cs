namespace Stellan.Beta;

/// <summary>A screen whose levels can be fought automatically, one after the other.</summary>
public interface IAutoTrialble
{
    GameStageLevel GameStageLevel { get; }

    /// <summary>Switches automatic trials on or off. If they can't be switched on, the player is told why.</summary>
    void ToggleAutoStart(bool value);

    void ToNextLevel();
}

/// <summary>Shows a stage level by level, up to the highest one that the player has reached.</summary>
public abstract class LevelDisplay<TCanvas, TRegistry> : AbstractUIDisplayCanvas<TCanvas, TRegistry>, IAutoTrialble
    where TCanvas : LevelDisplay<TCanvas, TRegistry>
    where TRegistry : struct, IUICanvasRegistry
{
    /// <summary>Provides the level to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder stageContextHolder;

    /// <summary>Switches automatic trials on and off.</summary>
    [Authored(Required = true)] public Toggle autoStartToggle;

    /// <summary>The buttons to the previous and the next level, each with a look for when it can be used and for when it can't.</summary>
    [Authored(Required = true)] public RectShape prevEnabledButton, prevDisabledButton, nextEnabledButton, nextDisabledButton;

    public GameStage? GameStage { get; set; }

    public int LevelIndex { get; set; }

    public bool IsAutoStart { get; private set; }

    public GameStageLevel GameStageLevel => GameStage!.Definition.GetLevel(LevelIndex);

    public void ToPreviousLevel() => ToLevel(LevelIndex - 1);

    public void ToNextLevel() => ToLevel(LevelIndex + 1);

    /// <summary>Shows a level, or the nearest one that the player has reached.</summary>
    public void ToLevel(int level)
    {
        level = Math.Clamp(level, 0, GameStage!.LevelMax);
        if (level == LevelIndex) return;
        LevelIndex = level;
        SetLevel();
    }

    public void ToggleAutoStart(bool value)
    {
        if (value && !CanGoOn(GameStageLevel))
        {
            UIMessageOverlay.ShowRefusal(GameStageLevel.GetEnteringCurrency()!.Definition.NotEnoughMessageKey);
            value = false;
        }
        IsAutoStart = value;
        autoStartToggle.SetSilently(value);
    }

    protected override void ConstructDisplay()
    {
        Listen<GameStageLevelMaxChangedEvent>(OnLevelMaxChanged);
        Listen<GameStageLevelClearedChangedEvent>(OnLevelCleared);
        Listen<UICanvasDeactivateFinish>(OnScreenClosed);
    }

    /// <summary>Returns whether the next battle can begin automatically.</summary>
    protected abstract bool CanGoOn(GameStageLevel level);

    /// <summary>Shows a stage at the highest level that the player has reached.</summary>
    protected void Show(GameStageDefinition definition)
    {
        GameStage = GameStageFactory.Instance.Instances[definition.Id];
        LevelIndex = GameStage.LevelMax;
        SetLevel();
    }

    protected virtual void SetLevel()
    {
        stageContextHolder.SetContext(GameStage, LevelIndex);
        LevelButtons.Show(prevEnabledButton, prevDisabledButton, LevelIndex > 0);
        LevelButtons.Show(nextEnabledButton, nextDisabledButton, LevelIndex < GameStage!.LevelMax);
    }

    /// <summary>Goes on to the next level after the player has won the highest one.</summary>
    private bool OnLevelMaxChanged(GameStageLevelMaxChangedEvent message)
    {
        if (!IsActive || message.GameStageId != GameStage?.Id || message.GameStageLevelMax != LevelIndex + 1) return false;
        LevelIndex = message.GameStageLevelMax;
        SetLevel();
        return true;
    }

    /// <summary>
    /// Updates the level after a victory. The last level has no next one, but can be cleared without a battle from now on.
    /// </summary>
    private bool OnLevelCleared(GameStageLevelClearedChangedEvent message)
    {
        if (!IsActive || message.GameStageId != GameStage?.Id) return false;
        SetLevel();
        return true;
    }

    /// <summary>Updates the level after the trial's page has been closed, because the player may have chosen another party there.</summary>
    private bool OnScreenClosed(UICanvasDeactivateFinish message)
    {
        if (!IsActive || message.canvas is not UITrialDetailDisplay) return false;
        SetLevel();
        return true;
    }
}

/// <summary>Switches between the looks of buttons and objects that depend on the level.</summary>
internal static class LevelButtons
{
    private const int SpecialStep = 10;

    public static void Show(RectShape enabled, RectShape disabled, bool isEnabled) => (enabled.Owner.ActiveSelf, disabled.Owner.ActiveSelf) = (isEnabled, !isEnabled);

    /// <summary>Shows the objects for a normal or a special level. Every tenth level of an event is special.</summary>
    public static void ShowKind(RectShape[] normalObjects, RectShape[] specialObjects, int levelIndex)
    {
        bool isSpecial = levelIndex % SpecialStep == SpecialStep - 1;
        foreach (var shape in normalObjects) shape.Owner.ActiveSelf = !isSpecial;
        foreach (var shape in specialObjects) shape.Owner.ActiveSelf = isSpecial;
    }
}
