/*
 * Ties storages, their definitions and their save rows to the table named UserData, and selects
 * Queue as the method for setting content.
 */
namespace Corvane.Halcyte.FactoryTypes;

/// <summary>All storages of the account.</summary>
public sealed class UserDataFactory : AbstractInstanceFactoryTableBased<UserDataFactory, UserData, UserDataDefinition, UserDataChunk>
{
    public const string StaticTableName = "UserData";

    public override string TableName => StaticTableName;

    public override DataHandlerSetContentMethod DataHandlerSetContentMethod => DataHandlerSetContentMethod.Queue;
}
