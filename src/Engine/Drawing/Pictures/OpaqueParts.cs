using System.Numerics;

namespace Harborside.Engine;

/// <summary>Where a picture hides all that lies behind it, in cells of some pixels.</summary>
internal sealed class OpaqueParts
{
    private const int Cell = 4;

    // Pixels are blended with their neighbours where they are drawn.
    private const int Margin = 2;

    // What is smaller hides hardly anything.
    private const int LeastCells = 5;

    private const uint Alpha = 0xFF000000;

    // How many cells the largest opaque square measures whose upper left cell this is.
    private readonly byte[] _squares;
    private readonly int _columns;
    private readonly Vector2 _size;

    private OpaqueParts(byte[] squares, int columns, Vector2 size) => (_squares, _columns, _size) = (squares, columns, size);

    /// <param name="pixels">The picture, and maybe others beside it.</param>
    /// <param name="rowLength">How many of them are in a row.</param>
    /// <param name="area">The picture's part of them.</param>
    /// <returns>None when it is too small or too thin to hide anything.</returns>
    public static OpaqueParts? Find(ReadOnlySpan<uint> pixels, int rowLength, PixelArea area)
    {
        var (columns, rows) = (area.Width / Cell, area.Height / Cell);
        var squares = new byte[columns * rows];
        var largest = 0;
        var common = new uint[area.Width];
        for (var row = rows - 1; row >= 0; row--)
        {
            common.AsSpan().Fill(uint.MaxValue);
            for (var y = row * Cell; y < (row + 1) * Cell; y++)
            {
                var line = pixels.Slice(((area.Top + y) * rowLength) + area.Left, area.Width);
                for (var x = 0; x < line.Length; x++)
                    common[x] &= line[x];
            }
            for (var column = columns - 1; column >= 0; column--)
            {
                var (x, place) = (column * Cell, (row * columns) + column);
                if ((common[x] & common[x + 1] & common[x + 2] & common[x + 3]) < Alpha)
                    continue;
                var isAtEdge = row == rows - 1 || column == columns - 1;
                var rest = isAtEdge ? 0 : Math.Min(squares[place + 1], Math.Min(squares[place + columns], squares[place + columns + 1]));
                squares[place] = (byte)Math.Min(rest + 1, byte.MaxValue);
                largest = Math.Max(largest, squares[place]);
            }
        }
        return largest < LeastCells ? null : new OpaqueParts(squares, columns, new Vector2(area.Width, area.Height));
    }

    /// <summary>Whether nothing shines through between two corners, in shares of the picture.</summary>
    public bool Fill(Vector2 lowerLeft, Vector2 upperRight)
    {
        var (left, right) = ((lowerLeft.X * _size.X) - Margin, (upperRight.X * _size.X) + Margin);
        var (top, bottom) = (((1 - upperRight.Y) * _size.Y) - Margin, ((1 - lowerLeft.Y) * _size.Y) + Margin);
        if (left < 0 || top < 0 || right >= _size.X || bottom >= _size.Y)
            return false;
        var (column, row) = ((int)left / Cell, (int)top / Cell);
        var cells = Math.Max(((int)right / Cell) - column, ((int)bottom / Cell) - row) + 1;
        var place = (row * _columns) + column;
        return column < _columns && place < _squares.Length && _squares[place] >= cells;
    }
}
