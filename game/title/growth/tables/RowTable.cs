namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>A sheet whose rows are used without a conversion.</summary>
public abstract class RowTable<TTable, TRow> : AbstractSheetLoader<TTable, TRow, TRow>
    where TTable : RowTable<TTable, TRow>
    where TRow : class, new()
{
    protected sealed override void BeforeAddSheetObjects() { }

    protected sealed override TRow CreateSheetObject(TRow row) => row;

    protected sealed override void AfterAddSheetObjects() { }
}

/// <summary>
/// A table with one row for each level, starting with 0. Each row contains the price of the step to the next level, so the price in the
/// last row is never used.
/// </summary>
public abstract class LevelTable<TTable, TRow> : RowTable<TTable, TRow>
    where TTable : LevelTable<TTable, TRow>
    where TRow : class, new()
{
    public int GetLevelMax() => SheetObjects.Count - 1;

    public bool IsLevelMax(int level) => level >= GetLevelMax();

    /// <summary>Returns the row of a level; the nearest row for a level outside the table.</summary>
    internal TRow GetNearestRow(int level) => SheetObjects[Math.Clamp(level, 0, SheetObjects.Count - 1)];
}
