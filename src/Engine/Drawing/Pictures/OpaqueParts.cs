using System.Numerics;

namespace Harborside.Engine;

/// <summary>The parts of a picture that hide everything behind them, in cells of some pixels.</summary>
internal sealed class OpaqueParts
{
    private const int CellSize = 4;

    // In pixels. The GPU blends neighbouring pixels when it draws a picture.
    private const int Margin = 2;

    // Smaller squares hide hardly anything.
    private const int MinCells = 5;

    private const uint Alpha = 0xFF000000;

    // For each cell, the side length in cells of the largest opaque square of which it is the upper left corner.
    private readonly byte[] _squares;
    private readonly int _columns;
    private readonly Vector2 _size;

    private OpaqueParts(byte[] squares, int columns, Vector2 size)
    {
        _squares = squares;
        _columns = columns;
        _size = size;
    }

    /// <param name="pixels">The pixels of the picture, or of a larger one that contains it.</param>
    /// <param name="rowLength">The length of a row of pixels.</param>
    /// <param name="area">The part of the pixels that belongs to the picture.</param>
    /// <returns>Null if no opaque part is large enough to hide anything.</returns>
    public static OpaqueParts? Find(ReadOnlySpan<uint> pixels, int rowLength, PixelArea area)
    {
        var (columns, rows) = (area.Width / CellSize, area.Height / CellSize);
        var squares = new byte[columns * rows];
        var largest = 0;
        var common = new uint[area.Width];
        for (var row = rows - 1; row >= 0; row--)
        {
            common.AsSpan().Fill(uint.MaxValue);
            for (var y = row * CellSize; y < (row + 1) * CellSize; y++)
            {
                var line = pixels.Slice(((area.Top + y) * rowLength) + area.Left, area.Width);
                for (var x = 0; x < line.Length; x++)
                    common[x] &= line[x];
            }
            for (var column = columns - 1; column >= 0; column--)
            {
                var (x, cell) = (column * CellSize, (row * columns) + column);
                if ((common[x] & common[x + 1] & common[x + 2] & common[x + 3]) < Alpha)
                    continue;
                var isAtEdge = row == rows - 1 || column == columns - 1;
                var rest = isAtEdge ? 0 : Math.Min(squares[cell + 1], Math.Min(squares[cell + columns], squares[cell + columns + 1]));
                squares[cell] = (byte)Math.Min(rest + 1, byte.MaxValue);
                largest = Math.Max(largest, squares[cell]);
            }
        }
        return largest < MinCells ? null : new OpaqueParts(squares, columns, new Vector2(area.Width, area.Height));
    }

    /// <summary>Whether everything between two corners is opaque. The corners are fractions of the picture's size.</summary>
    public bool IsOpaqueBetween(Vector2 lowerLeft, Vector2 upperRight)
    {
        var (left, right) = ((lowerLeft.X * _size.X) - Margin, (upperRight.X * _size.X) + Margin);
        var (top, bottom) = (((1 - upperRight.Y) * _size.Y) - Margin, ((1 - lowerLeft.Y) * _size.Y) + Margin);
        if (left < 0 || top < 0 || right >= _size.X || bottom >= _size.Y)
            return false;
        var (column, row) = ((int)left / CellSize, (int)top / CellSize);
        var cells = Math.Max(((int)right / CellSize) - column, ((int)bottom / CellSize) - row) + 1;
        var cell = (row * _columns) + column;
        return column < _columns && cell < _squares.Length && _squares[cell] >= cells;
    }
}
