namespace Film;

/// <summary>
/// Finds places that change from one frame to the next and soon look as before again. Meanwhile, something was missing or wrong there.
/// </summary>
internal sealed class Blinks(Film film)
{
    private const int LeastChange = 20, MostLikeness = 6;

    /// <summary>
    /// Longest changes that count, in frames, and the number of cells that they must cover. A longer change must be larger, because blows
    /// and sparks also last longer than the few frames of a typical fault.
    /// </summary>
    private const int FewFrames = 3, MostFrames = 15, CellsForFew = 50, CellsForMost = 400;

    private readonly Cell[] _cells = new Cell[film.Width * film.Height];
    private readonly Stack<int> _open = [];

    private enum Cell : byte
    {
        Unchanged,
        Changed,
        Returned,
    }

    public IEnumerable<Moment> Find()
    {
        for (int at = 1; at < film.Length - MostFrames; at++)
        {
            byte[] before = film[at - 1];
            if (MarkChanges(before, film[at]) < CellsForFew) continue;
            for (int after = at + 1; after <= at + MostFrames; after++)
            {
                if (MarkReturns(before, film[after]) < CellsForFew) continue;
                var place = FindLargest();
                if (place.Cells < (after - at <= FewFrames ? CellsForFew : CellsForMost)) continue;
                yield return place with { What = "blinks", Before = at - 1, At = at, After = after };
                at = after;
                break;
            }
        }
    }

    /// <summary>Marks the cells that have changed, and returns their number.</summary>
    private int MarkChanges(byte[] before, byte[] now)
    {
        int count = 0;
        for (int i = 0; i < _cells.Length; i++)
        {
            bool isChanged = Math.Abs(now[i] - before[i]) > LeastChange;
            _cells[i] = isChanged ? Cell.Changed : Cell.Unchanged;
            if (isChanged) count++;
        }
        return count;
    }

    /// <summary>Marks the changed cells that look as before again, and returns their number.</summary>
    private int MarkReturns(byte[] before, byte[] now)
    {
        int count = 0;
        for (int i = 0; i < _cells.Length; i++)
        {
            int difference = Math.Abs(now[i] - before[i]);
            if (_cells[i] != Cell.Changed || difference > LeastChange) continue;
            _cells[i] = difference <= MostLikeness ? Cell.Returned : Cell.Unchanged;
            if (difference <= MostLikeness) count++;
        }
        return count;
    }

    /// <summary>
    /// Returns the largest connected area of cells that have returned to their former look. Afterwards, no cell is marked as returned.
    /// </summary>
    private Moment FindLargest()
    {
        Moment largest = default;
        for (int i = 0; i < _cells.Length; i++)
        {
            Open(i);
            if (_open.Count == 0) continue;
            int count = 0, left = film.Width, top = film.Height, right = 0, bottom = 0;
            while (_open.TryPop(out int cell))
            {
                int x = cell % film.Width, y = cell / film.Width;
                count++;
                (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
                if (x > 0) Open(cell - 1);
                if (x < film.Width - 1) Open(cell + 1);
                if (y > 0) Open(cell - film.Width);
                if (y < film.Height - 1) Open(cell + film.Width);
            }
            if (count > largest.Cells) largest = new Moment("", 0, 0, 0, count, left, top, right, bottom);
        }
        return largest;
    }

    private void Open(int cell)
    {
        if (_cells[cell] != Cell.Returned) return;
        _cells[cell] = Cell.Unchanged;
        _open.Push(cell);
    }
}
