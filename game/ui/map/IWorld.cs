namespace Stellan.Beta;

/// <summary>A screen that shows the world map. Everything that stands on the map's pages uses it only through this interface.</summary>
public interface IWorld
{
    enum WorldType
    {
        GameStageSelect = 0,
        World = 1,
    }

    WorldType Type { get; }

    /// <summary>Scrolls the rectangle into view.</summary>
    void MoveRequest(RectShape rect);

    /// <summary>Called when the player has chosen a stage.</summary>
    void SelectStage(GameStage gameStage);

    /// <summary>Index of the page that is shown, or -1 if there is none.</summary>
    int DimensionIndex { get; }

    /// <summary>Shows a page at the place that the player has reached.</summary>
    void MoveDimension(int index);
}
