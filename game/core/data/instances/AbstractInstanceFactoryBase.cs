using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// Creates, reloads, indexes and disposes of one type of owned things. <see cref="Instance"/> is the factory that was created last.
/// </summary>
public abstract class AbstractInstanceFactoryBase<TFactory, TInstance, TDefinition, TSaveData>
    : AbstractInstanceFactory, IDefinitionFactory<TDefinition>, IInstanceFactory<TInstance, TDefinition, TSaveData, BaseSaveResult>
    where TFactory : AbstractInstanceFactoryBase<TFactory, TInstance, TDefinition, TSaveData>
    where TInstance : AbstractInstanceBase<TInstance, TDefinition, TSaveData>, new()
    where TDefinition : AbstractInstanceDefinition<TDefinition>
    where TSaveData : class, IInstanceSaveData
{
    /// <summary>Definitions in their order; all existing ones when left out.</summary>
    [Authored] public TDefinition[] definitions = [];

    private readonly Dictionary<string, TDefinition> _definitionDictionary = new(StringComparer.Ordinal);
    private readonly Dictionary<string, TInstance> _instanceDictionary = new(StringComparer.Ordinal);
    private readonly Queue<IEnumerator<Wait?>> _internalPolyFills = new();
    private readonly Queue<IEnumerator<Wait?>> _externalPolyFills = new();

    static AbstractInstanceFactoryBase() => World.Resetting += static () => Instance = null!;

    public static TFactory Instance { get; private set; } = null!;

    public IReadOnlyDictionary<string, TDefinition> Definitions => _definitionDictionary;

    public IReadOnlyDictionary<string, TInstance> Instances => _instanceDictionary;

    /// <summary>
    /// Whether loading is finished. Instances that are created later run through all steps of their initialization at once.
    /// </summary>
    public bool IsInitialized { get; private set; }

    public abstract string TableName { get; }

    public abstract DataHandlerSetContentMethod DataHandlerSetContentMethod { get; }

    private string ClassName => GetType().Name;

    public sealed override IEnumerator<Wait?> LoadDefinitions_Pass01()
    {
        DefinitionTable.Index(ref definitions, _definitionDictionary);
        yield break;
    }

    public sealed override IEnumerator<Wait?> LoadDefinitions_Pass02()
    {
        foreach (var definition in _definitionDictionary.Values) definition.DoPostProcess();
        yield break;
    }

    /// <summary>Recreates the instances from their saved rows. Rows that can't be used are logged and stay saved.</summary>
    public sealed override IEnumerator<Wait?> ReloadSavedInstances()
    {
        bool isDone = false;
        GetSaveTableToReloadAsync((rows, message) =>
        {
            foreach (var row in rows ?? []) Reload(row);
            if (message != null) Log.Info(message.ToString()!);
            isDone = true;
        });
        while (!isDone) yield return null;
    }

    public sealed override void EnqueueInternalPolyFill(IEnumerator<Wait?> processor) => _internalPolyFills.Enqueue(processor);

    public sealed override void EnqueueExternalPolyFill(IEnumerator<Wait?> processor) => _externalPolyFills.Enqueue(processor);

    public sealed override IEnumerator<Wait?> PolyFillInternally() => RunAll(_internalPolyFills);

    public sealed override IEnumerator<Wait?> PolyFillExternally() => RunAll(_externalPolyFills);

    public override IEnumerator<Wait?> PostProcessInstances()
    {
        foreach (var instance in _instanceDictionary.Values.ToArray()) instance.InitializeRelativeProperties();
        yield break;
    }

    public override IEnumerator<Wait?> CompleteInstances()
    {
        foreach (var instance in _instanceDictionary.Values.ToArray()) instance.CompleteProperties();
        IsInitialized = true;
        yield break;
    }

    /// <summary>Creates a new instance and saves it. If the id exists already, the call fails before anything is written.</summary>
    public BaseSaveResult CreateInstance(TSaveData saveData, out TInstance? instance)
    {
        instance = null;
        if (_instanceDictionary.ContainsKey(saveData.InstanceId) || !CanCreateInstance(saveData))
            return new BaseSaveResult(false, $"[{ClassName}.CreateInstance] can not create instance.");
        var result = WriteSaveData(saveData);
        if (!result.IsSuccess) return result;
        instance = AllocateInstance(saveData);
        FilterCreatedInstance(instance);
        return result;
    }

    /// <summary>Disposes of an instance and deletes its saved row. The index drops the instance even if the row can't be deleted.</summary>
    public BaseSaveResult DisposeInstance(TInstance instance)
    {
        FilterDisposingInstance(instance);
        string id = instance.Id;
        var result = DeleteSaveData(instance.SaveData);
        if (result.IsSuccess) instance.Dispose();
        _instanceDictionary.Remove(id);
        return result;
    }

    public sealed override void ResolveDirties()
    {
        foreach (var instance in _instanceDictionary.Values)
            if (instance.IsDirty) instance.Save();
    }

    /// <summary>Creates an instance from saved data and runs the first step of its initialization.</summary>
    public TInstance InstantiateInstance(TSaveData request)
    {
        var instance = new TInstance();
        var o = new SceneObject(request.InstanceId, Owner, null, instance);
        instance.SetSaveDataInternally(request);
        instance.InitializeStandaloneProperties();
        o.Name = instance.Id;
        return instance;
    }

    public TInstance AllocateInstance(TSaveData saveData)
    {
        var instance = InstantiateInstance(saveData);
        _instanceDictionary.Add(instance.Id, instance);
        if (!IsInitialized) return instance;
        instance.InitializeRelativeProperties();
        instance.CompleteProperties();
        return instance;
    }

    protected sealed override void OnCreate()
    {
        Instance = (TFactory)this;
        OnAwake();
    }

    protected virtual void OnAwake() { }

    /// <summary>Calls back once, with the saved rows and an optional message about them.</summary>
    protected abstract void GetSaveTableToReloadAsync(Action<IEnumerable<TSaveData>?, object?> callback);

    protected abstract BaseSaveResult WriteSaveData(TSaveData saveData);

    protected abstract BaseSaveResult DeleteSaveData(TSaveData saveData);

    protected virtual void FilterCreatedInstance(TInstance instance) { }

    protected virtual void FilterDisposingInstance(TInstance instance) { }

    protected virtual bool CanCreateInstance(TSaveData saveData) => true;

    /// <summary>Runs all queued work, including work that is added meanwhile.</summary>
    private static IEnumerator<Wait?> RunAll(Queue<IEnumerator<Wait?>> processors)
    {
        while (processors.TryDequeue(out var processor)) yield return Wait.For(processor);
    }

    private void Reload(TSaveData row)
    {
        if (_instanceDictionary.ContainsKey(row.InstanceId)) Log.Error($"[{ClassName}.ReloadSavedInstances] duplicate exists; id = {row.InstanceId}");
        else if (!_definitionDictionary.ContainsKey(row.DefinitionId)) Log.Error($"[{ClassName}.ReloadSavedInstances] model not found; defId = {row.DefinitionId}");
        else _instanceDictionary.Add(row.InstanceId, InstantiateInstance(row));
    }
}
