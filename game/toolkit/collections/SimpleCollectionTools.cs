using System.Text;

/// <summary>Small operations on collections.</summary>
public static partial class SimpleCollectionTools
{
    private static readonly StringBuilder JoinBuilder = new();

    public static Queue<T> ToQueue<T>(IEnumerable<T> collection) => new(collection);

    public static T[] ToArray<T>(IEnumerable<T> collection) => [.. collection];

    public static TResult[] ConvertAll<T, TResult>(T[] collection, Converter<T, TResult> converter) => Array.ConvertAll(collection, converter);

    /// <summary>Converts each entry. Throws if two entries get the same key.</summary>
    public static Dictionary<TKey2, TValue2> ConvertAll<TKey, TValue, TKey2, TValue2>(
        IReadOnlyDictionary<TKey, TValue> dictionary, Converter<KeyValuePair<TKey, TValue>, KeyValuePair<TKey2, TValue2>> converter) where TKey2 : notnull
    {
        var result = new Dictionary<TKey2, TValue2>();
        foreach (var pair in dictionary)
        {
            var (key, value) = converter(pair);
            result.Add(key, value);
        }
        return result;
    }

    public static void ForEach<T>(IEnumerable<T> collection, Action<T> action)
    {
        foreach (var item in collection) action(item);
    }

    public static bool Exists<T>(IEnumerable<T> collection, Predicate<T> condition) => TryFind(collection, condition, out _);

    public static bool TrueForAll<T>(IEnumerable<T> collection, Predicate<T> condition)
    {
        foreach (var item in collection)
            if (!condition(item)) return false;
        return true;
    }

    public static bool TryFind<T>(IEnumerable<T> collection, Predicate<T> condition, out T? found)
    {
        foreach (var item in collection)
        {
            if (!condition(item)) continue;
            found = item;
            return true;
        }
        found = default;
        return false;
    }

    public static IEnumerable<T> FindAll<T>(IEnumerable<T> collection, Predicate<T> condition)
    {
        var found = new List<T>();
        foreach (var item in collection)
            if (condition(item)) found.Add(item);
        return found;
    }

    /// <summary>Finds all matching items. Always returns true, because an empty result is valid.</summary>
    public static bool TryFindAll<T>(IEnumerable<T> collection, Predicate<T> condition, out IEnumerable<T> found)
    {
        found = FindAll(collection, condition);
        return true;
    }

    /// <summary>Takes an item from the first queue that isn't empty.</summary>
    public static bool TryDequeue<T>(IEnumerable<Queue<T>?> queues, out T? result)
    {
        foreach (var queue in queues)
            if (queue != null && queue.TryDequeue(out result)) return true;
        result = default;
        return false;
    }

    public static string Join(string?[] collection, char delimiter) => Join(collection, delimiter.ToString());

    public static string Join(string?[] collection, string delimiter)
    {
        JoinBuilder.Clear();
        for (int i = 0; i < collection.Length; i++)
        {
            if (i > 0) JoinBuilder.Append(delimiter);
            JoinBuilder.Append(collection[i]);
        }
        return JoinBuilder.ToString();
    }

    /// <summary>Returns the smallest item, or <paramref name="valueMax"/> if no item is smaller.</summary>
    public static T Min<T>(IEnumerable<T> collection, T valueMax, Comparison<T> comparer)
    {
        foreach (var item in collection)
            if (comparer(valueMax, item) > 0) valueMax = item;
        return valueMax;
    }

    /// <summary>Returns the greatest item, or <paramref name="valueMin"/> if no item is greater.</summary>
    public static T Max<T>(IEnumerable<T> collection, T valueMin, Comparison<T> comparer)
    {
        foreach (var item in collection)
            if (comparer(valueMin, item) < 0) valueMin = item;
        return valueMin;
    }

    /// <summary>Returns the smallest item, or the type's greatest value for an empty collection.</summary>
    public static T Min<T>(IEnumerable<T> collection) where T : IMinMaxValue<T>, IComparable<T> => Min(collection, T.MaxValue, static (a, b) => a.CompareTo(b));

    /// <summary>Returns the greatest item, or the type's smallest value for an empty collection.</summary>
    public static T Max<T>(IEnumerable<T> collection) where T : IMinMaxValue<T>, IComparable<T> => Max(collection, T.MinValue, static (a, b) => a.CompareTo(b));
}
