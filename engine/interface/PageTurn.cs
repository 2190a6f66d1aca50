namespace Engine;

/// <summary>
/// A page that has gone is still drawn below the one in its place, until that covers it: no ground shows between two
/// pages. The new one waits a moment for its pictures, or it would come in pieces.
/// </summary>
/// <param name="former">Its object may be hidden by now.</param>
/// <param name="next">Takes its place.</param>
internal sealed class PageTurn(Canvas former, Canvas next)
{
    private const float MostSecondsOfWaiting = 0.6f;

    /// <summary>Of a long frame no more counts: the one that makes the page would use up all the waiting before its pictures are asked for.</summary>
    private const float MostSecondsOfFrame = 0.05f;

    private float _waited;

    public Canvas Former => former;

    public Canvas Next => next;

    /// <summary>The new page isn't drawn yet.</summary>
    public bool Waits { get; private set; } = true;

    /// <summary>Once a frame. False when it is over.</summary>
    public bool GoOn(Painter painter)
    {
        if (!next.IsRunning || !former.Exists || former.IsRunning) return false;
        var fade = next.Get<CanvasGroup>();
        if (Waits)
        {
            Waits = _waited < MostSecondsOfWaiting && !HasPictures(painter, fade);
            _waited += Math.Min(Clock.RealDelta, MostSecondsOfFrame);
        }
        return Waits || fade is { Alpha: < 1 };
    }

    /// <summary>They are asked for before anything of the page is to be seen; by then its lists are filled, too.</summary>
    private bool HasPictures(Painter painter, CanvasGroup? fade)
    {
        if (fade is not { Alpha: < 1 }) return painter.HasAllFor(next.DrawWhole);
        float alpha = fade.Alpha;
        fade.Alpha = 1;
        bool hasAll = painter.HasAllFor(next.DrawWhole);
        fade.Alpha = alpha;
        return hasAll && alpha > 0;
    }
}
