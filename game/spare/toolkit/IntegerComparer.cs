/*
 * Sorts integers in ascending order; CompareTo can't overflow as a subtraction could.
 */
namespace Corvane.EngineTools.Comparer;

public sealed class IntegerComparer : IComparer<int>
{
    public int Compare(int x, int y) => x.CompareTo(y);
}
