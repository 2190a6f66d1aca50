/*
 * Saves SaveData under the instance's Id through the player database's handler, in the table and
 * with the method that the subclass names, and receives the outcome in OnSaved.
 */
using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Something owned that is saved as a row of a table.</summary>
public abstract class AbstractInstanceTableBased<TInstance, TDefinition, TSaveData> : AbstractInstanceBase<TInstance, TDefinition, TSaveData>
    where TDefinition : AbstractInstanceDefinition<TDefinition>
    where TSaveData : class, IInstanceSaveData
{
    public abstract string TableName { get; }

    public abstract DataHandlerSetContentMethod DataHandlerSetContentMethod { get; }

    protected sealed override void SaveInternally() =>
        PlayerDatabase.Instance.DataHandler.SetTableData(TableName, Id, SaveData, DataHandlerSetContentMethod, OnSaved);

    /// <summary>
    /// A failure arrives here instead of as a return value, and is logged before OnSaveFailed runs.
    /// </summary>
    private void OnSaved(BaseSaveResult result)
    {
        if (result.IsSuccess) return;
        Log.Error($"[{GetType().FullName}.{nameof(SaveInternally)}] failed;\n{result}");
        OnSaveFailed();
    }
}
