namespace Stellan.Beta;

public static class WeightedDraw
{
    /// <summary>The first one when nothing has a weight.</summary>
    public static T One<T>(IReadOnlyList<T> items, Func<T, float> weightOf)
    {
        float place = Chance.Float(0, items.Sum(weightOf)), sum = 0;
        foreach (var item in items)
        {
            sum += weightOf(item);
            if (place <= sum) return item;
        }
        return items[^1];
    }
}
