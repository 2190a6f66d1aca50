namespace Stellan.Beta;

public readonly record struct UIEventSectorRegistry(SceneObject Prefab, GameStageDefinition gameStage) : IUICanvasRegistry;

/// <summary>Shows the stage of an event's world.</summary>
public sealed class UIEventSectorDisplay : LevelDisplay<UIEventSectorDisplay, UIEventSectorRegistry>
{
    /// <summary>The button that clears a level without a battle, with a look for when it can be used and for when it can't.</summary>
    [Authored(Required = true)] public RectShape cleanEnabledButton, cleanDisabledButton;

    /// <summary>Objects that are shown only at normal and only at special levels.</summary>
    [Authored] public RectShape[] normalObjects = [], specialObjects = [];

    public void OpenTrialDetail()
    {
        if (IsActive && TrialEntrance.Test(GameStageLevel, false)) SettingHub.I.UI.OpenTrialDetailDisplay(GameStageLevel);
    }

    public void OpenInstantClear() => OpenInstantClear(SettingHub.I.UI.OpenEventSectorInstantClearPopup);

    /// <summary>Opens the popup for the special world, which has its own.</summary>
    public void OpenSpecialInstantClear() => OpenInstantClear(SettingHub.I.UI.OpenSpecialSectorInstantClearPopup);

    protected override void ConstructDisplay()
    {
        base.ConstructDisplay();
        Listen<CurrencySaveDataChangedEvent>(OnCurrencyChanged);
        launchAction += () =>
        {
            ToggleAutoStart(false);
            Show(Registry.gameStage);
        };
    }

    protected override bool CanGoOn(GameStageLevel level) => level.EnoughEnteringFee();

    protected override void SetLevel()
    {
        LevelButtons.ShowKind(normalObjects, specialObjects, LevelIndex);
        base.SetLevel();
        RefreshClean();
    }

    private void OpenInstantClear(Action<GameStage, int> open)
    {
        if (IsActive && TrialEntrance.TestCleared(GameStageLevel) && TrialEntrance.Test(GameStageLevel, false)) open(GameStage!, LevelIndex);
    }

    private void RefreshClean()
    {
        var level = GameStageLevel;
        bool canClean = TrialEntrance.IsOpen(level) && level.IsLevelCleared() && (level.EnoughEnteringFee() || TrialEntrance.HasAdvertKey(level));
        LevelButtons.Show(cleanEnabledButton, cleanDisabledButton, canClean);
    }

    private bool OnCurrencyChanged(CurrencySaveDataChangedEvent message)
    {
        if (!IsActive) return false;
        bool isFee = GameStageLevel.GetEnteringCurrency()?.Id == message.CurrencyId;
        if (!isFee && (!SettingHub.I.GameStage.TryGetAdvertisementFee(GameStage!, out var key) || key!.Id != message.CurrencyId)) return false;
        RefreshClean();
        return true;
    }
}
