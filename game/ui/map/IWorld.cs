namespace Stellan.Beta;

/// <summary>A screen that shows the world map. What stands on the pages asks it for everything.</summary>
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

    /// <summary>The player chose a stage.</summary>
    void SelectStage(GameStage gameStage);

    /// <summary>The page that is shown; -1 for none.</summary>
    int DimensionIndex { get; }

    /// <summary>Shows a page where the player has come to.</summary>
    void MoveDimension(int index);
}
