namespace Stellan.Beta;

/// <summary>A screen whose levels can be tried one after the other.</summary>
public interface IAutoTrialble
{
    GameStageLevel GameStageLevel { get; }

    /// <summary>Says itself why it can't be switched on.</summary>
    void ToggleAutoStart(bool value);

    void ToNextLevel();
}

/// <summary>A stage level by level, up to the highest one that was reached.</summary>
public abstract class LevelDisplay<TCanvas, TRegistry> : AbstractUIDisplayCanvas<TCanvas, TRegistry>, IAutoTrialble
    where TCanvas : LevelDisplay<TCanvas, TRegistry>
    where TRegistry : struct, IUICanvasRegistry
{
    /// <summary>Shows the level to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder stageContextHolder;

    /// <summary>The stage is climbed by itself.</summary>
    [Authored(Required = true)] public Toggle autoStartToggle;

    /// <summary>The two looks of the buttons to the level before and the next one.</summary>
    [Authored(Required = true)] public RectShape prevEnabledButton, prevDisabledButton, nextEnabledButton, nextDisabledButton;

    public GameStage? GameStage { get; set; }

    public int LevelIndex { get; set; }

    public bool IsAutoStart { get; private set; }

    public GameStageLevel GameStageLevel => GameStage!.Definition.GetLevel(LevelIndex);

    public void ToPreviousLevel() => ToLevel(LevelIndex - 1);

    public void ToNextLevel() => ToLevel(LevelIndex + 1);

    /// <summary>Or to the nearest that was reached.</summary>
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

    /// <summary>Whether the next battle can begin without the player's doing.</summary>
    protected abstract bool CanGoOn(GameStageLevel level);

    /// <summary>At its highest level.</summary>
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

    /// <summary>Whoever has won the highest level sees the next one.</summary>
    private bool OnLevelMaxChanged(GameStageLevelMaxChangedEvent message)
    {
        if (!IsActive || message.GameStageId != GameStage?.Id || message.GameStageLevelMax != LevelIndex + 1) return false;
        LevelIndex = message.GameStageLevelMax;
        SetLevel();
        return true;
    }

    /// <summary>The last level has none behind it, but can be cleared at once from now on.</summary>
    private bool OnLevelCleared(GameStageLevelClearedChangedEvent message)
    {
        if (!IsActive || message.GameStageId != GameStage?.Id) return false;
        SetLevel();
        return true;
    }

    /// <summary>Another party may have been chosen there.</summary>
    private bool OnScreenClosed(UICanvasDeactivateFinish message)
    {
        if (!IsActive || message.canvas is not UITrialDetailDisplay) return false;
        SetLevel();
        return true;
    }
}

/// <summary>Looks of the buttons and objects that go by a level.</summary>
internal static class LevelButtons
{
    private const int SpecialStep = 10;

    public static void Show(RectShape enabled, RectShape disabled, bool isEnabled) => (enabled.Owner.ActiveSelf, disabled.Owner.ActiveSelf) = (isEnabled, !isEnabled);

    /// <summary>Every tenth level of an event is a special one.</summary>
    public static void ShowKind(RectShape[] normalObjects, RectShape[] specialObjects, int levelIndex)
    {
        bool isSpecial = levelIndex % SpecialStep == SpecialStep - 1;
        foreach (var shape in normalObjects) shape.Owner.ActiveSelf = !isSpecial;
        foreach (var shape in specialObjects) shape.Owner.ActiveSelf = isSpecial;
    }
}
