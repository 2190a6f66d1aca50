namespace Stellan.Beta;

/// <summary>In a window where all lanes fit side by side and there is still room, they are shown larger.</summary>
public sealed class UILaneRoom : Component
{
    private const float MostScale = 1.6f;

    /// <summary>The list, in the middle of this object's upper edge.</summary>
    [Authored(Required = true)] public RectShape? list;

    /// <summary>All cards.</summary>
    [Authored(Required = true)] public RectShape? cards;

    /// <summary>The list's width that holds two cards.</summary>
    [Authored] public float wideWidth = 2140;

    protected override void OnLateFrame()
    {
        var room = ((RectShape)Owner.Transform).Rect;
        float scale = room.Width < wideWidth || cards!.Rect.Height <= 0 ? 1 : Math.Clamp(Math.Min(room.Width / wideWidth, room.Height / cards.Rect.Height), 1, MostScale);
        var size = new Vector2(scale > 1 ? wideWidth : Math.Min(room.Width, wideWidth), room.Height / scale);
        if (list!.Size == size) return;
        list.Size = size;
        list.Scale = new Vector3(scale, scale, 1);
    }
}
