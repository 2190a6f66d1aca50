namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Lane of a stage as a plain value.</summary>
public sealed class GameStageRuntimeData
{
    public bool hasSlot;
    public GameSlot? slot;
}
