namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>A sheet whose rows are used as they stand.</summary>
public abstract class RowTable<TTable, TRow> : AbstractSheetLoader<TTable, TRow, TRow>
    where TTable : RowTable<TTable, TRow>
    where TRow : class, new()
{
    protected sealed override void BeforeAddSheetObjects() { }

    protected sealed override TRow CreateSheetObject(TRow row) => row;

    protected sealed override void AfterAddSheetObjects() { }
}

/// <summary>Rows by level from 0; each prices the step to the next one, so the last row's price is never asked for.</summary>
public abstract class LevelTable<TTable, TRow> : RowTable<TTable, TRow>
    where TTable : LevelTable<TTable, TRow>
    where TRow : class, new()
{
    public int GetLevelMax() => SheetObjects.Count - 1;

    public bool IsLevelMax(int level) => level >= GetLevelMax();

    /// <summary>The row of a level; beyond the table the nearest one.</summary>
    internal TRow GetNearestRow(int level) => SheetObjects[Math.Clamp(level, 0, SheetObjects.Count - 1)];
}
