using System.Numerics;

namespace Engine;

/// <summary>
/// What a click on an object, or on anything in it, means now. When that changes on an open page, clicks there are ignored for a moment,
/// because they were meant for what the player had read. That also goes for players who were only about to click.
/// </summary>
public sealed class Meaning : Component
{
    /// <summary>Time, in real seconds, in which the player reads what has changed.</summary>
    private const double SecondsToRead = 1;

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

    /// <summary>Returns whether clicks at this point, in device pixels, are ignored.</summary>
    internal static bool Rests(Vector2 pixel)
    {
        for (int i = Resting.Count - 1; i >= 0; i--)
            if (Clock.RealSeconds >= Resting[i]._restsUntil || !Resting[i].Exists) Resting.RemoveAt(i);
            else if (Pointer.IsAt(Resting[i].Owner, pixel)) return true;
        return false;
    }
}
