// Sums of integers wrap around on overflow. The average of an empty collection is NaN.
public static partial class SimpleCollectionTools
{
    /// <summary>
    /// Folds the items from left to right. The first call of the merger gets default(TSum), which
    /// is 0 for numbers but null for reference types. For an empty collection the merger isn't
    /// called and that default is the result.
    /// </summary>
    public static TSum? Sum<T, TSum>(IEnumerable<T> collection, Func<TSum?, T, TSum> merger)
    {
        var sum = default(TSum);
        foreach (var item in collection) sum = merger(sum, item);
        return sum;
    }

    /// <summary>
    /// Sums and counts in a single pass, so that a lazy sequence is enumerated only once. TSum may
    /// be wider than T, and TAverage may differ from both.
    /// </summary>
    public static TAverage Average<T, TSum, TAverage>(IEnumerable<T> collection, Func<TSum?, T, TSum> merger, Func<TSum?, int, TAverage> divider)
    {
        var sum = default(TSum);
        int count = 0;
        foreach (var item in collection)
        {
            sum = merger(sum, item);
            count++;
        }
        // The divider also runs with a count of 0, so it decides what an empty collection gives:
        // floating-point division yields NaN, while decimal division throws.
        return divider(sum, count);
    }

    /// <summary>
    /// The sum has the type of the items, so an int sum stays an int. For sbyte, byte, short and
    /// ushort the compiler prefers the non-generic overloads below.
    /// </summary>
    public static T Sum<T>(IEnumerable<T> collection) where T : struct, INumberBase<T> => Sum<T, T>(collection, static (sum, n) => sum + n);
    /// <summary>
    /// Small integers are added up as int, so the sum can leave their own range: the bytes 200 and
    /// 100 give 300, where a byte would wrap to 44.
    /// </summary>
    public static int Sum(IEnumerable<sbyte> collection) => Sum<sbyte, int>(collection, static (sum, n) => sum + n);
    public static int Sum(IEnumerable<byte> collection) => Sum<byte, int>(collection, static (sum, n) => sum + n);
    public static int Sum(IEnumerable<short> collection) => Sum<short, int>(collection, static (sum, n) => sum + n);
    public static int Sum(IEnumerable<ushort> collection) => Sum<ushort, int>(collection, static (sum, n) => sum + n);
    /// <summary>
    /// The vector types get overloads of their own because the generic method accepts only types
    /// that implement INumberBase. Adding starts from the default vector.
    /// </summary>
    public static Vector2 Sum(IEnumerable<Vector2> collection) => Sum<Vector2, Vector2>(collection, static (sum, v) => sum + v);
    public static Vector3 Sum(IEnumerable<Vector3> collection) => Sum<Vector3, Vector3>(collection, static (sum, v) => sum + v);
    public static Vector4 Sum(IEnumerable<Vector4> collection) => Sum<Vector4, Vector4>(collection, static (sum, v) => sum + v);
    public static Vector2Int Sum(IEnumerable<Vector2Int> collection) => Sum<Vector2Int, Vector2Int>(collection, static (sum, v) => sum + v);
    public static Vector3Int Sum(IEnumerable<Vector3Int> collection) => Sum<Vector3Int, Vector3Int>(collection, static (sum, v) => sum + v);

    public static float Average(IEnumerable<sbyte> collection) => Average<sbyte, int, float>(collection, static (sum, n) => sum + n, Divide);
    public static float Average(IEnumerable<byte> collection) => Average<byte, int, float>(collection, static (sum, n) => sum + n, Divide);
    public static float Average(IEnumerable<short> collection) => Average<short, int, float>(collection, static (sum, n) => sum + n, Divide);
    public static float Average(IEnumerable<ushort> collection) => Average<ushort, int, float>(collection, static (sum, n) => sum + n, Divide);
    /// <summary>
    /// The sum is an int here too, and wrapping happens before the division: int.MaxValue and 1
    /// average to -1073741824.
    /// </summary>
    public static float Average(IEnumerable<int> collection) => Average<int, int, float>(collection, static (sum, n) => sum + n, Divide);
    /// <summary>
    /// The cast turns the sum into a double before the division, which keeps the fraction: 1 and 2
    /// give 1.5, not 1.
    /// </summary>
    public static double Average(IEnumerable<uint> collection) => Average<uint, uint, double>(collection, static (sum, n) => sum + n, static (sum, count) => (double)sum / count);
    public static double Average(IEnumerable<long> collection) => Average<long, long, double>(collection, static (sum, n) => sum + n, static (sum, count) => (double)sum / count);
    public static double Average(IEnumerable<ulong> collection) => Average<ulong, ulong, double>(collection, static (sum, n) => sum + n, static (sum, count) => (double)sum / count);
    public static float Average(IEnumerable<float> collection) => Average<float, float, float>(collection, static (sum, n) => sum + n, static (sum, count) => sum / count);
    public static double Average(IEnumerable<double> collection) => Average<double, double, double>(collection, static (sum, n) => sum + n, static (sum, count) => sum / count);

    /// <summary>Returns the average. Throws for an empty collection.</summary>
    public static decimal Average(IEnumerable<decimal> collection) => Average<decimal, decimal, decimal>(collection, static (sum, n) => sum + n, static (sum, count) => sum / count);

    public static Vector2 Average(IEnumerable<Vector2> collection) => Average<Vector2, Vector2, Vector2>(collection, static (sum, v) => sum + v, static (sum, count) => sum / count);
    public static Vector3 Average(IEnumerable<Vector3> collection) => Average<Vector3, Vector3, Vector3>(collection, static (sum, v) => sum + v, static (sum, count) => sum / count);
    public static Vector4 Average(IEnumerable<Vector4> collection) => Average<Vector4, Vector4, Vector4>(collection, static (sum, v) => sum + v, static (sum, count) => sum / count);
    /// <summary>
    /// Integer vectors are added up as Vector2, so that the division keeps fractions: (1, 0) and
    /// (2, 0) give (1.5, 0).
    /// </summary>
    public static Vector2 Average(IEnumerable<Vector2Int> collection) => Average<Vector2Int, Vector2, Vector2>(collection, static (sum, v) => sum + v, static (sum, count) => sum / count);
    public static Vector3 Average(IEnumerable<Vector3Int> collection) => Average<Vector3Int, Vector3, Vector3>(collection, static (sum, v) => sum + v, static (sum, count) => sum / count);

    /// <summary>
    /// Without the cast this would be an integer division: 7 / 2 would give 3 instead of 3.5, and a
    /// count of 0 would throw instead of giving NaN.
    /// </summary>
    private static float Divide(int sum, int count) => (float)sum / count;
}
