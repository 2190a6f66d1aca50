namespace Stellan;

/// <summary>
/// Searches with a fallback, random items, and access that adds missing entries. These are plain methods rather than extension methods, so
/// that they don't conflict with those of the base library.
/// </summary>
public static class CollectionExtensions
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] IReadOnlyCollection<T>? items) => items == null || items.Count == 0;

    /// <summary>Returns a new array with the items in random order. The given array stays the same.</summary>
    public static T[] Shuffle<T>(T[] items)
    {
        var shuffled = (T[])items.Clone();
        Mix(shuffled);
        return shuffled;
    }

    /// <summary>Returns a new list with the items in random order. The given list stays the same.</summary>
    public static List<T> Shuffle<T>(List<T> items) => [.. Shuffle(items.ToArray())];

    public static T? Find<T>(T[] items, Predicate<T> match, T? fallback = default)
    {
        int index = Array.FindIndex(items, match);
        return index < 0 ? fallback : items[index];
    }

    public static T[] FindAll<T>(T[] items, Predicate<T> match) => Array.FindAll(items, match);

    public static bool Exists<T>(T[] items, Predicate<T> match) => Array.Exists(items, match);

    public static bool TryFind<T>(T[] items, Predicate<T> match, [MaybeNullWhen(false)] out T result)
    {
        int index = Array.FindIndex(items, match);
        result = index < 0 ? default : items[index];
        return index >= 0;
    }

    public static bool TrueForAll<T>(T[] items, Predicate<T> match) => Array.TrueForAll(items, match);

    public static void ForEach<T>(T[] items, Action<T> action) => Array.ForEach(items, action);

    public static void Sort<T>(T[] items, Comparison<T> comparison) => Array.Sort(items, comparison);

    /// <summary>Returns a random item. The list must not be empty.</summary>
    public static T GetRandomItem<T>(IReadOnlyList<T> items) => items[Chance.Int(0, items.Count)];

    /// <summary>Returns the last item. The list must not be empty.</summary>
    public static T GetLastItem<T>(IReadOnlyList<T> items) => items[items.Count - 1];

    public static Dictionary<TKey, TValue> FindAll<TKey, TValue>(Dictionary<TKey, TValue> items, Func<KeyValuePair<TKey, TValue>, bool> match)
        where TKey : notnull => new(items.Where(match));

    public static List<TKey> FindAllKeys<TKey, TValue>(Dictionary<TKey, TValue> items, Func<KeyValuePair<TKey, TValue>, bool> match)
        where TKey : notnull => [.. items.Where(match).Select(p => p.Key)];

    public static List<TValue> FindAllValues<TKey, TValue>(Dictionary<TKey, TValue> items, Func<KeyValuePair<TKey, TValue>, bool> match)
        where TKey : notnull => [.. items.Where(match).Select(p => p.Value)];

    public static KeyValuePair<TKey, TValue> Find<TKey, TValue>(
        Dictionary<TKey, TValue> items, Func<KeyValuePair<TKey, TValue>, bool> match, KeyValuePair<TKey, TValue> fallback = default)
        where TKey : notnull
    {
        foreach (var pair in items)
            if (match(pair)) return pair;
        return fallback;
    }

    public static TKey? FindKey<TKey, TValue>(Dictionary<TKey, TValue> items, Func<KeyValuePair<TKey, TValue>, bool> match, TKey? fallback = default)
        where TKey : notnull => Find(items, match, new KeyValuePair<TKey, TValue>(fallback!, default!)).Key;

    public static TValue? FindValue<TKey, TValue>(Dictionary<TKey, TValue> items, Func<KeyValuePair<TKey, TValue>, bool> match, TValue? fallback = default)
        where TKey : notnull => Find(items, match, new KeyValuePair<TKey, TValue>(default!, fallback!)).Value;

    public static bool KeyExists<TKey, TValue>(Dictionary<TKey, TValue> items, Func<KeyValuePair<TKey, TValue>, bool> match)
        where TKey : notnull => items.Any(match);

    public static bool ValueExists<TKey, TValue>(Dictionary<TKey, TValue> items, Func<KeyValuePair<TKey, TValue>, bool> match)
        where TKey : notnull => items.Any(match);

    public static bool TrueForAll<TKey, TValue>(Dictionary<TKey, TValue> items, Func<KeyValuePair<TKey, TValue>, bool> match)
        where TKey : notnull => items.All(match);

    /// <summary>Returns the value of a key. A missing key is added with the default value.</summary>
    public static TValue? GetValue<TKey, TValue>(Dictionary<TKey, TValue> items, TKey key) where TKey : notnull
    {
        if (items.TryGetValue(key, out var value)) return value;
        items.Add(key, default!);
        return default;
    }

    public static TValue SetValue<TKey, TValue>(Dictionary<TKey, TValue> items, TKey key, TValue value) where TKey : notnull => items[key] = value;

    /// <summary>Returns a random key. The dictionary must not be empty.</summary>
    public static TKey GetRandomKey<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> items) => RandomPair(items).Key;

    /// <summary>Returns a random value. The dictionary must not be empty.</summary>
    public static TValue GetRandomValue<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> items) => RandomPair(items).Value;

    private static KeyValuePair<TKey, TValue> RandomPair<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> items) =>
        items.ElementAt(Chance.Int(0, items.Count));

    private static void Mix<T>(T[] items)
    {
        for (int i = items.Length - 1; i > 0; i--)
        {
            int j = Chance.Int(0, i + 1);
            (items[i], items[j]) = (items[j], items[i]);
        }
    }
}
