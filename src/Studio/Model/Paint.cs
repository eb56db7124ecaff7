/*
 * Makes building materials, either as shared fields or through methods that take a hex colour. A
 * material's Pattern receives a uv position and the base colour and returns the colour there,
 * mostly by multiplying the base with a tone. The masonry, board and glass patterns first find the
 * row, column or pane that contains the position, then darken or lighten its edge and vary the
 * rest with noise. Picture reads its bitmap during the lookup, so the bitmap must stay undisposed
 * while the material is in use.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Materials for buildings. Patterns are measured in tiles, so they have the same scale on every building.</summary>
public static class Paint
{
    public static readonly Material White = Plaster(0xFFF8EC);
    public static readonly Material Concrete = Plaster(0xCFCBC6);
    public static readonly Material Dark = Plaster(0x4A4E5C);
    public static readonly Material Steel = Metal(0xC4D0DC);
    public static readonly Material Gold = Metal(0xFFC21E);
    public static readonly Material Trunk = Planks(0x9A6238);
    public static readonly Material Wood = Planks(0xC98B4E);
    public static readonly Material Paving = Tiles(0xE9D9BE, 0.125f);
    public static readonly Material Lawn = Grass(0x8CCB3A);
    public static readonly Material Hedge = Grass(0x4FA338);
    public static readonly Material Soil = Grass(0x8A5A38);
    public static readonly Material Water = new(Colour.Linear(0x3CC4EE)) { Pattern = Ripples, Gloss = 0.5f, Glow = 0.45f };
    public static readonly Material Glass = new(Colour.Linear(0x58B4E4)) { Pattern = Reflection, Gloss = 0.4f, Glow = 0.50f };
    public static readonly Material Railing = new(Colour.Linear(0xA9DCEE)) { Gloss = 0.3f, Glow = 0.25f };
    public static readonly Material Curtain = new(Colour.Linear(0x4AA6DC)) { Pattern = CurtainWall, Gloss = 0.5f, Glow = 0.42f };

    public static Material Plaster(uint hex) => new(Colour.Linear(hex)) { Pattern = Mottled };

    public static Material Metal(uint hex) => new(Colour.Linear(hex)) { Gloss = 0.9f };

    public static Material Lacquer(uint hex) => new(Colour.Linear(hex)) { Gloss = 0.5f };

    public static Material Lamp(uint hex) => new(Colour.Linear(hex)) { Glow = 0.85f };

    /// <summary>
    /// A joint factor above 1 makes the mortar lighter than the bricks; Stone uses 0.66 for darker
    /// joints.
    /// </summary>
    public static Material Brick(uint hex) => new(Colour.Linear(hex))
    {
        Pattern = (uv, colour) => Courses(uv, colour, 0.13f, 0.058f, 0.010f, joint: 1.30f, variety: 0.30f),
    };

    public static Material Stone(uint hex) => new(Colour.Linear(hex))
    {
        Pattern = (uv, colour) => Courses(uv, colour, 0.22f, 0.115f, 0.012f, joint: 0.66f, variety: 0.22f),
    };

    public static Material Tiles(uint hex, float size) => new(Colour.Linear(hex))
    {
        Pattern = (uv, colour) =>
        {
            var (cell, place) = Cell(uv / size);
            // The distance to the nearest edge is a share of the tile, so joints grow with size.
            // Two neighbours together give 12 percent: 0.015 for paving of 0.125.
            var joint = Math.Min(Math.Min(place.X, 1 - place.X), Math.Min(place.Y, 1 - place.Y)) < 0.06f;
            return colour * (joint ? 0.80f : 0.94f + 0.12f * Noise.Hash((int)cell.X, (int)cell.Y));
        },
    };

    /// <summary>Upright boards.</summary>
    public static Material Planks(uint hex) => new(Colour.Linear(hex))
    {
        Pattern = (uv, colour) => Boards(uv.X, uv.Y, colour),
    };

    /// <summary>Horizontal overlapping boards, as on wooden houses.</summary>
    public static Material Siding(uint hex) => new(Colour.Linear(hex))
    {
        Pattern = (uv, colour) =>
        {
            var row = uv.Y / 0.062f;
            var place = row - MathF.Floor(row);
            // The lowest 16 percent of a board is the shadow line. Above it the tone climbs from
            // about 0.96 to 1.04, which makes the board look tilted.
            return colour * (place < 0.16f ? 0.74f : 0.95f + place * 0.09f);
        },
    };

    /// <summary>Roof tiles. <see cref="Roofs"/> builds their rows as real steps.</summary>
    public static Material RoofTiles(uint hex) => new(Colour.Linear(hex))
    {
        BareRows = 1.5f,
        Pattern = (uv, colour) =>
        {
            // Here uv.Y counts rows, not lengths. The small addition keeps a value that rounding
            // left just below a whole number in the upper row.
            var row = (int)MathF.Floor(uv.Y + 0.001f);
            var column = uv.X / 0.085f + (row & 1) * 0.5f;
            var place = column - MathF.Floor(column);
            // This is 0 at both edges of a tile and 1 in its middle. The square root below turns
            // it into a curved shade: a quarter of the way across, 0.5 becomes 0.71 and the tone
            // 0.94 before noise.
            var round = 1 - MathF.Abs(place - 0.5f) * 2;
            var tone = 0.80f + 0.20f * MathF.Sqrt(round) + 0.20f * (Noise.Hash((int)MathF.Floor(column), row) - 0.5f);
            return colour * tone;
        },
    };

    /// <summary>
    /// The test against 0 also works for negative uv.X: stripe -1 leaves the remainder -1 and takes
    /// the second colour, stripe -2 the first.
    /// </summary>
    public static Material Stripes(uint first, uint second) => new(Colour.Linear(first))
    {
        Pattern = (uv, colour) => MathF.Floor(uv.X / 0.085f) % 2 == 0 ? colour : Colour.Linear(second),
    };

    /// <summary>A picture drawn with Skia, stretched over a quad whose uv runs 0..1.</summary>
    public static Material Picture(SKBitmap bitmap) => new(Vector3.One)
    {
        Glow = 0.35f,
        Readable = true,
        Pattern = (uv, _) => Colour.Linear(bitmap.GetPixel(
            Math.Clamp((int)(uv.X * bitmap.Width), 0, bitmap.Width - 1),
            Math.Clamp((int)((1 - uv.Y) * bitmap.Height), 0, bitmap.Height - 1))),
    };

    /// <summary>
    /// Two noises are added, a coarse one for broad patches and a fine one, stretched along uv.Y,
    /// for blades.
    /// </summary>
    private static Material Grass(uint hex) => new(Colour.Linear(hex))
    {
        Pattern = (uv, colour) => colour * (0.86f + 0.20f * Noise.Smooth(uv * 6) + 0.12f * Noise.Smooth(uv * new Vector2(60, 25))),
    };

    private static Vector3 Mottled(Vector2 uv, Vector3 colour) => colour * (0.95f + 0.07f * Noise.Cloud(uv * 3));

    private static Vector3 Boards(float across, float along, Vector3 colour)
    {
        var board = across / 0.075f;
        var place = board - MathF.Floor(board);
        // The noise changes 15 times faster across the board than along it, which stretches it
        // into long grain.
        var grain = Noise.Smooth(new Vector2(across * 60, along * 4));
        return colour * (place < 0.13f ? 0.66f : 0.86f + 0.10f * grain + 0.16f * Noise.Hash((int)MathF.Floor(board), 3));
    }

    /// <summary>
    /// Length, height and gap are in uv units. Joint is a factor on the colour, and variety is the
    /// spread of tone between blocks.
    /// </summary>
    private static Vector3 Courses(Vector2 uv, Vector3 colour, float length, float height, float gap, float joint, float variety)
    {
        var row = (int)MathF.Floor(uv.Y / height);
        // Odd rows move by half a block so that upright joints don't line up. A brick at uv.Y =
        // 0.07 is in row 1 and shifts by 0.065.
        var x = uv.X + (row & 1) * length / 2;
        var column = (int)MathF.Floor(x / length);
        // The gap is taken from the lower and left edge of a block; its neighbours supply the
        // other two, so a joint isn't doubled.
        var inJoint = uv.Y - row * height < gap || x - column * length < gap;
        return colour * (inJoint ? joint : 1 + variety * (Noise.Hash(column, row) - 0.5f));
    }

    /// <summary>
    /// Colour of window glass, uv from 0 to 1 for each pane: pale at the top, dark at the bottom, with slanted reflections.
    /// </summary>
    private static Vector3 Reflection(Vector2 uv, Vector3 colour)
    {
        // uv.Y must not be negative, since a fractional power of a negative number is NaN.
        var deep = Vector3.Lerp(colour * 0.42f, colour * 1.15f, MathF.Pow(uv.Y, 0.8f));
        // Adding part of uv.Y slants the gleams: the wide one covers uv.X 0.62 to 0.86 at the
        // bottom and 0.07 to 0.31 at the top.
        var slant = uv.X + uv.Y * 0.55f;
        var gleam = slant is > 0.62f and < 0.86f or > 0.95f and < 1.03f ? 0.55f : 0;
        return Vector3.Lerp(deep, Vector3.One, gleam);
    }

    /// <summary>
    /// Colour of the glass front of an office tower: panes, thin bars and floor bands, with long diagonal reflections of the sky.
    /// </summary>
    private static Vector3 CurtainWall(Vector2 uv, Vector3 colour)
    {
        const float pane = 0.14f, storey = 0.26f;
        var (cell, place) = Cell(uv / new Vector2(pane, storey));
        // The floor band is tested before the upright bar, so it runs unbroken across the front.
        if (place.Y > 0.86f) return new Vector3(0.80f, 0.88f, 0.94f);
        if (place.X < 0.09f) return new Vector3(0.55f, 0.72f, 0.84f);
        // The slant uses uv, not the place in the pane, so a reflection crosses panes and floors.
        // It repeats every 1.33 units along uv.X.
        var slant = (uv.X + uv.Y * 0.6f) * 0.75f;
        var gleam = slant - MathF.Floor(slant) is > 0.55f and < 0.85f ? 0.34f : 0;
        var tone = 0.62f + 0.22f * Noise.Hash((int)cell.X, (int)cell.Y, 5) + 0.34f * place.Y;
        return Vector3.Lerp(colour * tone, new Vector3(0.85f, 0.97f, 1), gleam);
    }

    private static Vector3 Ripples(Vector2 uv, Vector3 colour)
    {
        var (nearest, next) = Noise.Spots(uv * 9);
        return Vector3.Lerp(colour * (0.86f + 0.2f * nearest), Vector3.One, 0.6f * (1 - Noise.Step(0.04f, 0.16f, next - nearest)));
    }

    private static (Vector2 Cell, Vector2 Place) Cell(Vector2 p)
    {
        // Floor, unlike a cast, keeps the place within a cell from 0 to 1 for negative positions
        // too: -0.2 gives cell -1 and place 0.8.
        var cell = new Vector2(MathF.Floor(p.X), MathF.Floor(p.Y));
        return (cell, p - cell);
    }
}
