using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

// Single battles with a chosen party, the places where they are fought, and saved parties.
public sealed partial class UISettings
{
    /// <summary>The page on which the player chooses a trial's party.</summary>
    [Authored] public Lazy<UITrialDetailDisplay?>? trialDetailDisplay;

    /// <summary>A trial that is being fought.</summary>
    [Authored] public Lazy<UITrialPopup?>? trialPopup;

    /// <summary>Show what a won and what a lost trial has brought.</summary>
    [Authored] public Lazy<UITrialResultPopup?>? trialResultVictoryPopup, trialResultDefeatPopup;

    /// <summary>The saved parties.</summary>
    [Authored] public Lazy<UILoadoutPopup?>? loadoutPopup;

    /// <summary>Mine, hall and sanctum.</summary>
    [Authored] public Lazy<UISectorDisplay?>? sectorDisplay;

    /// <summary>A tower, floor by floor.</summary>
    [Authored] public Lazy<UITowerDisplay?>? towerDisplay;

    /// <summary>The guardians of all lands.</summary>
    [Authored] public Lazy<UICastlePopup?>? castlePopup;

    /// <summary>Lets the player choose a hall.</summary>
    [Authored] public Lazy<UIHallPopup?>? hallPopup;

    /// <summary>The mine as a card over the map.</summary>
    [Authored] public Lazy<UIMinePopup?>? minePopup;

    /// <summary>The trial that pays for damage.</summary>
    [Authored] public Lazy<UIGoldDisplay?>? goldDisplay;

    /// <summary>A stage of the map that no lane plays.</summary>
    [Authored] public Lazy<UIDungeonDetailPopup?>? dungeonDetailPopup;

    /// <summary>Fights the levels of a place automatically.</summary>
    [Authored] public Lazy<UISectorAutoTryPopup?>? sectorAutoTryPopup;

    /// <summary>Clear a level without a battle: for its fee, or for an advert.</summary>
    [Authored] public Lazy<UISectorInstantClearPopup?>? sectorInstantClearPopup, sectorInstantClearAdvertisementPopup;

    public void OpenLoadoutPopup(IReadOnlyList<string?> characterIds, Action<Loadout>? onSelect) =>
        UILoadoutPopup.Open(new UILoadoutRegistry(Template(loadoutPopup), characterIds, onSelect));

    /// <summary>Opens the page before a trial. Does nothing if the stage isn't a trial.</summary>
    public void OpenTrialDetailDisplay(GameStageLevel stageLevel)
    {
        if (stageLevel.GetStage()?.Definition.mode is Trial) UITrialDetailDisplay.Open(new UITrialDetailRegistry(Template(trialDetailDisplay), stageLevel));
    }

    public void OpenTrialDetailDisplay(string stageId, int stageLevel) => OpenTrialDetailDisplay(GameStageFactory.Instance.Definitions[stageId].GetLevel(stageLevel));

    public void OpenTrialPopup(GameStageLevel stageLevel, Loadout loadout) => UITrialPopup.Open(new UITrialRegistry(Template(trialPopup), stageLevel, loadout));

    public void OpenTrialResultVictoryPopup(IReadOnlyList<CurrencyExpression>? rewards, UITrialPopup? trial = null) =>
        UITrialResultPopup.Open(new UITrialResultRegistry(Template(trialResultVictoryPopup), rewards, trial));

    public void OpenTrialResultDefeatPopup(IReadOnlyList<CurrencyExpression>? rewards, UITrialPopup? trial = null) =>
        UITrialResultPopup.Open(new UITrialResultRegistry(Template(trialResultDefeatPopup), rewards, trial));

    public void OpenSectorDisplay(SectorType type) => OpenSectorDisplay(type, null);

    public void OpenSectorDisplay(SectorType type, int? level) => UISectorDisplay.Open(new UISectorRegistry(Template(sectorDisplay), type, level));

    public void OpenSectorAutoTryPopup(IAutoTrialble target) => UISectorAutoTryPopup.Open(new UISectorAutoTryRegistry(Template(sectorAutoTryPopup), target));

    public void OpenSectorInstantClearPopup(SectorType type, GameStageDefinition definition, int index) =>
        UISectorInstantClearPopup.Open(new UISectorInstantClearRegistry(Template(sectorInstantClearPopup), type, definition, index));

    public void OpenSectorInstantClearAdvertisementPopup(SectorType type, GameStageDefinition definition, int index) =>
        UISectorInstantClearPopup.Open(new UISectorInstantClearRegistry(Template(sectorInstantClearAdvertisementPopup), type, definition, index));

    public void OpenTowerDisplay() => UITowerDisplay.Open(new UITowerRegistry(Template(towerDisplay)));

    public void OpenCastlePopup() => UICastlePopup.Open(new UICastleRegistry(Template(castlePopup)));

    public void OpenHallPopup() => OpenHallPopup(null);

    /// <summary>Opens the halls at the levels that pay the sought currency.</summary>
    public void OpenHallPopup(Currency? sought) => UIHallPopup.Open(new UIHallRegistry(Template(hallPopup)) { Sought = sought });

    public void OpenMinePopup() => UIMinePopup.Open(new UIMineRegistry(Template(minePopup)));

    public void OpenGoldDisplay() => UIGoldDisplay.Open(new UIGoldRegistry(Template(goldDisplay)));

    /// <summary>Opens a stage of the map that no lane plays.</summary>
    public UIDungeonDetailPopup OpenDungeonDetailPopup(GameStage gameStage) => UIDungeonDetailPopup.Open(new UIDungeonDetailRegistry(Template(dungeonDetailPopup), gameStage));
}
