namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public GameStageSettings GameStage = new();
}

/// <summary>Stages that screens name directly, and what opens the special ones.</summary>
public sealed class GameStageSettings : AbstractAsset
{
    /// <summary>Where a new player fights first.</summary>
    [Authored(Required = true)] public GameStageDefinition defaultGameStage;

    /// <summary>Where the second world begins.</summary>
    [Authored] public GameStageDefinition? dimensionGameStage;

    /// <summary>The stages of the world map in their order. Each world has a hundred places; some may be empty.</summary>
    [Authored] public GameStageDefinition?[] gameStages = [];

    /// <summary>Minutes of automatic trials for an advert.</summary>
    [Authored] public int advertisementAutoTryDuration;

    /// <summary>Seconds before a result closes by itself; 0 for never.</summary>
    [Authored] public float trialResultDuration;

    /// <summary>A stage with a key of its own.</summary>
    [Authored] public GameStageDefinition? sanctum, sanctumNightmare, hall, hallNightmare, mine, gold;

    /// <summary>Its floors cost nothing.</summary>
    [Authored] public GameStageDefinition? tower;

    /// <summary>The key that an advert gives for the stage of that name.</summary>
    [Authored] public CurrencyDefinition? sanctumAdvertisementKey, sanctumNightmareAdvertisementKey, hallAdvertisementKey, hallNightmareAdvertisementKey, mineAdvertisementKey, goldAdvertisementKey;

    /// <summary>Up to so many entries and adverts come back every day.</summary>
    [Authored] public int sectorFeeLimit, sectorAdvertisementLimit, goldFeeLimit, goldAdvertisementLimit;

    /// <summary>Text keys of the question that ends automatic trials.</summary>
    [Authored, TextKey] public string sectorAutoTryStopTitleKey = "", sectorAutoTryStopMessageKey = "";

    public override string ID => nameof(GameStageSettings);

    /// <summary>All lands, in the order of the journey.</summary>
    public IEnumerable<GameStage> Lands => gameStages.OfType<GameStageDefinition>().Select(static d => GameStageFactory.Instance.Instances[d.Id]);

    /// <summary>The map's page on which the land lies; the first for all other places.</summary>
    public int GetPage(GameStageDefinition land) => Array.IndexOf(gameStages, land) / ProjectManager.GameStageModule.StagesPerDimension;

    /// <summary>What opens the level's stage instead of its fee.</summary>
    public bool TryGetAdvertisementFee(GameStageLevel stageLevel, out CurrencyDefinition? key) => TryGetAdvertisementFee(stageLevel.StageId, out key);

    public bool TryGetAdvertisementFee(GameStage stage, out CurrencyDefinition? key) => TryGetAdvertisementFee(stage.Definition, out key);

    public bool TryGetAdvertisementFee(GameStageDefinition stage, out CurrencyDefinition? key) => TryGetAdvertisementFee(stage.Id, out key);

    private bool TryGetAdvertisementFee(string stageId, out CurrencyDefinition? key)
    {
        key = sanctum?.Id == stageId ? sanctumAdvertisementKey
            : sanctumNightmare?.Id == stageId ? sanctumNightmareAdvertisementKey
            : hall?.Id == stageId ? hallAdvertisementKey
            : hallNightmare?.Id == stageId ? hallNightmareAdvertisementKey
            : mine?.Id == stageId ? mineAdvertisementKey
            : gold?.Id == stageId ? goldAdvertisementKey
            : null;
        return key != null;
    }
}
