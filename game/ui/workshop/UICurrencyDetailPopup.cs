namespace Stellan.Beta;

public readonly record struct UICurrencyDetailRegistry(SceneObject Prefab, Currency Currency) : IUICanvasRegistry;

/// <summary>Explains a currency: how much of it the player has, where it comes from and what it is for.</summary>
public sealed class UICurrencyDetailPopup : AbstractUIPopupCanvas<UICurrencyDetailPopup, UICurrencyDetailRegistry>
{
    /// <summary>Provides the currency to everything below it.</summary>
    [Authored(Required = true)] public CurrencyContextHolder contextHolder;

    /// <summary>
    /// Buttons that lead to the mine, the halls and the sanctum for currencies that are won there, and to the shrine for heroes' echoes.
    /// </summary>
    [Authored(Required = true)] public RectShape toMine, toHalls, toSanctum, toShrine;

    /// <summary>Returns whether the currency's page leads to a place where the player can get it.</summary>
    public static bool LeadsOn(Currency currency) => FindWays(currency) != default;

    public void OpenMine() => Leave(SettingHub.I.UI.OpenMinePopup);

    public void OpenHalls() => Leave(() => SettingHub.I.UI.OpenHallPopup(Registry.Currency));

    /// <summary>Opens the sanctum, or the level of the deep one that pays the currency.</summary>
    public void OpenSanctum() => LeaveAll(() =>
    {
        if (FindLevel(SettingHub.I.GameStage.sanctum!, Registry.Currency) >= 0) AbstractSectorGuideData.Open(SectorType.Sanctum);
        else AbstractSectorGuideData.Open(SectorType.SanctumNightmare, level: FindLevel(SettingHub.I.GameStage.sanctumNightmare!, Registry.Currency));
    });

    public void OpenShrine() => LeaveAll(static () => SettingHub.I.UI.OpenShrineWindow(0));

    protected override void ConstructPopup() => launchAction += () =>
    {
        contextHolder.SetContext(Registry.Currency);
        (toMine.Owner.ActiveSelf, toHalls.Owner.ActiveSelf, toSanctum.Owner.ActiveSelf, toShrine.Owner.ActiveSelf) = FindWays(Registry.Currency);
    };

    /// <summary>Returns which of the places that pay the currency are unlocked.</summary>
    private static (bool Mine, bool Halls, bool Sanctum, bool Shrine) FindWays(Currency currency)
    {
        var (stages, open) = (SettingHub.I.GameStage, ProjectManager.I.UI);
        return (open.IsMineUnlocked && IsWonIn(stages.mine!),
            (open.IsHallUnlocked && IsWonIn(stages.hall!)) || (open.IsHall2Unlocked && IsWonIn(stages.hallNightmare!)),
            (open.IsSanctumUnlocked && IsWonIn(stages.sanctum!)) || (open.IsSanctum2Unlocked && IsWonIn(stages.sanctumNightmare!)),
            open.IsShrineUnlocked && CharacterFactory.Instance.Definitions.Values.Any(c => c.HasCurrencyEquivalent && c.CurrencyEquivalent!.Id == currency.Id));

        bool IsWonIn(GameStageDefinition place) => FindLevel(place, currency) >= 0;
    }

    /// <summary>Returns the lowest level that pays the currency, or -1.</summary>
    private static int FindLevel(GameStageDefinition place, Currency currency) => Enumerable.Range(0, place.LevelLimit + 1)
        .FirstOrDefault(i => place.GetLevel(i).victoryRewardsOnRetry!.Any(r => r.Currency?.Id == currency.Id), -1);

    private void Leave(Action open)
    {
        if (!IsActive) return;
        IsActive = false;
        open();
    }

    /// <summary>Opens a page in one of the menu's windows, after closing everything that covers these windows.</summary>
    private void LeaveAll(Action open)
    {
        if (!IsActive) return;
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Popup));
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Display));
        open();
    }
}
