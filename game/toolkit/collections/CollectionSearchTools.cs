/// <summary>Finds places in lists. A missing list holds nothing.</summary>
public static class CollectionSearchTools
{
    public static int GetIndexOf<T>(IReadOnlyList<T>? collection, T value, Func<T, T, bool> equalityComparer)
    {
        for (int i = 0; i < (collection?.Count ?? 0); i++)
            if (equalityComparer(value, collection![i])) return i;
        return -1;
    }

    public static int GetIndexOf<T>(IReadOnlyList<T>? collection, T value, IEqualityComparer<T> comparer) => GetIndexOf(collection, value, comparer.Equals);

    /// <summary>The very object, not one that equals it.</summary>
    public static int GetIndexOf<T>(IReadOnlyList<T>? collection, T value) where T : class? => GetIndexOf(collection, value, static (a, b) => ReferenceEquals(a, b));

    /// <summary>An empty text is never found.</summary>
    public static int GetIndexOf(IReadOnlyList<string>? collection, string? value) => string.IsNullOrEmpty(value) ? -1 : GetIndexOf(collection, value, static (a, b) => a == b);
}
