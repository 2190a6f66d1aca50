namespace Stellan.Beta;

/// <summary>Helps to list characters, and things that belong to them, in rows of four.</summary>
internal static class CharacterRows
{
    private const int Width = 4;

    /// <summary>Returns the player's characters that pass the filter, sorted. The alternate order decides between equal ones.</summary>
    public static List<Character> List(Predicate<Character> passes, CharacterSortType sortType, Comparison<Character>? alternate)
    {
        var characters = CharacterFactory.Instance.Instances.Values.Where(c => passes(c)).ToList();
        CharacterExtensions.Sort(characters, sortType, alternate);
        return characters;
    }

    /// <summary>Returns an order for equal characters: those that fulfil the condition come first.</summary>
    public static Comparison<Character> First(Predicate<Character> isFirst) => (x, y) => isFirst(y).CompareTo(isFirst(x));

    public static int CountFor(int entries) => (entries + Width - 1) / Width;

    public static int RowOf(int index) => index / Width;

    /// <summary>Gives each cell of a row its index in the list.</summary>
    public static void Fill<TCell>(InfiniteScrollViewItem row, TCell[] cells, Action<TCell, int> set)
    {
        for (int i = 0; i < cells.Length; i++) set(cells[i], row.contentIndex * Width + i);
    }
}
