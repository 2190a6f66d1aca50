/*
 * Describes one storage and creates its empty save row under the definition's own Id, so both
 * share one id.
 */
namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Definition of one storage of the account.</summary>
public sealed class UserDataDefinition : AbstractInstanceDefinition<UserDataDefinition>
{
    public override string TypeName => "UserData";
    public override Sprite? Icon => null;
    public override string? NameKey => null;
    public override string? DescKey => null;

    public UserDataChunk CreateSaveData() => UserDataChunk.Create(Id);
}
