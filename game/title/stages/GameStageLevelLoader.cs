namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Reads the levels of all stages and gives each stage its own. Stands before anything that asks for a level.</summary>
public sealed class GameStageLevelLoader : AbstractSheetLoader<GameStageLevelLoader, GameStageLevelTable, GameStageLevel>
{
    /// <summary>What the rows can name.</summary>
    [Authored(Required = true)] public FablewickAssetDictionary assetDictionary;

    /// <summary>Rows of the sheet that name any other stage are passed over.</summary>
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
