namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Reads the levels of all stages and gives each stage its own. Must be created before anything that requests a level.</summary>
public sealed class GameStageLevelLoader : AbstractSheetLoader<GameStageLevelLoader, GameStageLevelTable, GameStageLevel>
{
    /// <summary>Assets that the rows can name.</summary>
    [Authored(Required = true)] public FablewickAssetDictionary assetDictionary;

    /// <summary>Stages that get levels from the sheet. Rows for other stages are ignored.</summary>
    [Authored] public GameStageDefinition[] stages = [];

    public FablewickAssetDictionary AssetDictionary => assetDictionary;

    protected override void BeforeAddSheetObjects() => AssetDictionary.ClearDictionaries();

    protected override GameStageLevel CreateSheetObject(GameStageLevelTable row) => row.ToGameStageLevel(AssetDictionary);

    protected override void AfterAddSheetObjects()
    {
        var levels = SheetObjects.ToLookup(static l => l.StageId, StringComparer.Ordinal);
        foreach (var stage in stages)
        {
            Log.Info($"[{nameof(GameStageLevelLoader)}.{nameof(AfterAddSheetObjects)}] injecting stage levels... ({stage.Id})");
            stage.InjectLevelPrototypes(levels[stage.Id].OrderBy(static l => l.StageLevel));
            Log.Info($"[{nameof(GameStageLevelLoader)}.{nameof(AfterAddSheetObjects)}] stage levels injected. ({stage.Id}, {levels[stage.Id].Count()} levels)");
        }
    }
}
