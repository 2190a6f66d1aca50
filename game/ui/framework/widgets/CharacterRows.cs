namespace Stellan.Beta;

/// <summary>Lists of characters, and of what belongs to them, stand in rows of four.</summary>
internal static class CharacterRows
{
    private const int Width = 4;

    /// <summary>The player's characters that pass, sorted; of equal ones those that the alternate order prefers come first.</summary>
    public static List<Character> List(Predicate<Character> passes, CharacterSortType sortType, Comparison<Character>? alternate)
    {
        var characters = CharacterFactory.Instance.Instances.Values.Where(c => passes(c)).ToList();
        CharacterExtensions.Sort(characters, sortType, alternate);
        return characters;
    }

    /// <summary>An order for ties: those for whom it is true come first.</summary>
    public static Comparison<Character> First(Predicate<Character> isFirst) => (x, y) => isFirst(y).CompareTo(isFirst(x));

    public static int CountFor(int entries) => (entries + Width - 1) / Width;

    public static int RowOf(int index) => index / Width;

    /// <summary>Hands a row's cells their places in the list.</summary>
    public static void Fill<TCell>(InfiniteScrollViewItem row, TCell[] cells, Action<TCell, int> set)
    {
        for (int i = 0; i < cells.Length; i++) set(cells[i], row.contentIndex * Width + i);
    }
}
