using Corvane.EngineTools.Components;

namespace Wendmoor.Fablewick;

/// <summary>The only object of its kind, from which the game's screens can get the defaults.</summary>
public sealed class FablewickUI : AbstractSingleton<FablewickUI>
{
    [Authored] public FablewickDefaults? defaults;

    protected override void OnAwakeRoutine() { }
}
