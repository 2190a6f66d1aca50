using System.Numerics;

namespace Engine;

/// <summary>
/// Decides when rectangles have to be computed again. All of them share one version number, because sizes change rarely, and each rectangle
/// is computed only when it is needed.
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
    /// To be called when something has changed on which sizes depend. Rectangles, labels, pictures and groups do so by themselves; only
    /// components with an <see cref="ILayoutContent"/> of their own have to call it.
    /// </summary>
    public static void Invalidate() => _version++;
}
