using System.Numerics;

namespace Engine;

/// <summary>A small bar in the world, centred on the object's position, for example the life under a fighter's feet.</summary>
public sealed class WorldBar : WorldDrawable
{
    /// <summary>Panel style of the bar: "Life", "Foe" or "Progress".</summary>
    [Authored]
    public string Style { get; set; } = "Life";

    /// <summary>Width and height of the whole bar, in design pixels.</summary>
    [Authored]
    public Vector2 Size { get; set; } = new(86, 16);

    /// <summary>Filled part of the bar, from 0 to 1.</summary>
    [Authored(Min = 0, Max = 1)]
    public float Amount { get; set; } = 1;

    protected override Rect Area => Rect.Around(default, Size.X, Size.Y);

    protected override void Draw(Painter painter, bool isMirrored) => painter.DrawBar(PanelStyle.Find(Style), Area, Amount, Colour);
}
