using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// The squares of the window whose content has changed since the last frame. Changes behind an opaque picture don't count.
/// </summary>
/// <param name="start">The lowest sort key of the meshes whose changes are recorded.</param>
/// <param name="end">The sort key after the highest one.</param>
internal sealed class DirtyRegion(ulong start, ulong end)
{
    private const int Size = 8;

    // In pixels. A polygon covers a pixel if it covers its centre, at 0.5. A little less, because GPUs round positions.
    private const float Inside = 0.4f;

    // In pixels: how far beyond a square a picture must be opaque to hide it, because GPUs also read neighbouring pixels.
    private const float Reach = 3;

    private readonly List<DirtyRectangle> _areas = [];
    private PixelArea _window;

    // For each square: the sort key of the front-most changed mesh, and that of the front-most picture that hides everything behind it. 0
    // for none.
    private ulong[] _changes = [];
    private ulong[] _covers = [];
    private int _columns;
    private int _rows;

    public ulong Start { get; } = start;

    public ulong End { get; } = end;

    /// <summary>
    /// Rectangles that together contain each changed square once, sorted by their first row. Filled by <see cref="Finish"/>.
    /// </summary>
    public ReadOnlySpan<DirtyRectangle> Areas => CollectionsMarshal.AsSpan(_areas);

    public void Begin(PixelArea window)
    {
        _areas.Clear();
        if (_window == window)
            return;
        _window = window;
        (_columns, _rows) = ((window.Width + Size - 1) / Size, (window.Height + Size - 1) / Size);
        (_changes, _covers) = (new ulong[_columns * _rows], new ulong[_columns * _rows]);
    }

    public void AddAll() => _changes.AsSpan().Fill(ulong.MaxValue);

    /// <summary>Adds the visible changes of the layer behind.</summary>
    public void Add(DirtyRegion behind)
    {
        for (var square = 0; square < _changes.Length; square++)
        {
            if (behind.IsVisible(square))
                _changes[square] = Math.Max(_changes[square], Start);
        }
    }

    /// <summary>Adds all squares that a convex polygon touches.</summary>
    /// <param name="key">Its sort key.</param>
    public void Add(ReadOnlySpan<Vector2> corners, ulong key)
    {
        var (lowest, highest) = (float.MaxValue, float.MinValue);
        foreach (var corner in corners)
            (lowest, highest) = (MathF.Min(lowest, corner.Y), MathF.Max(highest, corner.Y));
        for (var row = ToSquare(lowest, _rows); row <= ToSquare(highest, _rows); row++)
        {
            var (bottom, top) = ((row * Size) + Inside, ((row + 1) * Size) - Inside);
            var (left, right) = (float.MaxValue, float.MinValue);
            var last = corners[^1];
            foreach (var next in corners)
            {
                if (MathF.Max(last.Y, next.Y) >= bottom && MathF.Min(last.Y, next.Y) <= top)
                {
                    var (start, end) = (FindX(last, next, Math.Clamp(last.Y, bottom, top)), FindX(next, last, Math.Clamp(next.Y, bottom, top)));
                    (left, right) = (MathF.Min(left, MathF.Min(start, end)), MathF.Max(right, MathF.Max(start, end)));
                }
                last = next;
            }
            if (right < 0 || left > _window.Right)
                continue;
            var first = ToSquare(left + Inside, _columns);
            var count = ToSquare(right - Inside, _columns) - first + 1;
            foreach (ref var change in _changes.AsSpan((row * _columns) + first, count))
                change = Math.Max(change, key);
        }
    }

    /// <summary>Records that a picture hides everything behind it, in those changed squares that its opaque parts fill.</summary>
    /// <param name="corner">Its lower left corner in the window.</param>
    /// <param name="size">From that corner to the upper right one. Negative width in a mirrored picture.</param>
    public void AddOccluder(OpaqueParts parts, Vector2 corner, Vector2 size, ulong key)
    {
        var (min, max) = (Vector2.Min(corner, corner + size), Vector2.Max(corner, corner + size));
        var (firstColumn, endColumn) = ((int)MathF.Ceiling(MathF.Max(min.X, 0) / Size), Math.Min((int)(max.X / Size), _columns));
        var (firstRow, endRow) = ((int)MathF.Ceiling(MathF.Max(min.Y, 0) / Size), Math.Min((int)(max.Y / Size), _rows));
        for (var row = firstRow; row < endRow; row++)
        {
            for (var column = firstColumn; column < endColumn; column++)
            {
                var square = (row * _columns) + column;
                if (_changes[square] == 0 || _covers[square] >= key)
                    continue;
                var (one, other) = (
                    (new Vector2((column * Size) - Reach, (row * Size) - Reach) - corner) / size,
                    (new Vector2(((column + 1) * Size) + Reach, ((row + 1) * Size) + Reach) - corner) / size);
                if (parts.IsOpaqueBetween(Vector2.Min(one, other), Vector2.Max(one, other)))
                    _covers[square] = key;
            }
        }
    }

    public void Finish()
    {
        // From here on, each changed square contains the sort key from which it must be drawn, plus 1. Unchanged squares contain 0.
        for (var square = 0; square < _changes.Length; square++)
            _changes[square] = IsVisible(square) ? _covers[square] + 1 : 0;
        _covers.AsSpan().Clear();
        for (var row = 0; row < _rows; row++)
        {
            for (var column = 0; column < _columns; column++)
            {
                var start = _changes[(row * _columns) + column];
                if (start == 0)
                    continue;
                var count = _changes.AsSpan((row * _columns) + column, _columns - column).IndexOfAnyExcept(start);
                var end = count < 0 ? _columns : column + count;
                var bottom = row;
                while (bottom < _rows && !_changes.AsSpan((bottom * _columns) + column, end - column).ContainsAnyExcept(start))
                    _changes.AsSpan((bottom++ * _columns) + column, end - column).Clear();
                var pixels = new PixelArea(
                    column * Size, row * Size, Math.Min(end * Size, _window.Right), Math.Min(bottom * Size, _window.Bottom));
                _areas.Add(new DirtyRectangle(pixels, start - 1));
            }
        }
    }

    private bool IsVisible(int square) => _changes[square] > 0 && _changes[square] >= _covers[square];

    private static int ToSquare(float pixel, int count) => (int)Math.Clamp(pixel / Size, 0, count - 1);

    private static float FindX(Vector2 from, Vector2 to, float y) =>
        MathF.Abs(to.Y - from.Y) < 0.01f ? from.X : from.X + ((to.X - from.X) * (y - from.Y) / (to.Y - from.Y));
}

/// <summary>A rectangle of the window that must be redrawn.</summary>
/// <param name="FirstKey">The sort key from which to draw it: that of the picture that hides everything behind it, or 0 if there is
/// none.</param>
internal readonly record struct DirtyRectangle(PixelArea Pixels, ulong FirstKey);
