/*
 * Writes a sprite's measurements to the engine log as one message of several lines. The lines
 * collect in a shared static builder that each call clears first, so calls must not overlap.
 */
using System.Text;

public static class SpriteExtensions
{
    private static readonly StringBuilder LogBuilder = new();

    /// <summary>Writes the sprite's size and pivot to the log, with y pointing down.</summary>
    public static void Log(this Sprite sprite)
    {
        var (size, pivot) = (sprite.Size, sprite.Pivot);
        LogBuilder.Clear();
        Line($"name = {Path.GetFileName(sprite.Path)} ({sprite.Path})");
        Line($"pivot = ({pivot.X}, {pivot.Y})");
        Line($"rect.resolution = ({size.X}, {size.Y}) ({size.X}, {size.Y})");
        Line($"rect.size = ({size.X}, {size.Y})");
        Line($"rect.min = (0, 0)");
        Line($"rect.max = ({size.X}, {size.Y})");
        Line($"rect.center = ({size.X / 2}, {size.Y / 2})");
        Line($"rect.position = (0, 0)");
        Engine.Log.Info(LogBuilder.ToString());

        // Taking a FormattableString delays formatting until the invariant culture is applied, so
        // 0.5 keeps its point on systems that write 0,5.
        static void Line(FormattableString text) => LogBuilder.AppendLine(text.ToString(CultureInfo.InvariantCulture));
    }
}
