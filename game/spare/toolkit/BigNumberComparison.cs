/*
 * Adapts BigNumber's own order, equality and hash code to the interfaces that sorted and hashed
 * collections accept, and offers its checks for special values as static methods. The results,
 * also those for NaN, are decided by BigNumber.
 */
namespace Corvane.EngineTools.BigNumberSystem;

public sealed class BigNumberComparer : IComparer<BigNumber>
{
    public int Compare(BigNumber x, BigNumber y) => x.CompareTo(y);
}

public sealed class BigNumberEqualityComparer : IEqualityComparer<BigNumber>
{
    public bool Equals(BigNumber x, BigNumber y) => x.Equals(y);

    public int GetHashCode(BigNumber obj) => obj.GetHashCode();
}

public static class BigNumberFlags
{
    public static bool IsNaN(BigNumber value) => value.IsNaN;
    public static bool IsPositiveInfinity(BigNumber value) => value.IsPositiveInfinity;
    public static bool IsNegativeInfinity(BigNumber value) => value.IsNegativeInfinity;
    public static bool IsInfinity(BigNumber value) => value.IsInfinity;
}
