namespace Stellan.Beta;

/// <summary>
/// Distributes the available room among the lanes' cards, so that all are visible: one below the other and as high as they fit, or in wide
/// windows side by side and larger.
/// </summary>
public sealed class UILaneRoom : Component
{
    private const float MostScale = 1.6f;

    /// <summary>Distances above the first row, and between two rows.</summary>
    private const float Edge = 4, RowGap = 12;

    /// <summary>
    /// Limits for the height of the pictures, in narrow and in wide windows. If the lowest pictures are still too high, the list scrolls.
    /// </summary>
    private const float LeastHeight = 220, MostHeight = 338, LeastWideHeight = 286, MostWideHeight = 420;

    /// <summary>The list of cards. Its anchor is the middle of this object's upper edge.</summary>
    [Authored(Required = true)] public RectShape list;

    /// <summary>Contains the cards of all lanes.</summary>
    [Authored(Required = true)] public RectShape cards;

    /// <summary>Width of the list at which two cards fit side by side.</summary>
    [Authored] public float wideWidth = 2140;

    private UIToursWindow? _window;

    /// <summary>Height of a card without its picture, but with the gap to the next card.</summary>
    private float _frame;

    protected override void OnCreate() => _window = Owner.GetAbove<UIToursWindow>();

    protected override void OnLateFrame()
    {
        var room = ((RectShape)Owner.Transform).Rect;
        if (_window!.Cards.Count > 0 && _window.Cards[0] is { Exists: true } card) _frame = card.FrameHeight + RowGap;
        TellNext();
        // The room is divided among all lanes, although their cards are created one after the other, so that no card moves later.
        var lanes = SettingHub.I.GameSlot.tours;
        if (room.Width >= wideWidth) ShowInPairs(room, (lanes.Length + 1) / 2);
        else ShowInColumn(room, lanes);
    }

    /// <summary>Shows what opens the next lane. The lanes after it don't show their conditions yet.</summary>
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
        // Higher pictures would show more sky instead of a larger fight. The rest of the height is therefore spread evenly around the rows.
        Place(scale, room, HorizontalAlign.Left, Math.Max(0, MathF.Floor((room.Height / scale - rows * (height + _frame)) / (rows + 1))));
    }

    /// <summary>Divides the height that the open lanes leave among the closed ones.</summary>
    private void ShowInColumn(Rect room, GameSlotDefinition[] lanes)
    {
        int open = 0;
        foreach (var lane in lanes)
            if (GameSlotFactory.Instance.Instances[lane.Id].IsUnlocked) open++;
        // All cards move when a lane opens, so that a click could hit another button than the one that was there.
        Meaning.Set(list.Owner, open == 0 ? null : lanes[open - 1]);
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
