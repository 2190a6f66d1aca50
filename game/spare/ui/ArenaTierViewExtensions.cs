/*
 * Forwards one tier, null included, to each view in list order.
 */
namespace Stellan.Beta;

public static class ArenaTierViewExtensions
{
    public static void Set(this IReadOnlyList<ArenaTierView> views, ArenaTier? tier)
    {
        foreach (var view in views) view.Set(tier);
    }
}
