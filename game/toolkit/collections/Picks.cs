public static partial class SimpleCollectionTools
{
    /// <summary>
    /// Returns a random item, each with the same chance; the default value if there is none. A single item is returned without drawing a
    /// random number.
    /// </summary>
    public static T? Pick<T>(IReadOnlyList<T>? collection) =>
        collection is not { Count: > 0 } ? default : collection.Count == 1 ? collection[0] : collection[Dice.Integer.Random(collection.Count)];

    /// <summary>Returns a random item, with chances by weight. Items without a weight are never returned.</summary>
    public static T? Pick<T>(IReadOnlyList<T> collection, IReadOnlyList<int> weights)
    {
        // Fighters choose their targets with this method many times a frame, so it must not allocate memory.
        long total = 0;
        for (int i = Math.Min(collection.Count, weights.Count) - 1; i >= 0; i--) total += Math.Max(0, weights[i]);
        if (total == 0) return default;
        long drawn = total == 1 ? 0 : Dice.Integer.Random((int)Math.Min(total, int.MaxValue));
        int picked = 0;
        while ((drawn -= Math.Max(0, weights[picked])) >= 0) picked++;
        return collection[picked];
    }

    /// <summary>Returns a random item, with chances by weight.</summary>
    public static T? Pick<T>(IEnumerable<(T Item, int Weight)> pool)
    {
        var pairs = pool.ToArray();
        return Pick(Array.ConvertAll(pairs, static p => p.Item), Array.ConvertAll(pairs, static p => p.Weight));
    }

    /// <summary>Returns a random item, with chances by weight; the first one if all weights are 0.</summary>
    public static T Pick<T>(IReadOnlyList<T> collection, IReadOnlyList<float> weights) => Pick(Pairs(collection, weights));

    /// <summary>Returns a random item, with chances by weight; the first one if all weights are 0.</summary>
    public static T Pick<T>(IEnumerable<(T Item, float Weight)> pool)
    {
        var pairs = new List<(T Item, float Total)>();
        float total = 0;
        foreach (var (item, weight) in pool) pairs.Add((item, total += weight));
        float drawn = Dice.Float.Random(0, total);
        foreach (var (item, reached) in pairs)
            if (reached >= drawn) return item;
        return pairs[^1].Item;
    }

    /// <summary>Returns the first items that pass the filter, in the order of the comparison; null if none passes.</summary>
    public static IReadOnlyList<T>? PickBest<T>(IEnumerable<T> collection, int count, Predicate<T> filter, Comparison<T> comparison)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        var found = (List<T>)FindAll(collection, filter);
        if (found.Count == 0) return null;
        found.Sort(comparison);
        return found.GetRange(0, Math.Min(count, found.Count));
    }

    public static T? PickRandom<T>(IEnumerable<T> collection, Predicate<T> filter) => TryPickRandom(collection, filter, out var result) ? result : default;

    public static bool TryPickRandom<T>(IEnumerable<T> collection, Predicate<T> filter, out T? result)
    {
        var found = (List<T>)FindAll(collection, filter);
        result = found.Count == 0 ? default : found[Chance.Int(0, found.Count)];
        return found.Count > 0;
    }

    public static void Shuffle<T>(IList<T> collection) => Shuffle(collection, Dice.Integer.Random);

    public static void Shuffle<T>(IList<T> collection, Random randomizer) => Shuffle(collection, randomizer.Next);

    private static void Shuffle<T>(IList<T> collection, Func<int, int> draw)
    {
        for (int n = collection.Count; n > 1;)
        {
            int k = draw(n);
            n--;
            (collection[n], collection[k]) = (collection[k], collection[n]);
        }
    }

    private static IEnumerable<(T, TWeight)> Pairs<T, TWeight>(IReadOnlyList<T> collection, IReadOnlyList<TWeight> weights) => collection.Zip(weights);
}
