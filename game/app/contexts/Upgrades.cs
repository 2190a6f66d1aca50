using Stellan.Beta;

namespace Stellan.DataBind;

/// <summary>What the contexts of things that grow have in common.</summary>
internal static class Upgrades
{
    /// <summary>A rule's try; says why it can't be.</summary>
    public static void Try<T>(TryUpgrade<T> upgrade, T instance)
    {
        if (!upgrade(instance, out string key)) UIMessageOverlay.ShowRefusal(key);
    }

    public delegate bool TryUpgrade<T>(T instance, out string messageKey);

    /// <summary>
    /// Whether money that came (1) or went (-1) can change what was possible or not. Battles pay all the time: most
    /// messages end here. 0 always looks again.
    /// </summary>
    public static bool MayChange(bool wasPossible, int direction) => direction == 0 || wasPossible == direction < 0;
}
