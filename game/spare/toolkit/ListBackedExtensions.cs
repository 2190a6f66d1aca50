/*
 * Gives every IListBacked<T> the query methods of List<T>, so that callers need not go through
 * Items themselves. Each call reads Items anew and keeps no state, so index rules, results and
 * exceptions are those of List<T>. FindAll, GetRange, ConvertAll and ToArray build new
 * collections, which callers can change without altering the backing list.
 */
namespace Stellan;

/// <summary>Read-only operations of authored lists and instance collections. Each is forwarded to the underlying list.</summary>
public static class ListBackedExtensions
{
    /// <summary>
    /// The list must already be sorted by the default order of T. A missing item gives the
    /// complement of its insertion index: searching 5 in 1, 3, 7 returns ~2, which is -3.
    /// </summary>
    public static int BinarySearch<T>(this IListBacked<T> list, T item) => list.Items.BinarySearch(item);
    public static int BinarySearch<T>(this IListBacked<T> list, T item, IComparer<T>? comparer) => list.Items.BinarySearch(item, comparer);
    /// <summary>
    /// Only the given range must be sorted, but the result still counts from the start of the whole
    /// list.
    /// </summary>
    public static int BinarySearch<T>(this IListBacked<T> list, int start, int count, T item, IComparer<T>? comparer) => list.Items.BinarySearch(start, count, item, comparer);
    public static bool Contains<T>(this IListBacked<T> list, T item) => list.Items.Contains(item);
    public static List<TOut> ConvertAll<T, TOut>(this IListBacked<T> list, Converter<T, TOut> converter) => list.Items.ConvertAll(converter);
    public static void CopyTo<T>(this IListBacked<T> list, T[] array, int arrayIndex = 0) => list.Items.CopyTo(array, arrayIndex);
    public static void CopyTo<T>(this IListBacked<T> list, int start, T[] array, int arrayIndex, int count) => list.Items.CopyTo(start, array, arrayIndex, count);
    public static bool Exists<T>(this IListBacked<T> list, Predicate<T> match) => list.Items.Exists(match);
    /// <summary>
    /// Without a match this returns the default of T, which for int can't be told from a found 0;
    /// FindIndex returns -1 instead.
    /// </summary>
    public static T? Find<T>(this IListBacked<T> list, Predicate<T> match) => list.Items.Find(match);
    public static List<T> FindAll<T>(this IListBacked<T> list, Predicate<T> match) => list.Items.FindAll(match);
    public static int FindIndex<T>(this IListBacked<T> list, Predicate<T> match) => list.Items.FindIndex(match);
    public static int FindIndex<T>(this IListBacked<T> list, int start, Predicate<T> match) => list.Items.FindIndex(start, match);
    public static int FindIndex<T>(this IListBacked<T> list, int start, int count, Predicate<T> match) => list.Items.FindIndex(start, count, match);
    public static T? FindLast<T>(this IListBacked<T> list, Predicate<T> match) => list.Items.FindLast(match);
    public static int FindLastIndex<T>(this IListBacked<T> list, Predicate<T> match) => list.Items.FindLastIndex(match);
    public static int FindLastIndex<T>(this IListBacked<T> list, int start, Predicate<T> match) => list.Items.FindLastIndex(start, match);
    /// <summary>
    /// The search runs backwards, so start is the highest index of the range: start 5 and count 3
    /// test the items 5, 4 and 3.
    /// </summary>
    public static int FindLastIndex<T>(this IListBacked<T> list, int start, int count, Predicate<T> match) => list.Items.FindLastIndex(start, count, match);
    /// <summary>
    /// An action that adds or removes items of the same list makes this throw an
    /// InvalidOperationException.
    /// </summary>
    public static void ForEach<T>(this IListBacked<T> list, Action<T> action) => list.Items.ForEach(action);
    public static List<T> GetRange<T>(this IListBacked<T> list, int start, int count) => list.Items.GetRange(start, count);
    public static int IndexOf<T>(this IListBacked<T> list, T item) => list.Items.IndexOf(item);
    public static int IndexOf<T>(this IListBacked<T> list, T item, int start) => list.Items.IndexOf(item, start);
    public static int IndexOf<T>(this IListBacked<T> list, T item, int start, int count) => list.Items.IndexOf(item, start, count);
    public static int LastIndexOf<T>(this IListBacked<T> list, T item) => list.Items.LastIndexOf(item);
    public static int LastIndexOf<T>(this IListBacked<T> list, T item, int start) => list.Items.LastIndexOf(item, start);
    public static int LastIndexOf<T>(this IListBacked<T> list, T item, int start, int count) => list.Items.LastIndexOf(item, start, count);
    public static T[] ToArray<T>(this IListBacked<T> list) => [.. list.Items];
    /// <summary>
    /// True for an empty list, as no item fails the test.
    /// </summary>
    public static bool TrueForAll<T>(this IListBacked<T> list, Predicate<T> match) => list.Items.TrueForAll(match);
}
