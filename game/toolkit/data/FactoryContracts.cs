namespace Corvane.EngineTools.InstanceFactorySystem;

/// <summary>Loads definitions in two passes. All factories finish the first pass before any of them begins the second.</summary>
public interface IDefinitionFactory
{
    IEnumerator<Wait?> LoadDefinitions_Pass01();

    IEnumerator<Wait?> LoadDefinitions_Pass02();
}

public interface IDefinitionFactory<TDefinition> : IDefinitionFactory
{
    IReadOnlyDictionary<string, TDefinition> Definitions { get; }
}

/// <summary>Something that the player owns, created from a definition and saved data.</summary>
public interface IInstance : IIdentifiable, IContextual, IDisposable
{
    void InitializeRelativeProperties();

    void CompleteProperties();
}

public interface IInstance<out TDefinition> : IInstance
{
    TDefinition Definition { get; }
}

public interface IInstance<out TDefinition, TSaveData> : IInstance<TDefinition>
{
    TSaveData GetSaveDataInternally();

    void SetSaveDataInternally(TSaveData newSaveData);

    bool IsDirty { get; }

    void SetDirty();

    void Save();
}

public interface IInstanceDefinition : IIdentifiable, IContextual
{
    void DoPostProcess();

    bool PrototypeEquals(string id);
}

public interface IInstanceDefinition<out TDefinitionPrototype> : IInstanceDefinition
{
    TDefinitionPrototype? Prototype { get; }
}

/// <summary>
/// Loads what the player owns. The phases run in the order of these methods, each for all factories before the next one begins.
/// </summary>
public interface IInstanceFactory
{
    IEnumerator<Wait?> ReloadSavedInstances();

    void EnqueueInternalPolyFill(IEnumerator<Wait?> processor);

    IEnumerator<Wait?> PolyFillInternally();

    void EnqueueExternalPolyFill(IEnumerator<Wait?> processor);

    IEnumerator<Wait?> PolyFillExternally();

    IEnumerator<Wait?> PostProcessInstances();

    IEnumerator<Wait?> CompleteInstances();
}

public interface IInstanceFactory<TInstance, TDefinition, TSaveData, TSaveResult> : IInstanceFactory
{
    IReadOnlyDictionary<string, TInstance> Instances { get; }

    TSaveResult CreateInstance(TSaveData saveData, out TInstance? instance);

    TSaveResult DisposeInstance(TInstance instance);
}

public interface IInstanceSaveData
{
    string InstanceId { get; }

    string DefinitionId { get; }

    Services.BackendParam ToParam();
}
