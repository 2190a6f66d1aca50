using Corvane.EngineTools.InstanceFactorySystem;

namespace Wendmoor.Fablewick;

/// <summary>
/// Adds everything to the account that the game has and the account doesn't: all of it for a new player, and what an update has added for
/// others. Characters and items aren't given here.
/// </summary>
public sealed class FablewickDefaults : AbstractHalcyteDefaults
{
    private const int MostTries = 4;
    private const double SecondsBetweenTries = 1;

    /// <summary>Stages whose lanes are stopped at each start and lose their stage.</summary>
    [Authored] public GameStageDefinition[] stagesToStop = [];

    /// <summary>Stages whose progress is reset at each start.</summary>
    [Authored] public GameStageDefinition[] stagesToReset = [];

    /// <summary>Progress to which these stages are reset.</summary>
    [Authored] public GameStageSnapshot? stageResetData;

    public override float TourMarchSpeedFactor => FablewickBMManager.Instance.storeSettings.GetAccountBuffAppliedSpeed();

    public override void EnqueueInternalPolyFills()
    {
        UserDataFactory.Instance.EnqueueInternalPolyFill(PolyFillAccountKeyValues());
        CurrencyFactory.Instance.EnqueueInternalPolyFill(PolyFillCurrencies());
        NodeFactory.Instance.EnqueueInternalPolyFill(PolyFillNodes());
        GameStageFactory.Instance.EnqueueInternalPolyFill(PolyFillGameStages());
        GameSlotFactory.Instance.EnqueueInternalPolyFill(PolyFillGameSlots());
        CollectibleFactory.Instance.EnqueueInternalPolyFill(PolyFillCollectibles());
        LoadoutFactory.Instance.EnqueueExternalPolyFill(PolyFillLoadouts());
        SavedLimits.Enqueue();
    }

    public override void FilterEntireUserData()
    {
        foreach (var slot in GameSlotFactory.Instance.Instances.Values)
            if (slot.HasStage && Array.Exists(stagesToStop, s => s.Id == slot.StageId)) slot.ResetStageLevel();
        foreach (var stage in GameStageFactory.Instance.Instances.Values)
            if (Array.IndexOf(stagesToReset, stage.Definition) >= 0) stage.ResetAllSaveData(stageResetData);
    }

    public IEnumerator<Wait?> PolyFillAccountKeyValues() =>
        PolyFill(UserDataFactory.Instance, static d => d.CreateSaveData(), "AccountKeyValues", nameof(PolyFillAccountKeyValues));

    public IEnumerator<Wait?> PolyFillCurrencies() => PolyFill(CurrencyFactory.Instance, static d => d.CreateSaveData(), "currencies", nameof(PolyFillCurrencies));

    public IEnumerator<Wait?> PolyFillNodes() => PolyFill(NodeFactory.Instance, static d => d.CreateSaveData(), "nodes", nameof(PolyFillNodes));

    public IEnumerator<Wait?> PolyFillGameStages() => PolyFill(GameStageFactory.Instance, static d => d.CreateSaveData(), "stages", nameof(PolyFillGameStages));

    public IEnumerator<Wait?> PolyFillGameSlots() => PolyFill(GameSlotFactory.Instance, static d => d.CreateSaveData(), "slots", nameof(PolyFillGameSlots));

    public IEnumerator<Wait?> PolyFillCollectibles() => PolyFill(CollectibleFactory.Instance, static d => d.CreateSaveData(), "collectibles", nameof(PolyFillCollectibles));

    public IEnumerator<Wait?> PolyFillLoadouts() => PolyFill(LoadoutFactory.Instance, static d => d.CreateSaveData(), "loadouts", nameof(PolyFillLoadouts));

    /// <summary>
    /// Creates the missing instances. Existing ones keep their values. The ids are compared, because an equal number doesn't mean that
    /// nothing is missing.
    /// </summary>
    private static IEnumerator<Wait?> PolyFill<TFactory, TInstance, TDefinition, TSaveData>(
        AbstractInstanceFactoryBase<TFactory, TInstance, TDefinition, TSaveData> factory, Func<TDefinition, TSaveData> createSaveData, string kind, string operation)
        where TFactory : AbstractInstanceFactoryBase<TFactory, TInstance, TDefinition, TSaveData>
        where TInstance : AbstractInstanceBase<TInstance, TDefinition, TSaveData>, new()
        where TDefinition : AbstractInstanceDefinition<TDefinition>
        where TSaveData : class, IInstanceSaveData
    {
        var missing = factory.Definitions.Values.Where(d => !factory.Instances.ContainsKey(d.Id)).ToList();
        if (missing.Count == 0)
        {
            Log.Info($"All {kind} found. skip polyfill...");
            yield break;
        }
        Log.Info($"{factory.Instances.Count} {kind} found. start polyfill...");
        int count = 0;
        foreach (var definition in missing)
        {
            var result = factory.CreateInstance(createSaveData(definition), out var instance);
            // The game can't continue without the instance, and a server is rarely unavailable for long.
            for (int tries = 1; instance == null && tries < MostTries; tries++)
            {
                yield return Wait.RealSeconds(SecondsBetweenTries);
                result = factory.CreateInstance(createSaveData(definition), out instance);
            }
            if (instance == null)
            {
                Log.Error($"[FablewickDefaults.{operation}] {definition.Id}: {result.Message}");
                continue;
            }
            count++;
            Log.Info($"[FablewickDefaults.{operation}] {instance.Id} created...");
        }
        Log.Info($"{count} {kind} created. polyfill done.");
    }
}
