namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public GameStageSettings GameStage = new();
}

/// <summary>Stages that screens refer to directly, and what opens the special ones.</summary>
public sealed class GameStageSettings : AbstractAsset
{
    /// <summary>The stage in which a new player fights first.</summary>
    [Authored(Required = true)] public GameStageDefinition defaultGameStage;

    /// <summary>The stage that opens the second world when its first level has been won.</summary>
    [Authored] public GameStageDefinition? dimensionGameStage;

    /// <summary>The stages of the world map in their order. Each world has 100 places, some of which may be empty.</summary>
    [Authored] public GameStageDefinition?[] gameStages = [];

    /// <summary>Time in minutes for which trials begin automatically after an advert.</summary>
    [Authored] public int advertisementAutoTryDuration;

    /// <summary>Time in seconds after which a trial's result closes by itself. 0 for never.</summary>
    [Authored] public float trialResultDuration;

    /// <summary>Stages that need a key of their own.</summary>
    [Authored] public GameStageDefinition? sanctum, sanctumNightmare, hall, hallNightmare, mine, gold;

    /// <summary>The tower, whose floors cost nothing.</summary>
    [Authored] public GameStageDefinition? tower;

    /// <summary>The key that an advert gives for the stage with the same name.</summary>
    [Authored] public CurrencyDefinition? sanctumAdvertisementKey, sanctumNightmareAdvertisementKey, hallAdvertisementKey, hallNightmareAdvertisementKey, mineAdvertisementKey, goldAdvertisementKey;

    /// <summary>The numbers up to which entries and adverts are filled up every day.</summary>
    [Authored] public int sectorFeeLimit, sectorAdvertisementLimit, goldFeeLimit, goldAdvertisementLimit;

    /// <summary>Text keys of the question whether to stop automatic trials.</summary>
    [Authored, TextKey] public string sectorAutoTryStopTitleKey = "", sectorAutoTryStopMessageKey = "";

    public override string ID => nameof(GameStageSettings);

    /// <summary>All lands, in the order of the journey.</summary>
    public IEnumerable<GameStage> Lands => gameStages.OfType<GameStageDefinition>().Select(static d => GameStageFactory.Instance.Instances[d.Id]);

    /// <summary>Returns the page of the map on which the land lies, or the first one for any other place.</summary>
    public int GetPage(GameStageDefinition land) => Array.IndexOf(gameStages, land) / ProjectManager.GameStageModule.StagesPerDimension;

    /// <summary>Gets the key that opens the level's stage instead of the usual fee. Returns false if there is none.</summary>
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
