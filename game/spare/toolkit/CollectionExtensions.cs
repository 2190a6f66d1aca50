/// <summary>Searches with an answer of the caller's choice for "none", and a few conveniences. Nothing but <see cref="GetValue"/> and <see cref="SetValue"/> changes what it is given.</summary>
public static class CollectionExtensions
{
    public static bool Exists<TItem>(IEnumerable<TItem> collection, Predicate<TItem> match) => SimpleCollectionTools.Exists(collection, match);

    public static bool TrueForAll<TItem>(IEnumerable<TItem> collection, Predicate<TItem> match) => SimpleCollectionTools.TrueForAll(collection, match);

    public static void ForEach<TItem>(IEnumerable<TItem> collection, Action<TItem> action) => SimpleCollectionTools.ForEach(collection, action);

    /// <summary>The first that matches; of a dictionary, the first pair.</summary>
    public static TItem? Find<TItem>(IEnumerable<TItem> collection, Predicate<TItem> match, TItem? defaultValue = default)
    {
        foreach (var item in collection)
            if (match(item)) return item;
        return defaultValue;
    }

    public static TItem[] FindAll<TItem>(TItem[] array, Predicate<TItem> match) => Array.FindAll(array, match);

    public static Dictionary<TKey, TValue> FindAll<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> dictionary, Predicate<KeyValuePair<TKey, TValue>> match)
        where TKey : notnull => new(dictionary.Where(p => match(p)));

    public static List<TKey> FindAllKeys<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> dictionary, Predicate<KeyValuePair<TKey, TValue>> match) =>
        [.. dictionary.Where(p => match(p)).Select(static p => p.Key)];

    public static List<TValue> FindAllValues<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> dictionary, Predicate<KeyValuePair<TKey, TValue>> match) =>
        [.. dictionary.Where(p => match(p)).Select(static p => p.Value)];

    public static TKey? FindKey<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> dictionary, Predicate<KeyValuePair<TKey, TValue>> match, TKey? defaultValue = default)
    {
        foreach (var pair in dictionary)
            if (match(pair)) return pair.Key;
        return defaultValue;
    }

    public static TValue? FindValue<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> dictionary, Predicate<KeyValuePair<TKey, TValue>> match, TValue? defaultValue = default)
    {
        foreach (var pair in dictionary)
            if (match(pair)) return pair.Value;
        return defaultValue;
    }

    public static bool KeyExists<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> dictionary, Predicate<KeyValuePair<TKey, TValue>> match) => Exists(dictionary, match);

    public static bool ValueExists<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> dictionary, Predicate<KeyValuePair<TKey, TValue>> match) => Exists(dictionary, match);

    /// <summary>-1 when none matches.</summary>
    public static int FindIndex<TItem>(IEnumerable<TItem> collection, Predicate<TItem> match)
    {
        int index = 0;
        foreach (var item in collection)
        {
            if (match(item)) return index;
            index++;
        }
        return -1;
    }

    public static bool TryFindIndex<TItem>(IEnumerable<TItem> collection, Predicate<TItem> match, out int index) => (index = FindIndex(collection, match)) != -1;

    public static bool IsNullOrEmpty<TItem>(IReadOnlyCollection<TItem>? collection) => collection is not { Count: > 0 };

    /// <summary>An empty list is an error.</summary>
    public static TItem GetLastItem<TItem>(IReadOnlyList<TItem> list) => list[list.Count - 1];

    /// <summary>An empty list is an error.</summary>
    public static TItem GetRandomItem<TItem>(IReadOnlyList<TItem> list) => list[Chance.Int(0, list.Count)];

    /// <summary>The same items in a random order, as a new array.</summary>
    public static TItem[] Shuffle<TItem>(TItem[] array)
    {
        TItem[] shuffled = [.. array];
        SimpleCollectionTools.Shuffle(shuffled);
        return shuffled;
    }

    /// <summary>The same items in a random order, as a new list.</summary>
    public static List<TItem> Shuffle<TItem>(List<TItem> list)
    {
        List<TItem> shuffled = [.. list];
        SimpleCollectionTools.Shuffle(shuffled);
        return shuffled;
    }

    /// <summary>A missing key is added with the type's empty value.</summary>
    public static V? GetValue<K, V>(IDictionary<K, V?> dictionary, K key)
    {
        if (dictionary.TryGetValue(key, out var value)) return value;
        dictionary.Add(key, default);
        return default;
    }

    /// <summary>Answers the value that now stands under the key.</summary>
    public static V SetValue<K, V>(IDictionary<K, V> dictionary, K key, V value)
    {
        dictionary[key] = value;
        return dictionary[key];
    }

    /// <summary>An empty dictionary is an error.</summary>
    public static V GetRandomValue<K, V>(IReadOnlyDictionary<K, V> dictionary) => dictionary.ElementAt(Chance.Int(0, dictionary.Count)).Value;
}

public static class CollectionConstructionTools
{
    /// <summary>An array with the same value in every place.</summary>
    public static TItem[] Polyfill<TItem>(int length, TItem value)
    {
        var array = new TItem[length];
        Array.Fill(array, value);
        return array;
    }
}
