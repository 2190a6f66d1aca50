namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A factory whose instances are saved as items of one or more storages. Each storage belongs to one factory only.</summary>
public abstract class AbstractInstanceFactoryKeyValueBased<TFactory, TInstance, TDefinition> : AbstractInstanceFactoryBase<TFactory, TInstance, TDefinition, UserDataChunkItem>
    where TFactory : AbstractInstanceFactoryKeyValueBased<TFactory, TInstance, TDefinition>
    where TInstance : AbstractInstanceKeyValueBased<TFactory, TInstance, TDefinition>, new()
    where TDefinition : AbstractInstanceDefinitionKeyValueBased<TDefinition>
{
    /// <summary>Whether each definition names its own storage.</summary>
    [Authored] public bool hasMultiStorages;

    /// <summary>Storage of all instances, unless there are several.</summary>
    [Authored(Required = true)] public UserDataDefinition storageDefinition;

    /// <summary>Storages of the instances, if there are several.</summary>
    [Authored] public UserDataDefinition[] storageDefinitions = [];

    private readonly Dictionary<string, UserData> _storages = new(StringComparer.Ordinal);
    private UserData _storage = null!;

    public override DataHandlerSetContentMethod DataHandlerSetContentMethod => DataHandlerSetContentMethod.Queue;

    /// <exception cref="NullReferenceException">A definition or a storage is missing; the message names it.</exception>
    public UserData GetStorage(string definitionId)
    {
        if (!hasMultiStorages) return _storage;
        if (!Definitions.TryGetValue(definitionId, out var definition))
            throw new NullReferenceException($"[{GetType().Name}.WriteSaveData] definition not found; {definitionId}");
        return definition.storageDefinition is { } place && _storages.TryGetValue(place.Id, out var storage)
            ? storage
            : throw new NullReferenceException($"[{GetType().Name}.WriteSaveData] userData not found; {definition.storageDefinition?.Id}");
    }

    /// <summary>Writes the instance into its storage and saves the storage at once.</summary>
    public BaseSaveResult SaveInstance(TInstance instance)
    {
        var result = WriteSaveData(instance.SaveData);
        GetStorage(instance.Definition.Id).Save();
        return result;
    }

    protected sealed override void GetSaveTableToReloadAsync(Action<IEnumerable<UserDataChunkItem>?, object?> callback)
    {
        var items = FindStorages().SelectMany(static s => s.SaveData.xd.Values).ToList();
        callback(items.Count == 0 ? null : items, null);
    }

    protected sealed override BaseSaveResult WriteSaveData(UserDataChunkItem item) => new(GetStorage(item.id).TrySetItem(item), "");

    protected sealed override BaseSaveResult DeleteSaveData(UserDataChunkItem item)
    {
        var storage = GetStorage(item.id);
        storage.RemoveItem(item);
        return new BaseSaveResult(!storage.HasItem(item.id), "");
    }

    private IEnumerable<UserData> FindStorages()
    {
        var all = UserDataFactory.Instance.Instances;
        if (!hasMultiStorages) return [_storage = all[storageDefinition.Id]];
        _storages.Clear();
        foreach (var definition in storageDefinitions) _storages[definition.Id] = all[definition.Id];
        return _storages.Values;
    }
}
