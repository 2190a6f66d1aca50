namespace Stellan.Beta;

public static class WeightedDraw
{
    /// <summary>Draws an item by its weight. Returns the first one if all weights are 0.</summary>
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
