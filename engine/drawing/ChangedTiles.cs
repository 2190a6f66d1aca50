using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Divides a picture into tiles and keeps a hash for each tile, made from everything that is drawn there and its looks. Tiles with the same
/// hash as in the last frame aren't painted again, and nothing is painted that something drawn later hides.
/// </summary>
internal sealed class ChangedTiles
{
    private const int Side = 32;

    private readonly List<SKRectI> _areas = [], _open = [];
    private ulong[] _former = [], _notes = [];

    /// <summary>
    /// For each tile, the looks of the last thing that hides it completely; 0 if there is none. Nothing is painted in the tile until it is
    /// that thing's turn.
    /// </summary>
    private ulong[] _covers = [];

    private bool[] _isChanged = [];
    private int _width, _height, _columns, _rows;

    /// <summary>Areas that have to be painted, in device pixels.</summary>
    public List<SKRectI> Areas => _areas;

    /// <summary>Part of the picture that has to be painted, from 0 to 1.</summary>
    public float ChangedPart { get; private set; }

    public static ulong Mix(ulong notes, ulong next) => (BitOperations.RotateLeft(notes, 23) ^ next) * 0x9E37_79B9_7F4A_7C15;

    public static ulong Mix(ulong notes, float next, float more) => Mix(notes, (ulong)BitConverter.SingleToUInt32Bits(next) << 32 | BitConverter.SingleToUInt32Bits(more));

    public static ulong Mix(ulong notes, in SKRect next) => Mix(Mix(notes, next.Left, next.Top), next.Right, next.Bottom);

    /// <summary>Makes the next frame paint the whole picture.</summary>
    public void Forget() => _width = 0;

    public void Begin(int width, int height)
    {
        if (width != _width || height != _height)
        {
            (_width, _height, _columns, _rows) = (width, height, (width + Side - 1) / Side, (height + Side - 1) / Side);
            (_former, _notes, _covers, _isChanged) = (new ulong[_columns * _rows], new ulong[_columns * _rows], new ulong[_columns * _rows], new bool[_columns * _rows]);
        }
        Array.Fill(_notes, 1ul);
        Array.Clear(_covers);
    }

    public void Note(in SKRect area, ulong looks)
    {
        looks = Mix(looks, area);
        var (left, top, right, bottom) = TilesOf(area);
        for (int y = top; y <= bottom; y++)
            foreach (ref ulong notes in _notes.AsSpan(y * _columns + left, right - left + 1)) notes = Mix(notes, looks);
    }

    /// <summary>
    /// Notes an opaque thing, which hides everything drawn so far in the tiles that lie inside the area. <see cref="Uncover"/> must get the
    /// same looks when the thing is painted.
    /// </summary>
    public void Cover(in SKRect area, ulong looks)
    {
        var (left, top, right, bottom) = TilesInside(area);
        for (int y = top; y < bottom; y++)
            for (int i = y * _columns + left; i < y * _columns + right; i++) (_notes[i], _covers[i]) = (Mix(1, looks), looks);
    }

    /// <summary>
    /// Lets the tiles inside the area be painted from now on, because it is the turn of the thing that hides what lies below.
    /// </summary>
    public void Uncover(in SKRect area, ulong looks)
    {
        var (left, top, right, bottom) = TilesInside(area);
        for (int y = top; y < bottom; y++)
            foreach (ref ulong cover in _covers.AsSpan(y * _columns + left, Math.Max(0, right - left)))
                if (cover == looks) cover = 0;
    }

    /// <summary>
    /// Returns true if a thing that was noted as hiding a tile hasn't been painted. Everything then has to be painted once more.
    /// </summary>
    public bool UncoverAll()
    {
        bool isAny = false;
        for (int i = 0; i < _covers.Length; i++) isAny |= _isChanged[i] && _covers[i] != 0;
        Array.Clear(_covers);
        return isAny;
    }

    /// <summary>Finds the tiles that differ from the last frame, and keeps this frame for the next comparison.</summary>
    public void Compare()
    {
        _areas.Clear();
        int count = 0;
        for (int y = 0; y < _rows; y++)
        {
            int row = y * _columns;
            for (int x = 0; x < _columns; x++) _isChanged[row + x] = _notes[row + x] != _former[row + x];
            for (int x = 0; x < _columns; x++)
            {
                if (!_isChanged[row + x]) continue;
                int first = x;
                while (x < _columns && _isChanged[row + x]) x++;
                count += x - first;
                Add(_areas, new SKRectI(first * Side, y * Side, Math.Min(x * Side, _width), Math.Min((y + 1) * Side, _height)));
            }
        }
        ChangedPart = (float)count / _isChanged.Length;
        (_former, _notes) = (_notes, _former);
    }

    public bool HasChanged(in SKRect area)
    {
        var (left, top, right, bottom) = TilesOf(area);
        for (int y = top; y <= bottom; y++)
            for (int i = y * _columns + left; i <= y * _columns + right; i++)
                if (IsOpen(i)) return true;
        return false;
    }

    /// <summary>Returns whether something drawn later hides a changed tile in the area.</summary>
    public bool HidesPart(in SKRect area)
    {
        var (left, top, right, bottom) = TilesOf(area);
        for (int y = top; y <= bottom; y++)
            for (int i = y * _columns + left; i <= y * _columns + right; i++)
                if (_isChanged[i] && _covers[i] != 0) return true;
        return false;
    }

    /// <summary>Returns the parts of an area that have to be painted now.</summary>
    public List<SKRectI> OpenParts(SKRectI area)
    {
        _open.Clear();
        var (left, top, right, bottom) = TilesOf(area);
        for (int y = top; y <= bottom; y++)
            for (int x = left, row = y * _columns; x <= right; x++)
            {
                if (!IsOpen(row + x)) continue;
                int first = x;
                while (x <= right && IsOpen(row + x)) x++;
                var run = SKRectI.Intersect(area, new SKRectI(first * Side, y * Side, x * Side, (y + 1) * Side));
                if (!run.IsEmpty) Add(_open, run);
            }
        return _open;
    }

    private bool IsOpen(int tile) => _isChanged[tile] && _covers[tile] == 0;

    /// <summary>Adds a row of tiles to the areas. Rows of the same width that lie directly below each other become one area.</summary>
    private static void Add(List<SKRectI> areas, SKRectI run)
    {
        for (int i = areas.Count - 1; i >= 0 && areas[i].Bottom >= run.Top; i--)
        {
            var above = areas[i];
            if (above.Bottom != run.Top || above.Left != run.Left || above.Right != run.Right) continue;
            areas[i] = above with { Bottom = run.Bottom };
            return;
        }
        areas.Add(run);
    }

    /// <summary>
    /// Returns the tiles that the area touches, with one more pixel on each side for soft edges; none if the area lies outside the picture.
    /// </summary>
    private (int Left, int Top, int Right, int Bottom) TilesOf(in SKRect area)
    {
        int left = Math.Max(0, (int)MathF.Floor((area.Left - 1) / Side)), top = Math.Max(0, (int)MathF.Floor((area.Top - 1) / Side));
        int right = Math.Min(_columns - 1, (int)MathF.Floor((area.Right + 1) / Side)), bottom = Math.Min(_rows - 1, (int)MathF.Floor((area.Bottom + 1) / Side));
        return right < left ? (0, 0, -1, -1) : (left, top, right, bottom);
    }

    /// <summary>
    /// Returns the tiles that lie completely inside the area, with right and bottom exclusive. The last tiles end at the picture's edge.
    /// </summary>
    private (int Left, int Top, int Right, int Bottom) TilesInside(in SKRect area)
    {
        int left = Math.Max(0, (int)MathF.Ceiling(area.Left / Side)), top = Math.Max(0, (int)MathF.Ceiling(area.Top / Side));
        int right = area.Right >= _width ? _columns : (int)MathF.Floor(area.Right / Side), bottom = area.Bottom >= _height ? _rows : (int)MathF.Floor(area.Bottom / Side);
        return right <= left ? (0, 0, 0, 0) : (left, top, right, bottom);
    }
}
