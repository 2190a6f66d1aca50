/// <summary>
/// Searches collections, with a default value for the case that nothing matches, and offers a few other helpers. Only <see
/// cref="GetValue"/> and <see cref="SetValue"/> change the collection.
/// </summary>
public static class CollectionExtensions
{
    public static bool Exists<TItem>(IEnumerable<TItem> collection, Predicate<TItem> match) => SimpleCollectionTools.Exists(collection, match);

    public static bool TrueForAll<TItem>(IEnumerable<TItem> collection, Predicate<TItem> match) => SimpleCollectionTools.TrueForAll(collection, match);

    public static void ForEach<TItem>(IEnumerable<TItem> collection, Action<TItem> action) => SimpleCollectionTools.ForEach(collection, action);

    /// <summary>Returns the first item that matches. The items of a dictionary are its pairs.</summary>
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

    /// <summary>Returns the index of the first item that matches, or -1.</summary>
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

    /// <summary>Returns the last item. Throws if the list is empty.</summary>
    public static TItem GetLastItem<TItem>(IReadOnlyList<TItem> list) => list[list.Count - 1];

    /// <summary>Returns a random item. Throws if the list is empty.</summary>
    public static TItem GetRandomItem<TItem>(IReadOnlyList<TItem> list) => list[Chance.Int(0, list.Count)];

    /// <summary>Returns a new array with the same items in a random order.</summary>
    public static TItem[] Shuffle<TItem>(TItem[] array)
    {
        TItem[] shuffled = [.. array];
        SimpleCollectionTools.Shuffle(shuffled);
        return shuffled;
    }

    /// <summary>Returns a new list with the same items in a random order.</summary>
    public static List<TItem> Shuffle<TItem>(List<TItem> list)
    {
        List<TItem> shuffled = [.. list];
        SimpleCollectionTools.Shuffle(shuffled);
        return shuffled;
    }

    /// <summary>Returns the value of the key. A missing key is added with the type's default value.</summary>
    public static V? GetValue<K, V>(IDictionary<K, V?> dictionary, K key)
    {
        if (dictionary.TryGetValue(key, out var value)) return value;
        dictionary.Add(key, default);
        return default;
    }

    /// <summary>Sets the value of the key, and returns it.</summary>
    public static V SetValue<K, V>(IDictionary<K, V> dictionary, K key, V value)
    {
        dictionary[key] = value;
        return dictionary[key];
    }

    /// <summary>Returns a random value. Throws if the dictionary is empty.</summary>
    public static V GetRandomValue<K, V>(IReadOnlyDictionary<K, V> dictionary) => dictionary.ElementAt(Chance.Int(0, dictionary.Count)).Value;
}

public static class CollectionConstructionTools
{
    /// <summary>Returns an array that contains the same value at each index.</summary>
    public static TItem[] Polyfill<TItem>(int length, TItem value)
    {
        var array = new TItem[length];
        Array.Fill(array, value);
        return array;
    }
}
