using System.Numerics;

namespace Stellan.Beta;

/// <summary>
/// Shows tips in one balloon for all screens. The balloon appears when the pointer has rested on a sign for a moment; a finger counts as
/// resting where it has touched. It stands above the sign, or below it if it would cover more above. Where there is no sign, pictures of
/// the player's possessions are explained. After a click that had an effect, no tip appears until the pointer has moved on. Tips of new
/// signs are shown once without the pointer.
/// </summary>
public sealed class TipBalloon : Component
{
    private const double SecondsToRest = 0.5, SecondsToRead = 6;

    /// <summary>Times in seconds between two searches for new signs, and between two tips that are shown without the pointer.</summary>
    private const double SecondsBetweenLooks = 0.5, SecondsBetweenNews = 30;

    /// <summary>
    /// How much more the balloon may cover above its sign than below it, because below it the player's finger hides the text. Uses the
    /// units of <see cref="PageCover"/>.
    /// </summary>
    private const int Below = 100;

    private const float FromSign = 12, FromEdge = 12, Step = 20;

    /// <summary>Distance in pixels that a hand may move after a click without meaning to point at something else.</summary>
    private const float Tremble = 12;

    /// <summary>The balloon, which is shown and hidden. Its animator fades it in.</summary>
    [Authored(Required = true)] public Animator balloon;

    /// <summary>Shows the sentence.</summary>
    [Authored(Required = true)] public Label text;

    private (Vector2 Pixel, double Since) _rest;
    private bool _hasLooked = true;

    /// <summary>The tip or the picture that the balloon explains.</summary>
    private Component? _sign;
    private double _shownAt;

    /// <summary>Whether the tip was shown without the pointer, so that it stays although the pointer is elsewhere.</summary>
    private bool _isNews;
    private double _looksForNewsAt;

    /// <summary>
    /// Whether the last press had an effect. Players who use a button don't want to know what its price is, nor what lies below a page that
    /// it closes.
    /// </summary>
    private bool _hasUsed;

    /// <summary>Whether the pointer still rests where the player has used something, or has tried to.</summary>
    private bool IsUsing => Pointer.LastTouch.At >= _rest.Since && (_hasUsed || Pointer.LastTouch != Pointer.LastPress);

    protected override void OnEnable() => Pointer.Pressing += OnPressing;

    protected override void OnDisable() => Pointer.Pressing -= OnPressing;

    protected override void OnFrame()
    {
        if (Pointer.Pixel != _rest.Pixel && !(IsUsing && Vector2.Distance(Pointer.Pixel, _rest.Pixel) < Tremble))
        {
            _rest = (Pointer.Pixel, Clock.RealSeconds);
            _hasLooked = false;
        }
        // Players who press have read the tip, and may be on another page by now.
        if (_sign != null && (!_sign.IsRunning || !(_isNews || IsOn(ShapeOf(_sign))) || Pointer.LastTouch.At >= _shownAt || Clock.RealSeconds > _shownAt + SecondsToRead)) Hide();
        TellNews();
        if (_hasLooked || Clock.RealSeconds < _rest.Since + SecondsToRest) return;
        _hasLooked = true;
        if (_sign == null) Find();
    }

    private void TellNews()
    {
        if (_sign != null || Clock.RealSeconds < _looksForNewsAt) return;
        _looksForNewsAt = Clock.RealSeconds + SecondsBetweenLooks;
        if (TipNews.Find() is not { } tip) return;
        // The player hasn't asked for this tip. If it would cover a button, it is only shown when the pointer rests on its sign.
        if (Show(tip, Localization.Get(tip.textKey)) >= PageCover.Press)
        {
            Hide();
            TipNews.Remove(tip);
            return;
        }
        _looksForNewsAt = Clock.RealSeconds + SecondsBetweenNews;
        TipNews.Note(tip);
        _isNews = true;
    }

    private static RectShape ShapeOf(Component sign) => (RectShape)sign.Transform;

    private void OnPressing(SceneObject hit) => _hasUsed = hit.GetAbove<IClickHandler>() is not (null or Control { IsUsable: false });

    /// <returns>How much the balloon covers, in the units of <see cref="PageCover"/>.</returns>
    private int Show(Component sign, string words)
    {
        (_sign, _shownAt, _isNews) = (sign, Clock.RealSeconds, false);
        text.Text = words;
        balloon.Owner.ActiveSelf = true;
        balloon.SetTrigger("Activate");
        return Place((RectShape)balloon.Transform, ShapeOf(sign).WorldRect);
    }

    private void Hide()
    {
        _sign = null;
        balloon.Owner.ActiveSelf = false;
    }

    /// <summary>
    /// Explains what is visible under the pointer. Signs that have appeared since the pointer came to rest are ignored, because the player
    /// asked for their page, not for an explanation.
    /// </summary>
    private void Find()
    {
        if (IsUsing || Pointer.HitTest(_rest.Pixel) is not { } hit) return;
        var page = hit.GetAbove<Canvas>()!.Top.Owner;
        if (page.AllBelow<Tip>(false).FindLast(t => t.ShownSince < _rest.Since && IsSeen(t)) is { } tip) Show(tip, Localization.Get(tip.textKey));
        else if (page.AllBelow<Image>(false).FindLast(p => IsSeen(p) && PictureWords.Of(p) != null) is { } picture) Show(picture, PictureWords.Of(picture)!);

        bool IsSeen(Component sign) => IsOn(ShapeOf(sign)) && !IsCovered(sign.Owner, hit);
    }

    /// <summary>Returns whether the pointer is over a part of the shape that no mask cuts off.</summary>
    private bool IsOn(RectShape shape)
    {
        var point = new Vector3(shape.Owner.GetAbove<Canvas>()!.ToWorld(_rest.Pixel), 0);
        for (var s = shape; s != null; s = s.ParentRect)
        {
            var local = s.ToLocal(point);
            if ((s == shape || s.Owner.Get<Mask>() != null) && !s.Rect.Contains(new Vector2(local.X, local.Y))) return false;
        }
        return true;
    }

    /// <summary>
    /// Returns whether the object that the pointer hits is drawn over the sign. Of two branches of the tree, the later one is drawn on top.
    /// </summary>
    private static bool IsCovered(SceneObject sign, SceneObject hit)
    {
        var way = new List<SceneObject>();
        for (var o = hit; o != null; o = o.Parent) way.Add(o);
        for (var o = sign; o.Parent is { } parent; o = parent)
        {
            if (way.Contains(o)) return false;
            if (way.IndexOf(parent) is > 0 and var fork) return way[fork - 1].SiblingIndex > o.SiblingIndex;
        }
        return false;
    }

    private int Place(RectShape shape, Rect sign)
    {
        var (theirs, own) = (_sign!.Owner.GetAbove<Canvas>()!, Owner.GetAbove<Canvas>()!);
        Vector3 above = Here(sign.Bottom), below = Here(sign.Y);
        var room = ((RectShape)Transform).Rect;
        float farthest = Math.Max(0, (room.Width - shape.Width) / 2 - FromEdge), away = FromSign + shape.Height / 2;
        bool fits = above.Y + away + shape.Height / 2 + FromEdge < room.Bottom;
        // The balloon moves to the side or below the sign in order not to cover buttons and texts, as long as it stays next to the sign.
        var (cover, best, least) = (new PageCover(own, shape.Owner), Vector2.Zero, int.MaxValue);
        if (fits) Try(above.Y + away, 0);
        if (least > Below) Try(below.Y - away, Below);
        shape.Offset = best;
        return least;

        void Try(float height, int price)
        {
            for (float aside = 0; aside <= shape.Width / 2 && least > price; aside += Step)
                foreach (float x in (ReadOnlySpan<float>)[above.X - aside, above.X + aside])
                {
                    shape.Offset = new Vector2(Math.Clamp(x, -farthest, farthest), height);
                    int cost = price + cover.Cost(shape.WorldRect.Inset(FromSign / 2));
                    if (cost < least) (best, least) = (shape.Offset, cost);
                }
        }

        // The sign's canvas may have another scale.
        Vector3 Here(float height) => Transform.ToLocal(new Vector3(own.ToWorld(theirs.ToPixel(new Vector3(sign.Centre.X, height, 0))), 0));
    }
}
