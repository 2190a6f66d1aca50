namespace Stellan.Beta;

// Where the lanes go.
public sealed partial class UISettings
{
    /// <summary>Chooses where a lane goes.</summary>
    [Authored] public Lazy<UIGameStageSelectDisplay?>? gameStageSelectDisplay;

    /// <summary>Chooses a lane.</summary>
    [Authored] public Lazy<UIGameSlotSelectDisplay?>? gameSlotSelectDisplay;

    /// <summary>Opens where the player has come to.</summary>
    public void OpenGameStageSelectDisplay(GameSlot slot) => UIGameStageSelectDisplay.Open(new UIGameStageSelectRegistry(Template(gameStageSelectDisplay), slot));

    /// <summary>Opens at a world.</summary>
    public void OpenGameStageSelectDisplay(int dimensionIndex, GameSlot slot) =>
        UIGameStageSelectDisplay.Open(new UIGameStageSelectRegistry(Template(gameStageSelectDisplay), slot, dimensionIndex));

    /// <summary>The lane changes places with another.</summary>
    public void OpenGameSlotSelectDisplay(GameSlot slot) => UIGameSlotSelectDisplay.Open(new UIGameSlotSelectRegistry(Template(gameSlotSelectDisplay), slot));

    /// <summary>A lane goes to the stage.</summary>
    public void OpenGameSlotSelectDisplay(GameStage stage) => UIGameSlotSelectDisplay.Open(new UIGameSlotSelectRegistry(Template(gameSlotSelectDisplay), stage));
}
