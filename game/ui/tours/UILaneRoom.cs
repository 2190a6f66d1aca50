namespace Stellan.Beta;

/// <summary>
/// Gives the lanes the room that there is: side by side and larger where all fit, else so high that the next one still
/// shows its head below the last.
/// </summary>
public sealed class UILaneRoom : Component
{
    private const float MostScale = 1.6f;

    /// <summary>Above the first row, and between two of them.</summary>
    private const float Edge = 4, RowGap = 16;

    /// <summary>What is seen of a card below the others.</summary>
    private const float Head = 62;

    /// <summary>How far the list goes on below what covers it.</summary>
    private const float Tuck = 44;

    /// <summary>Below the last row.</summary>
    private const float End = 8;

    /// <summary>Of the pictures.</summary>
    private const float LeastHeight = 286, UsualHeight = 324, MostHeight = 338, MostWideHeight = 420;

    /// <summary>The list, in the middle of this object's upper edge.</summary>
    [Authored(Required = true)] public RectShape list;

    /// <summary>Holds the cards of all lanes.</summary>
    [Authored(Required = true)] public RectShape cards;

    /// <summary>The list goes on below its upper edge, while it is there: the next lane is tucked under it.</summary>
    [Authored(Required = true)] public SceneObject cover;

    /// <summary>Points down while a lane is tucked there, and leads to it.</summary>
    [Authored(Required = true)] public SceneObject more;

    /// <summary>The list's width that holds two cards.</summary>
    [Authored] public float wideWidth = 2140;

    private UIToursWindow? _window;

    /// <summary>Of a card without its picture and with the gap to the next one.</summary>
    private float _frame;

    protected override void OnCreate() => _window = Owner.GetAbove<UIToursWindow>();

    protected override void OnLateFrame()
    {
        var room = ((RectShape)Owner.Transform).Rect;
        if (_window!.Cards.Count > 0 && _window.Cards[0] is { Exists: true } card) _frame = card.FrameHeight + RowGap;
        bool isWide = room.Width >= wideWidth;
        // The cards come one after the other: side by side each takes the place that it keeps.
        int count = isWide ? SettingHub.I.GameSlot.tours.Length : _window.Cards.Count;
        // Two rows of cards, or all in one.
        float lowest = (isWide ? (count + 1) / 2 : count) * (LeastHeight + _frame);
        float scale = isWide && lowest > 0 ? Math.Clamp(Math.Min(room.Width / wideWidth, room.Height / lowest), 1, MostScale) : 1;
        int closed = 0;
        for (int i = 0; i < _window.Cards.Count; i++)
        {
            if (_window.Cards[i] is not { Exists: true } lane || lane.GameSlot?.IsUnlocked == true) continue;
            // What opens the next one is news; further ones wait their turn.
            lane.condition.ActiveSelf = closed++ == 0;
        }
        if (isWide) closed = 0;
        int rows = isWide ? (count + 1) / 2 : count - closed;
        float height = PictureHeight(room.Height / scale, rows, closed, isWide ? MostWideHeight : MostHeight);
        // Below each other the closed ones share what is left over.
        float closedHeight = closed == 0 ? height : Math.Clamp((room.Height - rows * (height + _frame)) / closed - _frame, UIToursWindowItem.LeastClosedHeight, height);
        for (int i = 0; i < _window.Cards.Count; i++)
        {
            if (!_window.Cards[i].Exists) continue;
            _window.Cards[i].SetPictureHeight(height);
            _window.Cards[i].SetClosedHeight(closedHeight);
        }
        float tuck = !isWide && cover.ActiveSelf ? Tuck : 0;
        // As soon as the list moves, all battles are seen.
        float edge = tuck > 0 && Math.Abs(cards.Offset.Y) < 1 ? ((RectShape)cover.Transform).WorldRect.Bottom : float.NegativeInfinity;
        for (int i = 0; i < _window.Cards.Count; i++)
            if (_window.Cards[i].Exists) _window.Cards[i].HideBattleBelow(edge);
        more.ActiveSelf = edge > float.NegativeInfinity && _window.Cards.Count > 0 && _window.Cards[^1] is { Exists: true } last && last.Rect.WorldRect.Y < edge;
        Spread(isWide, isWide ? (room.Height / scale - (count + 1) / 2 * (height + _frame)) / ((count + 1) / 2 + 1) : 0, tuck);
        var size = new Vector2(scale > 1 ? wideWidth : Math.Min(room.Width, wideWidth), room.Height / scale + tuck);
        if (list.Size == size) return;
        list.Size = size;
        list.Scale = new Vector3(scale, scale, 1);
    }

    /// <summary>Pictures that grew further would hold more sky than fight: what is left over then stands evenly around the rows.</summary>
    private void Spread(bool isWide, float gap, float tuck)
    {
        gap = Math.Max(0, MathF.Floor(gap));
        var group = cards.Owner.Get<GridGroup>()!;
        group.Align = isWide ? HorizontalAlign.Left : HorizontalAlign.Centre;
        group.Padding = group.Padding with { Top = Edge + gap, Bottom = End + tuck };
        group.Spacing = group.Spacing with { Y = RowGap + gap };
    }

    private float PictureHeight(float room, int rows, int closed, float most)
    {
        if (rows == 0) return UsualHeight;
        float all = (room - closed * (UIToursWindowItem.LeastClosedHeight + _frame)) / rows - _frame;
        if (all >= LeastHeight) return Math.Min(all, most);
        int seen = Math.Max(1, (int)((room - Head) / (LeastHeight + _frame)));
        return Math.Clamp((room - Head) / seen - _frame, LeastHeight, most);
    }
}
