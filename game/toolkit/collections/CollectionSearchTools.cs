/// <summary>Finds the index of an item in a list. A missing list counts as empty.</summary>
public static class CollectionSearchTools
{
    public static int GetIndexOf<T>(IReadOnlyList<T>? collection, T value, Func<T, T, bool> equalityComparer)
    {
        for (int i = 0; i < (collection?.Count ?? 0); i++)
            if (equalityComparer(value, collection![i])) return i;
        return -1;
    }

    public static int GetIndexOf<T>(IReadOnlyList<T>? collection, T value, IEqualityComparer<T> comparer) => GetIndexOf(collection, value, comparer.Equals);

    /// <summary>Finds the same instance, not one that is equal.</summary>
    public static int GetIndexOf<T>(IReadOnlyList<T>? collection, T value) where T : class? => GetIndexOf(collection, value, static (a, b) => ReferenceEquals(a, b));

    /// <summary>Finds a text. An empty text is never found.</summary>
    public static int GetIndexOf(IReadOnlyList<string>? collection, string? value) => string.IsNullOrEmpty(value) ? -1 : GetIndexOf(collection, value, static (a, b) => a == b);
}
