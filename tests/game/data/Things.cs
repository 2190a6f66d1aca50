/*
 * Builds a small world in which owned things can be created, loaded and saved without the real
 * game content. The ThingShop constructor sets up the data, the app, the databases and the
 * storages, and runs the loading routines up to the point where the storages are ready. Load then
 * does the same for the things, as a separate call, so a test can fill storages or queue routines
 * before it. ThingDefinition, ThingFactory and Thing add little to their base classes beyond
 * recording the set-up steps and letting a test refuse or not keep a thing.
 */
using Scenes.Game;

namespace Tests.Data;

/// <summary>A small factory for things that the player can own, with one storage or two, and with its data in memory.</summary>
internal sealed class ThingShop
{
    public ThingShop(MemoryData? former = null, bool hasTwoStorages = false)
    {
        // The order matters: the first storage is the factory's main one, and things are dealt out
        // by index.
        var storages = new[] { "Small", "Big" }.Select(static id => new UserDataDefinition { Id = id }).ToArray();
        // Passing the data of a former shop lets this one start with what was saved there.
        Data = new SceneObject("Data").Add(new MemoryData(former));
        _ = new SceneObject("App", null, null, new App { serverValidator = new SceneObject("Server").Add(new BusyManager()), backEndDataHandler = Data });
        _ = new SceneObject("Databases", null, null, new GameDatabase(), new PlayerDatabase());
        _ = new SceneObject("Storages", null, null, new UserDataFactory { definitions = storages });
        // The storages alternate, so Hat and Cup belong to Small, Bag and Key to Big.
        Things = new SceneObject("Things").Add(new ThingFactory
        {
            storageDefinition = storages[0],
            hasMultiStorages = hasTwoStorages,
            storageDefinitions = storages,
            definitions = [.. new[] { "Hat", "Bag", "Cup", "Key" }.Select((id, i) => new ThingDefinition { Id = id, storageDefinition = storages[i % 2] })],
        });
        // Definitions have to be loaded before instances, because saved instances are matched to
        // them by id.
        Finish(UserDataFactory.Instance.LoadDefinitions_Pass01());
        Finish(Things.LoadDefinitions_Pass01());
        Finish(UserDataFactory.Instance.ReloadSavedInstances());
        foreach (var storage in storages)
            if (!UserDataFactory.Instance.Instances.ContainsKey(storage.Id)) UserDataFactory.Instance.CreateInstance(storage.CreateSaveData(), out _);
        Finish(UserDataFactory.Instance.CompleteInstances());
    }

    public MemoryData Data { get; }

    public ThingFactory Things { get; }

    /// <summary>
    /// Looked up on each call, so after a reset it returns the storage of the new run.
    /// </summary>
    public static UserData Storage(string id) => UserDataFactory.Instance.Instances[id];

    /// <summary>
    /// Runs a loading routine to its end by stepping the world 0.1 seconds at a time. The routine
    /// must finish by itself, as the loop has no other limit.
    /// </summary>
    public static void Finish(IEnumerator<Wait?> steps)
    {
        var routine = App.Instance.StartRoutine(steps);
        while (routine.IsRunning) World.Step(0.1);
    }

    public void Load()
    {
        // Saved things come first, so that filling up can see what is owned already. The last two
        // steps then cover loaded and filled-up things alike.
        Finish(Things.ReloadSavedInstances());
        Finish(Things.PolyFillInternally());
        Finish(Things.PostProcessInstances());
        Finish(Things.CompleteInstances());
    }

    private sealed class BusyManager : AbstractHalcyteManager
    {
        /// <summary>
        /// Stays uninitialized for good, so the app has a server validator that never reports being
        /// ready.
        /// </summary>
        public override bool IsInitialized => false;

        public override void Initialize() { }
    }
}

internal sealed class ThingDefinition : AbstractInstanceDefinitionKeyValueBased<ThingDefinition>
{
    public override string TypeName => "Thing";
    public override Sprite? Icon => null;
    public override string? NameKey => null;
    public override string? DescKey => null;
}

internal sealed class ThingFactory : AbstractInstanceFactoryKeyValueBased<ThingFactory, Thing, ThingDefinition>
{
    /// <summary>
    /// Kept on the factory and not on each thing, so that the order of steps across several things
    /// can be seen.
    /// </summary>
    public List<string> Steps { get; } = [];

    public override string TableName => "Things";

    /// <summary>
    /// Makes Key the one thing that has a definition and still can't be created.
    /// </summary>
    protected override bool CanCreateInstance(UserDataChunkItem saveData) => saveData.id != "Key";

    protected override void FilterCreatedInstance(Thing instance) => Steps.Add("created");
}

internal sealed class Thing : AbstractInstanceKeyValueBased<ThingFactory, Thing, ThingDefinition>
{
    /// <summary>
    /// Feeds IsPersistent, which decides whether the thing can be marked and saved. Tests switch it
    /// on the living object.
    /// </summary>
    public bool IsKept { get; set; } = true;

    public override IContext? Context => null;

    public override bool IsPersistent => IsKept;

    public override ThingFactory Factory => ThingFactory.Instance;

    public override void InitializeStandaloneProperties() => ThingFactory.Instance.Steps.Add("standalone");

    public override void InitializeRelativeProperties() => ThingFactory.Instance.Steps.Add("relative");

    public override void CompleteProperties() => ThingFactory.Instance.Steps.Add("complete");

    protected override ThingDefinition GetDefinitionInternally(string definitionId) => ThingFactory.Instance.Definitions[definitionId];
}
