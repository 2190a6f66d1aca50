public static class SimpleSortTools
{
    /// <summary>Sorts the components and puts their objects into the same order.</summary>
    public static void SortAndReposition<T>(IList<T> components, Comparison<T> comparer) where T : Component
    {
        var sorted = components.Order(Comparer<T>.Create(comparer)).ToArray();
        for (int i = 0; i < sorted.Length; i++)
        {
            components[i] = sorted[i];
            sorted[i].Owner.SiblingIndex = i;
        }
    }
}

namespace Corvane.EngineTools
{
    public static class CollectionTools
    {
        /// <summary>Returns the pairs as a text, such as "1=x,2=y".</summary>
        public static string ToDebugString<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> dictionary) =>
            string.Join(",", dictionary.Select(static p => string.Create(CultureInfo.InvariantCulture, $"{p.Key}={p.Value}")));
    }
}
