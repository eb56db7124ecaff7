using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Paints a radial gradient into a rectangle.</summary>
public static class Glow
{
    private const int Columns = 24, Rows = 14;

    /// <summary>Adds the gradient to a mesh.</summary>
    /// <param name="area">The rectangle to fill.</param>
    /// <param name="middle">The centre of the gradient.</param>
    /// <param name="radius">The radius at which the last colour is reached.</param>
    /// <param name="colours">The colours at equal distances, beginning in the centre.</param>
    public static void Paint(UIMesh mesh, Rect area, Vector2 middle, float radius, ReadOnlySpan<Colour> colours)
    {
        var step = area.Size / new Vector2(Columns, Rows);
        Span<uint> below = stackalloc uint[Columns + 1];
        Span<uint> above = stackalloc uint[Columns + 1];
        FindRow(below, area.Min, colours);
        for (var row = 0; row < Rows; row++)
        {
            var from = area.Min + new Vector2(0, step.Y * row);
            FindRow(above, from + new Vector2(0, step.Y), colours);
            for (var column = 0; column < Columns; column++, from.X += step.X)
            {
                mesh.Add(Texture.White,
                [
                    new Vertex(from, Vector2.Zero, below[column]),
                    new Vertex(from + new Vector2(0, step.Y), Vector2.Zero, above[column]),
                    new Vertex(from + step, Vector2.Zero, above[column + 1]),
                    new Vertex(from + new Vector2(step.X, 0), Vector2.Zero, below[column + 1]),
                ]);
            }
            above.CopyTo(below);
        }

        void FindRow(Span<uint> row, Vector2 start, ReadOnlySpan<Colour> colours)
        {
            for (var column = 0; column <= Columns; column++)
                row[column] = At(colours, (start + new Vector2(step.X * column, 0) - middle).Length() / radius).ToRgba();
        }
    }

    private static Colour At(ReadOnlySpan<Colour> colours, float way)
    {
        var place = Math.Min(way, 1) * (colours.Length - 1);
        var index = Math.Min((int)place, colours.Length - 2);
        return Colour.Lerp(colours[index], colours[index + 1], place - index);
    }
}
