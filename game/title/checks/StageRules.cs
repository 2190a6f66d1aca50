using Corvane.EngineTools.AnimatorHelper;
using Corvane.Halcyte.Components;
using Corvane.Halcyte.GameModes;
using Wendmoor.Fablewick.Checks;

[assembly: ContentSetup(typeof(StageRules))]

namespace Wendmoor.Fablewick.Checks;

/// <summary>The content check's rules for battles. Each level that can be played is created once, in the same way as in the game.</summary>
internal static class StageRules
{
    /// <summary>Seconds after which a march starts the battle again.</summary>
    private const float LongestMarch = 5;

    static StageRules()
    {
        ContentRules.Add<GameStageLevelLoader>(CheckLevels);
        ContentRules.Add<GameStageDefinition>(CheckStage);
        ContentRules.Add<NodeDefinition>(static (place, tell) =>
        {
            var rows = SheetRules.Rows<RegionConquerTrialClearFlowTable>().ToList();
            if (!rows.Exists(r => r.Row.NodeIdToUnlock == place.Id)) tell("No row of RegionConquerTrialClearFlowTable.tsv opens it");
            if (!rows.Exists(r => r.Row.NodeIdToConquer == place.Id)) tell("No row of RegionConquerTrialClearFlowTable.tsv lets anybody win it");
        });
        ContentRules.Add<GameStageFactory>(static (factory, tell) => CheckLands(factory.tours, tell));
        ContentRules.Add<DungeonConquerCountMonitor>(static (monitor, tell) => CheckLands(monitor.countableStages, tell));
        ContentRules.Add<GameStageSettings>(static (settings, tell) => CheckLands(settings.gameStages, tell));
        ContentRules.Add<DimensionSettings>(static (settings, tell) =>
            CheckLands([.. Content.All<DimensionAsset>().SelectMany(static d => d.spec.page?.Value?.items ?? []).Select(static i => i?.gameStage)], tell, "stands on no page of the map"));
        ContentRules.Add<ProgressBasedLeaderboardAsset>(static (ranking, tell) => CheckLands(ranking.targetStages, tell));
        ContentRules.Add<GameMode>(CheckDying);
        ContentRules.Add<MarchingMode>(CheckMarch);
        ContentRules.Add<WeightedMarchingMode>(static (mode, tell) =>
        {
            if (!mode.targetingWeights.Any(static w => w > 0)) tell("Nobody finds a target: all weights are 0");
        });
        ContentRules.Add<Trial>(static (trial, tell) =>
        {
            if (!trial.pivotSettingsList.Any(static p => p.targetWeight > 0)) tell("No foe finds a target: all weights are 0");
        });
    }

    private static void CheckLevels(GameStageLevelLoader loader, Action<ContentFault> report)
    {
        if (loader.assetDictionary is not { propertyMatrix: not null, creep: not null } names) return;
        var levels = new Dictionary<(string, int), GameStageLevel>();
        var rows = SheetRules.Rows<GameStageLevelTable>().ToList();
        foreach (var row in rows)
        {
            if (!Array.Exists(loader.stages, s => s.Id == row.Row.StageId)) report(row.Fault($"{loader.Owner.Name} lists no stage {row.Row.StageId}"));
            foreach (string message in FindUnknown(row.Row, names)) report(row.Fault(message));
            try
            {
                if (!levels.TryAdd((row.Row.StageId, row.Row.StageLevel), row.Row.ToGameStageLevel(names))) report(row.Fault($"{row.Row.StageId} has level {row.Row.StageLevel} twice"));
            }
            catch (Exception e) when (e is KeyNotFoundException or FormatException or IndexOutOfRangeException)
            {
                report(row.Fault(e is IndexOutOfRangeException ? "Each boss needs a scale" : e.Message));
            }
        }
        foreach (var stage in loader.stages)
        {
            var own = rows.FindAll(r => r.Row.StageId == stage.Id);
            stage.InjectLevelPrototypes(levels.Values.Where(l => l.StageId == stage.Id));
            // If a row has failed, the levels that are computed from it would only fail again.
            if (own.Count > 0 && own.TrueForAll(r => levels.ContainsKey((stage.Id, r.Row.StageLevel)))) CheckAllLevels(stage, message => report(own[0].Fault($"{stage.Id}: {message}")));
        }
    }

    /// <summary>Returns messages for unknown names that the game ignores.</summary>
    private static IEnumerable<string> FindUnknown(GameStageLevelTable row, FablewickAssetDictionary names)
    {
        if (row.IconName != "" && !names.StageIcons.ContainsKey(row.IconName)) yield return $"There is no stage icon {row.IconName}";
        if (row.ElementId != "" && !names.Elements.ContainsKey(row.ElementId)) yield return $"Levels can't have the element {row.ElementId}";
        if (row.WeatherGameObjectName != "" && !names.WeatherGameObjects.ContainsKey(row.WeatherGameObjectName)) yield return $"There is no weather {row.WeatherGameObjectName}";
        if (row.WeatherCanvasObjectName != "" && !names.WeatherCanvasObjects.ContainsKey(row.WeatherCanvasObjectName)) yield return $"There is no weather {row.WeatherCanvasObjectName}";
        foreach (string name in Split(row.DecoratorNames))
            if (!names.Decorators.ContainsKey(name)) yield return $"There is no mark {name}";
        var looks = names.Creep.battlerTemplate?.Owner.Get<CharacterSpriteRandomizer>()?.availableSprites ?? [];
        foreach (string name in Split(row.CreepSpriteNames))
            if (!Array.Exists(looks, s => s.Path.EndsWith("/" + name, StringComparison.Ordinal))) yield return $"No foe looks like {name}";
    }

    private static void CheckAllLevels(GameStageDefinition stage, Action<string> tell)
    {
        var told = new HashSet<string>();
        void TellOnce(string message)
        {
            if (told.Add(message)) tell(message);
        }
        try
        {
            for (int i = 0; i <= stage.LevelLimit; i++) CheckLevel(stage, stage.GetLevel(i), TellOnce);
            for (int i = 1; i <= stage.LevelLimit; i++) CheckPay(stage, stage.GetLevel(i - 1), stage.GetLevel(i), tell);
            if (stage.mode is not Tour) return;
            // Otherwise a defeat in the first level, or a victory in the last one, would leave the lane without a stage.
            if (stage.GetLevel(0) is { StageLevelPrev: not 0 }) tell("A tour's first level has itself before it");
            if (stage.GetLevel(stage.LevelLimit).StageLevelNext != stage.LevelLimit) tell("A tour's last level has itself behind it");
        }
        catch (Exception e) when (e is KeyNotFoundException or InvalidOperationException or IndexOutOfRangeException or FormatException)
        {
            tell(e is IndexOutOfRangeException ? "Each reward needs a factor by which it grows" : e.Message);
        }
    }

    private static void CheckLevel(GameStageDefinition stage, GameStageLevel level, Action<string> tell)
    {
        foreach (string key in new[] { level.NameKey, level.DescKey, level.ProgressNameKey, level.ProgressShortNameKey, level.UnlockConditionKey, level.RecommendationKey })
            TextRules.TellMissing(key, tell);
        if (level.Waves.Count == 0) tell($"Level {level.StageLevel} has no foes");
        foreach (var foe in level.Waves.SelectMany(static w => w))
            if (foe is { isBoss: true } && stage.computeLevelGetter?.GetBoss(stage, level.StageLevel, foe.asset) is { } next && next != foe.asset)
                tell($"{foe.asset} stands at level {level.StageLevel}, but it is {next}'s turn");
        if (stage.mode is not Trial || level.ThemePrefab is not { } theme) return;
        int foes = Math.Max(level.Waves.Sum(static w => w.Count(static f => f is { isBoss: false })), level.Waves.Sum(static w => w.Count(static f => f is { isBoss: true })));
        if (theme.playerPivots.Length < level.RosterLimit || theme.creepPivots.Length < foes) tell($"{theme.Name} has too few places for the trial");
    }

    /// <summary>
    /// Checks that no level pays less than the one before it. For tours, the rewards for absence are compared, because bosses are won only
    /// once and may pay more for the victory.
    /// </summary>
    private static void CheckPay(GameStageDefinition stage, GameStageLevel before, GameStageLevel level, Action<string> tell)
    {
        var (less, more) = stage.mode is Tour ? (before.offlineRewards, level.offlineRewards) : (before.victoryRewardsOnRetry, level.victoryRewardsOnRetry);
        foreach (var reward in less ?? [])
            if (Array.Find(more ?? [], r => r.Currency.Id == reward.Currency.Id) is { } next && next.AmountBase < reward.AmountBase)
                tell($"Level {level.StageLevel} pays {next.AmountBase} {next.Currency.Id}, the one before {reward.AmountBase}");
    }

    private static void CheckStage(GameStageDefinition stage, Action<string> tell)
    {
        if (SheetRules.GetLastLevel(stage) < 0) tell("No sheet has a level of it");
        if (stage.useBossEncounterDirections || stage.useVictoryDirections || stage.useDefeatDirections) tell("The battle would wait for a scene that nobody plays");
        if (stage is { mode: Tour, isUnlocked: false } && !SheetRules.Rows<GameStageUnlockFlowTable>().Any(r => r.Row.TargetStageFlag && r.Row.TargetStageId == stage.Id))
            tell("No row of GameStageUnlockFlowTable.tsv opens it");
        if (stage.computeLevels && stage.computeLevelGetter == null) tell("Nothing computes its levels");
        if (stage.continent is { } continent && !continent.children.Contains(stage)) tell($"{continent} lacks it");
    }

    /// <summary>
    /// Checks that a list contains all lands. Several files define the order of the journey, and a land that is missing in one of them
    /// could be played but wouldn't be counted there.
    /// </summary>
    private static void CheckLands(GameStageDefinition?[] listed, Action<string> tell, string fault = "is missing")
    {
        foreach (var land in Content.All<GameStageDefinition>())
            if (land.mode is Tour && !listed.Contains(land)) tell($"The land {land} {fault}");
    }

    private static void CheckDying(GameMode mode, Action<string> tell)
    {
        foreach (var character in Content.All<CharacterDefinition>())
            if (!HasClip(character, mode.characterDieState)) tell($"{character.Id} can't fall: it has no clip {mode.characterDieState?.stateName}");
    }

    private static void CheckMarch(MarchingMode mode, Action<string> tell)
    {
        if (mode.battleDistance <= 0) tell("Nobody would ever stand near enough to fight");
        if (mode.waveSpacing > LongestMarch * mode.playerMoveSpeed) tell($"From one wave to the next the party needs more than {LongestMarch} seconds");
    }

    /// <summary>Returns whether a character has a clip. Also true for a character without a figure, which never fights.</summary>
    internal static bool HasClip(CharacterDefinition character, AnimatorStateNameAsset? name) =>
        character.battlerTemplate is not { } battler || name == null || battler.animator?.Controller is not { } controller || HasState(controller, name.stateName);

    internal static bool HasState(AnimationController controller, string name) =>
        controller.Base != null ? HasState(controller.Base, name) : controller.Layers.Exists(l => l.States.Exists(s => s.Name == name));

    private static string[] Split(string list) => list.Split(';', StringSplitOptions.RemoveEmptyEntries);
}
