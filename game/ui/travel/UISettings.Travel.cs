namespace Stellan.Beta;

// Screens that choose where the lanes go.
public sealed partial class UISettings
{
    /// <summary>The map on which the player chooses where a lane goes.</summary>
    [Authored] public Lazy<UIGameStageSelectDisplay?>? gameStageSelectDisplay;

    /// <summary>The list in which the player chooses a lane.</summary>
    [Authored] public Lazy<UIGameSlotSelectDisplay?>? gameSlotSelectDisplay;

    /// <summary>Opens the map at the land that is recommended for the lane, or else at the place that the player has reached.</summary>
    public void OpenGameStageSelectDisplay(GameSlot slot) => UIGameStageSelectDisplay.Open(new UIGameStageSelectRegistry(Template(gameStageSelectDisplay), slot));

    /// <summary>Opens the map at the world with the given index.</summary>
    public void OpenGameStageSelectDisplay(int dimensionIndex, GameSlot slot) =>
        UIGameStageSelectDisplay.Open(new UIGameStageSelectRegistry(Template(gameStageSelectDisplay), slot, dimensionIndex));

    /// <summary>Lets the player choose a lane with which the given one exchanges its stage.</summary>
    public UIGameSlotSelectDisplay OpenGameSlotSelectDisplay(GameSlot slot) => UIGameSlotSelectDisplay.Open(new UIGameSlotSelectRegistry(Template(gameSlotSelectDisplay), slot));

    /// <summary>Lets the player choose the lane that goes to the stage.</summary>
    public UIGameSlotSelectDisplay OpenGameSlotSelectDisplay(GameStage stage) => UIGameSlotSelectDisplay.Open(new UIGameSlotSelectRegistry(Template(gameSlotSelectDisplay), stage));
}
