using System.Globalization;
using System.Numerics;

namespace Autoplay;

/// <summary>Checks that a screen that was open while the window changed its size looks the same as one that is opened afterwards.</summary>
public sealed class Resizings(HeadlessHost host, Script script)
{
    /// <summary>Time, in seconds, after which all animations of a screen have ended.</summary>
    private const double SecondsToFit = 2.2;

    /// <summary>Distance, in pixels, by which positions and sizes may differ.</summary>
    private const float Tolerance = 4;

    private static readonly Vector2[] Sizes = [new(540, 960), new(1600, 900), new(540, 960), new(2560, 1080), new(320, 480), new(1080, 1920)];

    /// <summary>Returns a description of each difference.</summary>
    public IEnumerable<string> FindDifferences(string name = "")
    {
        foreach (var (screen, open) in Album.FindScreens(name))
        {
            var fresh = new Dictionary<Vector2, Dictionary<string, string>>();
            foreach (var size in Sizes.Distinct())
            {
                Application.ScreenSize = size;
                host.Step(SecondsToFit);
                script.Open(open, SecondsToFit);
                var first = Look();
                script.CloseAll();
                script.Open(open, SecondsToFit);
                // What differs between two looks is always in motion, so it isn't compared.
                fresh[size] = first.Intersect(Look()).ToDictionary();
                script.CloseAll();
            }
            Application.ScreenSize = Sizes[^1];
            host.Step(SecondsToFit);
            script.Open(open, SecondsToFit);
            foreach (var size in Sizes)
            {
                Application.ScreenSize = size;
                host.Step(SecondsToFit);
                var now = Look();
                foreach (var (what, where) in fresh[size])
                    if (now.GetValueOrDefault(what) is var other && !IsSame(where, other)) yield return $"{screen} at {size.X}x{size.Y}: {what} stands at {other ?? "no place"}, not at {where}";
            }
            script.CloseAll();
        }
    }

    private static bool IsSame(string a, string? b) => b != null && a.Split(' ').Zip(b.Split(' ')).All(static p =>
        Math.Abs(float.Parse(p.First, CultureInfo.InvariantCulture) - float.Parse(p.Second, CultureInfo.InvariantCulture)) <= Tolerance);

    /// <summary>Returns the positions and sizes, in pixels, of all texts and of all controls that can be tapped.</summary>
    private static Dictionary<string, string> Look()
    {
        var seen = new Dictionary<string, string>();
        foreach (var screen in World.FindAll<AbstractUICanvas>().Where(static c => c.IsActive))
        foreach (var o in screen.Owner.AllBelow<Component>(false)
            .Where(static c => c is Control ? Pointer.FindPoint(c.Owner) != null : c is Label { Text: not "" })
            .Select(static c => c.Owner).Distinct())
        {
            var rect = ((RectShape)o.Transform).WorldRect;
            var top = o.GetAbove<Canvas>()!.Top;
            var at = top.ToPixel(new Vector3(rect.Centre, 0));
            string key = o.Path;
            for (int i = 2; seen.ContainsKey(key); i++) key = $"{o.Path} {i}";
            seen[key] = string.Create(CultureInfo.InvariantCulture, $"{at.X:0} {at.Y:0} {rect.Width * top.Factor:0} {rect.Height * top.Factor:0}");
        }
        return seen;
    }
}
