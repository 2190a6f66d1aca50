/*
 * Maps the factory's load, write and delete steps onto the player database's data handler, with
 * TableName naming the table and the row's InstanceId as the key for writing and deleting. Nothing
 * is cached here, so each call goes through the handler.
 */
using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A factory whose instances are saved as rows of a table.</summary>
public abstract class AbstractInstanceFactoryTableBased<TFactory, TInstance, TDefinition, TSaveData> : AbstractInstanceFactoryBase<TFactory, TInstance, TDefinition, TSaveData>
    where TFactory : AbstractInstanceFactoryTableBased<TFactory, TInstance, TDefinition, TSaveData>
    where TInstance : AbstractInstanceTableBased<TInstance, TDefinition, TSaveData>, new()
    where TDefinition : AbstractInstanceDefinition<TDefinition>
    where TSaveData : class, IInstanceSaveData
{
    private static IPlayerDataHandler<IInstanceSaveData, BaseSaveResult> Handler => PlayerDatabase.Instance.DataHandler;

    /// <summary>
    /// The rows reach the caller through the callback, not as a return value; the handler's message
    /// is passed on as the second argument.
    /// </summary>
    protected sealed override void GetSaveTableToReloadAsync(Action<IEnumerable<TSaveData>?, object?> callback) =>
        Handler.GetTable<TSaveData>(TableName, null!, null, (rows, result) => callback(rows, result.Message));

    protected sealed override BaseSaveResult WriteSaveData(TSaveData saveData) => Handler.SetTableData(TableName, saveData.InstanceId, saveData);

    protected sealed override BaseSaveResult DeleteSaveData(TSaveData saveData) => Handler.DeleteTableData(TableName, saveData.InstanceId);
}
