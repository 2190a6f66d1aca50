/*
 * Gives read access to a factory's instances by string key, and to the requests that save data
 * holds.
 */
namespace Corvane.EngineTools.InstanceFactorySystem;

public interface IInstanceFactory<TInstance, TDefinition, TSaveResult> : IInstanceFactory
{
    IReadOnlyDictionary<string, TInstance> Instances { get; }
}

public interface IInstanceSaveDataContainer<out TRequest>
{
    IEnumerable<TRequest> GetCollection();
}
