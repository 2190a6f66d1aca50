using Corvane.Halcyte.FactoryTypes;
using Engine;

namespace Stellan.Beta;

// Where the lanes go.
public sealed partial class UISettings
{
    /// <summary>Chooses a lane.</summary>
    [Authored] public Lazy<UIGameSlotSelectDisplay?>? gameSlotSelectDisplay;

    /// <summary>The lane changes places with another.</summary>
    public void OpenGameSlotSelectDisplay(GameSlot slot) => UIGameSlotSelectDisplay.Open(new UIGameSlotSelectRegistry(Template(gameSlotSelectDisplay), slot));

    /// <summary>A lane goes to the stage.</summary>
    public void OpenGameSlotSelectDisplay(GameStage stage) => UIGameSlotSelectDisplay.Open(new UIGameSlotSelectRegistry(Template(gameSlotSelectDisplay), stage));
}
