using System.Numerics;

namespace Engine;

/// <summary>
/// When rectangles have to be computed anew. One count for all of them: sizes change rarely, and whoever asks next
/// computes no more than it needs.
/// </summary>
public static class Layout
{
    private static long _version = 1;
    private static Vector2 _screen;

    internal static long Version
    {
        get
        {
            if (_screen != Application.ScreenSize)
            {
                _screen = Application.ScreenSize;
                _version++;
            }
            return _version;
        }
    }

    /// <summary>
    /// Something that sizes depend on has changed. Rectangles, labels, pictures and groups call it by themselves; only
    /// a component's own <see cref="ILayoutContent"/> has to.
    /// </summary>
    public static void Invalidate() => _version++;
}
