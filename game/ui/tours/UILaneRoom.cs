namespace Stellan.Beta;

/// <summary>
/// Gives the lanes the room that there is, so that all are in sight: below each other as high as they fit, in wide windows
/// side by side and larger.
/// </summary>
public sealed class UILaneRoom : Component
{
    private const float MostScale = 1.6f;

    /// <summary>Above the first row, and between two of them.</summary>
    private const float Edge = 4, RowGap = 12;

    /// <summary>Of the pictures. Below the least a list that is too long scrolls.</summary>
    private const float LeastHeight = 220, MostHeight = 338, LeastWideHeight = 286, MostWideHeight = 420;

    /// <summary>The list, in the middle of this object's upper edge.</summary>
    [Authored(Required = true)] public RectShape list;

    /// <summary>Holds the cards of all lanes.</summary>
    [Authored(Required = true)] public RectShape cards;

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
        TellNext();
        // The cards come one after the other: each takes the place that it keeps.
        var lanes = SettingHub.I.GameSlot.tours;
        if (room.Width >= wideWidth) ShowInPairs(room, (lanes.Length + 1) / 2);
        else ShowInColumn(room, lanes);
    }

    /// <summary>What opens the next lane is news; further ones wait their turn.</summary>
    private void TellNext()
    {
        bool isNext = true;
        foreach (var lane in _window!.Cards)
        {
            if (!lane.Exists || lane.GameSlot?.IsUnlocked == true) continue;
            lane.condition.ActiveSelf = isNext;
            isNext = false;
        }
    }

    private void ShowInPairs(Rect room, int rows)
    {
        float scale = Math.Clamp(Math.Min(room.Width / wideWidth, room.Height / (rows * (LeastWideHeight + _frame))), 1, MostScale);
        float height = Math.Clamp(room.Height / scale / rows - _frame, LeastWideHeight, MostWideHeight);
        SetHeights(height, height);
        // Pictures that grew further would hold more sky than fight: what is left over then stands evenly around the rows.
        Place(scale, room, HorizontalAlign.Left, Math.Max(0, MathF.Floor((room.Height / scale - rows * (height + _frame)) / (rows + 1))));
    }

    /// <summary>The closed lanes share what the open ones leave over.</summary>
    private void ShowInColumn(Rect room, GameSlotDefinition[] lanes)
    {
        int open = 0;
        foreach (var lane in lanes)
            if (GameSlotFactory.Instance.Instances[lane.Id].IsUnlocked) open++;
        int closed = lanes.Length - open;
        float all = room.Height - Edge + RowGap, least = UIToursWindowItem.LeastClosedHeight;
        float height = open == 0 ? MostHeight : Math.Clamp((all - closed * (least + _frame)) / open - _frame, LeastHeight, MostHeight);
        SetHeights(height, closed == 0 ? height : Math.Clamp((all - open * (height + _frame)) / closed - _frame, least, height));
        Place(1, room, HorizontalAlign.Centre, 0);
    }

    private void SetHeights(float height, float closedHeight)
    {
        foreach (var lane in _window!.Cards)
        {
            if (!lane.Exists) continue;
            lane.SetPictureHeight(height);
            lane.SetClosedHeight(closedHeight);
        }
    }

    private void Place(float scale, Rect room, HorizontalAlign align, float gap)
    {
        var group = cards.Owner.Get<GridGroup>()!;
        group.Align = align;
        group.Padding = group.Padding with { Top = Edge + gap };
        group.Spacing = group.Spacing with { Y = RowGap + gap };
        var size = new Vector2(scale > 1 ? wideWidth : Math.Min(room.Width, wideWidth), room.Height / scale);
        if (list.Size == size) return;
        list.Size = size;
        list.Scale = new Vector3(scale, scale, 1);
    }
}
