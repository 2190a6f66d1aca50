/// <summary>An object that has a canvas.</summary>
public interface ICanvasContainer
{
    Canvas Canvas { get; }
}

public static class CanvasExtensions
{
    /// <summary>Puts the second canvas a number of layers above the first one.</summary>
    public static void SetChildSortOrder(this ICanvasContainer from, ICanvasContainer to, int amount) => to.Canvas.SortingOrder = from.Canvas.SortingOrder + amount;
}

public static class TextLabelExtensions
{
    public static void SetText(this Label[] components, string value)
    {
        foreach (var label in components) label.Text = value;
    }
}
