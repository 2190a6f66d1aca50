using System.Numerics;

namespace Stellan.Beta;

/// <summary>
/// Where tips are read: one balloon for all, over every screen. It comes when the pointer has rested on a sign for a moment,
/// and a finger rests where it has touched. It stands above the sign, or below where it would hide more there. Where no sign is,
/// pictures of what the player owns say what they are. After a click that did something it waits until the pointer has moved on.
/// Signs that are new speak once by themselves.
/// </summary>
public sealed class TipBalloon : Component
{
    private const double SecondsToRest = 0.5, SecondsToRead = 6;

    /// <summary>New signs leave the player time between them.</summary>
    private const double SecondsBetweenLooks = 0.5, SecondsBetweenNews = 30;

    /// <summary>It may hide so much more above its sign than below: fingers are there.</summary>
    private const int Below = 100;

    private const float FromSign = 12, FromEdge = 12, Step = 20;

    /// <summary>In pixels: a hand that has clicked moves so far without wanting anything.</summary>
    private const float Tremble = 12;

    /// <summary>What is shown and hidden. Its animator fades it in.</summary>
    [Authored(Required = true)] public Animator balloon;

    /// <summary>The sentence.</summary>
    [Authored(Required = true)] public Label text;

    private (Vector2 Pixel, double Since) _rest;
    private bool _hasLooked = true;

    /// <summary>What the balloon speaks of: a tip, or a picture.</summary>
    private Component? _sign;
    private double _shownAt;

    /// <summary>It speaks though the pointer is elsewhere.</summary>
    private bool _isNews;
    private double _looksForNewsAt;

    /// <summary>The last press was meant for something: who uses a button doesn't ask what its price is, nor what lies below a page that it closes.</summary>
    private bool _hasUsed;

    /// <summary>The pointer still rests where it has used something.</summary>
    private bool IsUsing => _hasUsed && Pointer.LastPress.At >= _rest.Since;

    protected override void OnEnable() => Pointer.Pressing += OnPressing;

    protected override void OnDisable() => Pointer.Pressing -= OnPressing;

    protected override void OnFrame()
    {
        if (Pointer.Pixel != _rest.Pixel && !(IsUsing && Vector2.Distance(Pointer.Pixel, _rest.Pixel) < Tremble))
        {
            _rest = (Pointer.Pixel, Clock.RealSeconds);
            _hasLooked = false;
        }
        // Whoever presses has read it, and may be on another page now.
        if (_sign != null && (!_sign.IsRunning || !(_isNews || IsOn(ShapeOf(_sign))) || Pointer.LastPress.At >= _shownAt || Clock.RealSeconds > _shownAt + SecondsToRead)) Hide();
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
        // Nobody has asked for it: where it would lie on a button, only who rests on its sign reads it.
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

    /// <returns>What it hides, as <see cref="PageCover"/> counts that.</returns>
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

    /// <summary>Shows what is seen under the pointer. A page that opened there meanwhile was asked for, its signs weren't.</summary>
    private void Find()
    {
        if (IsUsing || Pointer.HitTest(_rest.Pixel) is not { } hit) return;
        var page = hit.GetAbove<Canvas>()!.Top.Owner;
        if (page.AllBelow<Tip>(false).FindLast(t => t.ShownSince < _rest.Since && IsSeen(t)) is { } tip) Show(tip, Localization.Get(tip.textKey));
        else if (page.AllBelow<Image>(false).FindLast(p => IsSeen(p) && PictureWords.Of(p) != null) is { } picture) Show(picture, PictureWords.Of(picture)!);

        bool IsSeen(Component sign) => IsOn(ShapeOf(sign)) && !IsCovered(sign.Owner, hit);
    }

    /// <summary>Whether the pointer is there, and no mask has cut that off.</summary>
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

    /// <summary>What the pointer stops at lies over the sign: of two branches the later one is drawn on top.</summary>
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
        // It moves aside or below for what can be pressed or read, as long as it stays at its sign.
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
