/*
 * Reduces every frame to its mean brightness, then looks for frames that are the darkest of their
 * surroundings and at least 7% below the brightest frame on either side. Each result covers the
 * whole picture.
 */
namespace Film;

/// <summary>Finds moments in which the whole picture is darker than shortly before and shortly after.</summary>
internal static class Dips
{
    private const int FramesAround = 60;
    private const float Dark = 0.93f;

    public static IEnumerable<Moment> Find(Film film)
    {
        var light = new float[film.Length];
        for (int i = 0; i < light.Length; i++)
        {
            int sum = 0;
            foreach (byte cell in film[i]) sum += cell;
            light[i] = sum / (float)film[i].Length;
        }
        // Both windows must fit, so a film of 120 frames or fewer gives no results.
        for (int at = FramesAround; at < film.Length - FramesAround; at++)
        {
            int before = Brightest(at - FramesAround), after = Brightest(at + 1);
            if (light[at] > Dark * Math.Min(light[before], light[after])) continue;
            // Earlier frames must be brighter, but later ones may be equal: a dip that stays
            // equally dark for 5 frames is reported once, at its first.
            if (light.AsSpan(at - FramesAround, FramesAround).ContainsAnyInRange(0, light[at]) || light.AsSpan(at + 1, FramesAround).ContainsAnyInRange(0, MathF.BitDecrement(light[at]))) continue;
            yield return new Moment("darkens", before, at, after, film.Width * film.Height, 0, 0, film.Width, film.Height);
        }

        int Brightest(int first) => Enumerable.Range(first, FramesAround).MaxBy(i => light[i]);
    }
}
