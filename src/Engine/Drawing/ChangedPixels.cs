using System.Numerics;

namespace Harborside.Engine;

/// <summary>Where the window shows something else than in the last frame, in squares of some pixels.</summary>
internal sealed class ChangedPixels
{
    private const int Size = 16;

    private readonly List<PixelArea> _areas = [];
    private PixelArea _window;
    private bool[] _squares = [];
    private int _columns;
    private int _rows;

    /// <summary>Rectangles that cover every changed square once; filled by <see cref="Finish"/>.</summary>
    public IReadOnlyList<PixelArea> Areas => _areas;

    public void Begin(PixelArea window)
    {
        _areas.Clear();
        if (_window == window)
            return;
        _window = window;
        (_columns, _rows) = ((window.Width + Size - 1) / Size, (window.Height + Size - 1) / Size);
        _squares = new bool[_columns * _rows];
    }

    public void AddAll() => _squares.AsSpan().Fill(true);

    public void Add(ChangedPixels others)
    {
        for (var square = 0; square < _squares.Length; square++)
            _squares[square] |= others._squares[square];
    }

    /// <summary>Adds all squares that a convex polygon touches.</summary>
    public void Add(ReadOnlySpan<Vector2> corners)
    {
        var (lowest, highest) = (float.MaxValue, float.MinValue);
        foreach (var corner in corners)
            (lowest, highest) = (MathF.Min(lowest, corner.Y), MathF.Max(highest, corner.Y));
        for (var row = ToSquare(lowest, _rows); row <= ToSquare(highest, _rows); row++)
        {
            // One pixel more on all sides, whatever way the card rounds.
            var (bottom, top) = ((row * Size) - 1f, ((row + 1) * Size) + 1f);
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
            if (right < -1 || left > _window.Right + 1 || top < 0 || bottom > _window.Bottom)
                continue;
            var (first, count) = (ToSquare(left - 1, _columns), 0);
            count = ToSquare(right + 1, _columns) - first + 1;
            _squares.AsSpan((row * _columns) + first, count).Fill(true);
        }
    }

    public void Finish()
    {
        for (var row = 0; row < _rows; row++)
        {
            for (var column = 0; column < _columns; column++)
            {
                if (!_squares[(row * _columns) + column])
                    continue;
                var end = column + 1;
                while (end < _columns && _squares[(row * _columns) + end])
                    end++;
                var bottom = row;
                while (bottom < _rows && !_squares.AsSpan((bottom * _columns) + column, end - column).Contains(false))
                    _squares.AsSpan((bottom++ * _columns) + column, end - column).Clear();
                _areas.Add(new PixelArea(
                    column * Size, row * Size, Math.Min(end * Size, _window.Right), Math.Min(bottom * Size, _window.Bottom)));
            }
        }
    }

    private static int ToSquare(float pixel, int count) => (int)Math.Clamp(pixel / Size, 0, count - 1);

    private static float FindX(Vector2 from, Vector2 to, float y) =>
        MathF.Abs(to.Y - from.Y) < 0.01f ? from.X : from.X + ((to.X - from.X) * (y - from.Y) / (to.Y - from.Y));
}
