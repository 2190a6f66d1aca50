using System.Numerics;

namespace Engine;

/// <summary>
/// What a click on an object, or on anything in it, means now. When that changes on an open page, clicks there are ignored for a moment,
/// because they were meant for what the player had read. That also goes for players who were only about to click.
/// </summary>
public sealed class Meaning : Component
{
    /// <summary>
    /// Time, in real seconds, in which the player reads what has changed, and pause after which a hand that goes on clicking counts again.
    /// </summary>
    private const double SecondsToRead = 1, Pause = 0.5;

    private static readonly List<Meaning> Resting = [];

    private object? _what, _subject;
    private long _page;
    private double _restsUntil;

    static Meaning() => World.Resetting += Resting.Clear;

    /// <summary>Called as often as the place is updated.</summary>
    /// <param name="place">The button, or the object in which buttons take each other's place.</param>
    /// <param name="what">Anything that equals the last value as long as a click means the same.</param>
    /// <param name="subject">Whom or what the page is about, if the player can turn to another one. This needs no time.</param>
    /// <returns>Whether clicks are ignored there now.</returns>
    public static bool Set(SceneObject place, object? what, object? subject = null)
    {
        var meaning = place.Get<Meaning>() ?? place.Add(new Meaning());
        long page = place.GetAbove<Canvas>()!.Top.ShownAs;
        if (!Equals(what, meaning._what) && page == meaning._page && Equals(subject, meaning._subject))
        {
            meaning._restsUntil = Clock.RealSeconds + SecondsToRead;
            if (!Resting.Contains(meaning)) Resting.Add(meaning);
        }
        (meaning._what, meaning._subject, meaning._page) = (what, subject, page);
        return Clock.RealSeconds < meaning._restsUntil;
    }

    /// <summary>Returns whether clicks at this point are ignored.</summary>
    /// <param name="pixel">The point, in device pixels.</param>
    /// <param name="isPress">Whether the player presses there, who then has to pause first.</param>
    internal static bool Rests(Vector2 pixel, bool isPress = false)
    {
        Resting.RemoveAll(static m => Clock.RealSeconds >= m._restsUntil || !m.Exists);
        if (Resting.Find(m => Pointer.IsAt(m.Owner, pixel)) is not { } found) return false;
        if (isPress) found._restsUntil = Math.Max(found._restsUntil, Clock.RealSeconds + Pause);
        return true;
    }
}
