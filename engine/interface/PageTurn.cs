namespace Engine;

/// <summary>
/// Draws a former page below the new one until that covers it, so that the background doesn't show between two pages. The new page waits a
/// moment for its pictures, so that it doesn't appear in pieces.
/// </summary>
/// <param name="former">The page that goes. Its object may already be hidden.</param>
/// <param name="next">The page that takes its place.</param>
internal sealed class PageTurn(Canvas former, Canvas next)
{
    private const float MostSecondsOfWaiting = 0.6f;

    /// <summary>
    /// Longest part of a frame, in seconds, that counts as waiting. The long frame in which the page is created would otherwise use up the
    /// whole waiting time before the pictures are even requested.
    /// </summary>
    private const float MostSecondsOfFrame = 0.05f;

    private float _waited;
    private long _lastWaitedIn = -1;

    public Canvas Former => former;

    public Canvas Next => next;

    /// <summary>Whether the new page is still waiting for its pictures, and so isn't drawn.</summary>
    public bool Waits { get; private set; } = true;

    /// <summary>Whether the last picture still showed the former page alone. Never true while nothing is drawn.</summary>
    public bool IsUnseen => Waits && Clock.Frame <= _lastWaitedIn + 1;

    /// <summary>Continues the change of pages. Called once per frame. Returns false when it is over.</summary>
    public bool GoOn(Painter painter)
    {
        if (!next.IsRunning || !former.Exists || former.IsRunning) return false;
        var fade = next.Get<CanvasGroup>();
        if (Waits)
        {
            Waits = _waited < MostSecondsOfWaiting && !HasPictures(painter, fade);
            _waited += Math.Min(Clock.RealDelta, MostSecondsOfFrame);
            _lastWaitedIn = Clock.Frame;
        }
        return Waits || fade is { Alpha: < 1 };
    }

    /// <summary>
    /// Requests the new page's pictures while it is still invisible. Returns true when all are available and the page has begun to appear,
    /// because its lists aren't filled before.
    /// </summary>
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
