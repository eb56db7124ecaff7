/*
 * Makes materials whose colour can vary over a surface. A pattern is a function that gets a
 * position p and a colour c and returns the colour for that point. Where a pattern mixes in a
 * second colour, that colour is converted once, outside the function, and captured by it. Gold and
 * Steel are single shared instances, while each call of a method makes a new material.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Materials for clothes, plain and with patterns.</summary>
public static class Fabric
{
    public static FigureMaterial Cloth(uint hex) => new(hex)
    {
        Pattern = (p, c) =>
        c * (0.97f + 0.06f * Noise.Smooth(new Vector2(p.X + p.Z, p.Y) * 60))
    };

    public static FigureMaterial Silk(uint hex) => new(hex) { Gloss = 0.3f, Tinted = 0.5f };

    public static FigureMaterial Gold { get; } = new(0xFFC21E) { Gloss = 0.8f, Tinted = 0.4f };

    public static FigureMaterial Steel { get; } = new(0xC4D0DC) { Gloss = 0.9f };

    public static FigureMaterial Rings(uint first, uint second, float width = 0.16f)
    {
        var other = Colour.Linear(second);
        // MathF.Floor keeps the rings even below zero: with width 0.16, Y = 0.20 gives the
        // fraction 0.25 and c, and Y = -0.04 gives 0.75 and the other colour.
        return new(first) { Pattern = (p, c) => p.Y / width - MathF.Floor(p.Y / width) < 0.5f ? c : other };
    }

    public static FigureMaterial Check(uint first, uint second, float size = 0.22f)
    {
        var other = Colour.Linear(second);
        return new(first)
        {
            Pattern = (p, c) =>
            {
                float x = p.X / size, y = p.Y / size;
                // One stripe counts half and a crossing counts fully, so the lines take the values
                // 0, 0.5 or 1, as in woven checks.
                var lines = (x - MathF.Floor(x) < 0.32f ? 0.5f : 0) + (y - MathF.Floor(y) < 0.32f ? 0.5f : 0);
                return Vector3.Lerp(c, other, lines);
            },
        };
    }

    public static FigureMaterial Dots(uint first, uint second, float size = 0.20f)
    {
        var other = Colour.Linear(second);
        return new(first)
        {
            Pattern = (p, c) =>
            {
                var row = MathF.Floor(p.Y / size);
                // Each row moves by half a cell, which staggers the dots. With size 0.20, the
                // point (0, 0.30) is in row 1 and becomes (0.5, 1.5), the centre of a dot.
                var place = new Vector2(p.X / size + row * 0.5f, p.Y / size);
                place -= new Vector2(MathF.Floor(place.X) + 0.5f, row + 0.5f);
                return place.Length() < 0.22f ? other : c;
            },
        };
    }

    /// <summary>Wool of a winter pullover, with bands of zigzags and stars across the chest.</summary>
    public static FigureMaterial Nordic(uint wool, uint pattern, float from = -2.05f)
    {
        var other = Colour.Linear(pattern);
        return new(wool)
        {
            Pattern = (p, c) =>
            {
                const float stitch = 0.045f;
                // Columns count outwards from the middle, which mirrors the pattern, and rows
                // count downwards from the height given by from.
                int x = (int)MathF.Floor(MathF.Abs(p.X) / stitch), y = (int)MathF.Floor((from - p.Y) / stitch);
                // The offset by the distance from the middle of the column bends each stitch into
                // a V; the brightness stays between 0.90 and 1.04.
                var knit = 0.90f + 0.14f * MathF.Abs(MathF.Sin((p.Y / stitch + MathF.Abs(MathF.Abs(p.X) / stitch - x - 0.5f) * 0.8f)
                    * MathF.PI));
                var row = ((y % 16) + 16) % 16;
                // Only the 13 rows from 0 to 12 carry the pattern, and there row equals y. It
                // repeats every 6 columns: rows 2 to 4 form small crosses and rows 6 to 10 stars,
                // both centred on column 3.
                var drawn = y is >= 0 and < 13 && row switch
                {
                    0 or 12 => true,
                    2 or 3 or 4 => (x + row) % 6 == 0 || (x - row + 12) % 6 == 0,
                    6 or 10 => x % 6 == 3 || x % 6 == 0,
                    7 or 9 => x % 6 is 2 or 3 or 4,
                    8 => x % 6 != 0,
                    _ => false,
                };
                return (drawn ? other : c) * knit;
            },
        };
    }
}
