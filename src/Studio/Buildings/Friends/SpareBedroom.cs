/*
 * Builds an open guest bedroom with a glass roof, curtains, a brass bed, a lamp and slippers.
 * Bedroom lays the floor and then passes one mesh to Roof, Curtains, Bed, Lamp and Pairs, which
 * each add to it and return nothing. They agree on places through the constants: Low and High are
 * the lines of the posts, while Floor, Eaves and Ridge are heights above the ground. The order of
 * these calls doesn't matter, as none reads what another has added.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SpareBedroom : ICatalogue
{
    private static readonly Material Brass = Paint.Metal(0xF4BC3C), Frame = Paint.White;
    private const float Low = 0.16f, High = 1.84f, Eaves = 1.56f, Ridge = 1.92f, Floor = 0.07f;

    public IEnumerable<IStudioWork> Works => GridObject.Building("spareBedroom", 2, Bedroom);

    /// <summary>A guest bedroom on 2×2 tiles. Beside the bed are five pairs of slippers, in the styles of the five islands.</summary>
    private static Mesh Bedroom()
    {
        var mesh = new Mesh();
        mesh.Box(new(0.08f, 0.08f, 0), new(1.84f, 0, 0), new(0, 1.84f, 0), new(0, 0, Floor), Paint.White);
        mesh.Box(new(0.11f, 0.11f, Floor), new(1.78f, 0, 0), new(0, 1.78f, 0), new(0, 0, 0.008f), Paint.Planks(0xE0A868));
        // The threshold 0.0139 is just under the rug's thickness of 0.014, which separates the
        // cream rim from the coloured top. Change it along with the profile.
        mesh.Lathe(new(1.12f, 1.16f, Floor), [new(0.72f, 0), new(0.72f, 0.014f), new(0, 0.014f)], Paint.Plaster(0xFF9E84) with
        {
            Pattern = (uv, c) => uv.Y > 0.0139f ? c : Colour.Linear(0xFFF4E0),
        }, 56, sharp: true);

        Roof(mesh);
        Curtains(mesh);
        Bed(mesh, new(0.32f, 0.36f, Floor));
        Lamp(mesh, new(1.66f, 0.40f, Floor));
        Pairs(mesh);
        return mesh;
    }

    /// <summary>Adds the glass roof. Only the far side has panes, and the near one only bars, so that the bed is visible.</summary>
    private static void Roof(Mesh mesh)
    {
        const float middle = (Low + High) / 2;
        const int bays = 4;
        foreach (var v in new[] { Low, High })
        {
            // Heights in a profile count from its foot, which stands at Floor. Hence Eaves -
            // Floor, so that the post ends where the beams run.
            foreach (var u in new[] { Low, High })
                mesh.Lathe(new(u, v, Floor), [new(0.050f, 0), new(0.050f, 0.06f), new(0.030f, 0.08f), new(0.030f, Eaves - Floor - 0.06f),
                    new(0.048f, Eaves - Floor - 0.03f), new(0.048f, Eaves - Floor)], Frame, 16);
            mesh.Beam(new(Low - 0.06f, v, Eaves), new(High + 0.06f, v, Eaves), 0.042f, Frame);
            // Four bays need five rafters, so the loop includes i = bays. i % bays is 0 only at
            // the two ends, which get the thicker bars. The cast keeps i / bays from being an
            // integer division.
            for (var i = 0; i <= bays; i++)
            {
                var u = float.Lerp(Low, High, i / (float)bays);
                mesh.Beam(new(u, v, Eaves), new(u, middle, Ridge), i % bays == 0 ? 0.042f : 0.022f, Frame);
            }
        }
        foreach (var u in new[] { Low, High }) mesh.Beam(new(u, Low, Eaves), new(u, High, Eaves), 0.036f, Frame);
        for (var i = 0; i < bays; i++)
            mesh.Quad(new(float.Lerp(Low, High, i / (float)bays), Low, Eaves), new((High - Low) / bays, 0, 0),
                new(0, middle - Low, Ridge - Eaves), Paint.Glass, Vector2.One);
        mesh.Beam(new(Low - 0.06f, middle, Ridge), new(High + 0.06f, middle, Ridge), 0.048f, Frame);
    }

    /// <summary>Adds curtains, closed behind the pillows and tied to the other posts.</summary>
    private static void Curtains(Mesh mesh)
    {
        var velvet = Paint.Plaster(0x3F86E0) with { Glow = 0.10f };
        foreach (var (post, along, wide, isTied) in new[]
        {
            (new Vector3(Low, Low, 0), Vector3.UnitX, 1.00f, false), (new(Low, Low, 0), Vector3.UnitY, 0.62f, false),
            (new(High, Low, 0), -Vector3.UnitX, 0.26f, true), (new(Low, High, 0), -Vector3.UnitY, 0.26f, true),
        })
        {
            // Gives the horizontal direction at right angles to the curtain. Abs makes it positive
            // for the curtains that run backwards too, so folds and bands are placed alike.
            var across = Vector3.Abs(new(along.Y, along.X, 0));
            mesh.Sheet((x, y) =>
            {
                // A bell curve narrows a tied curtain to 38% of its width at y = 0.62, about 0.64
                // above the ground as y runs downwards. There 0.26 becomes 0.10, which fits inside
                // the brass band of 0.13.
                var tie = isTied ? 1 - 0.62f * MathF.Exp(-MathF.Pow((y - 0.62f) / 0.20f, 2)) : 1;
                // The folds depend on x * wide, not on x alone, so they are about 0.11 apart on
                // each curtain. The number of columns grows with wide as well, which gives each
                // fold some ten columns.
                return post + along * (0.02f + x * wide * tie) + across * (0.026f * MathF.Sin(x * wide * 56))
                    + new Vector3(0, 0, float.Lerp(Eaves - 0.02f, Floor + 0.02f, y));
            }, velvet, (int)(wide * 90), 20);
            if (isTied) mesh.Box(post - across * 0.05f + new Vector3(0, 0, 0.58f), along * 0.13f, across * 0.10f, new(0, 0, 0.045f), Brass);
        }
    }

    /// <summary>Adds the bed, whose head is at v. The corner is that of the mattress.</summary>
    private static void Bed(Mesh mesh, Vector3 corner)
    {
        const float wide = 1.10f, length = 1.24f;
        Rail(mesh, corner, wide, 0.62f);
        Rail(mesh, corner + new Vector3(0, length, 0), wide, 0.34f);
        foreach (var u in new[] { 0, wide })
            mesh.Beam(corner + new Vector3(u, 0, 0.14f), corner + new Vector3(u, length, 0.14f), 0.045f, Brass);
        mesh.Box(corner + new Vector3(0.02f, 0.02f, 0.13f), new(wide - 0.04f, 0, 0), new(0, length - 0.04f, 0), new(0, 0, 0.13f),
            Paint.White);

        uint[] patches = [0x8CCB3A, 0xFFC23C, 0xFF8A6A, 0xF6F0FF, 0x9A7CE0, 0xFF7FB0, 0x4FB8D8];
        var quilt = Paint.Plaster(0xFFFFFF) with
        {
            Pattern = (uv, _) =>
            {
                var (x, y) = (uv.X / 0.155f, uv.Y / 0.155f);
                var (column, row) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
                var seam = MathF.Min(MathF.Min(x - column, column + 1 - x), MathF.Min(y - row, row + 1 - y)) < 0.07f;
                // Steps of 3 and 5 modulo 7 give neighbouring patches different colours,
                // diagonally too: column 1, row 2 gives 83 % 7 = 6. Adding 70 leaves the colour
                // unchanged but keeps the index from going negative, as % keeps the sign in C#.
                return Colour.Linear(patches[(column * 3 + row * 5 + 70) % 7]) * (seam ? 0.78f : 1);
            },
        };
        mesh.Sheet((x, y) =>
        {
            var s = x * 2 - 1;
            // Max guards the fractional powers here and below, which would return NaN if rounding
            // took the base under 0. The result is nearly flat across the bed and drops to 0 at
            // the sides.
            var round = MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(s), 7)), 0.4f);
            var edge = MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(y * 2 - 1), 12)), 0.5f);
            // In the middle the quilt lies between 0.282 and 0.318, above the mattress top at
            // 0.26. Its ends sink to about 0.21, so the borders vanish into the mattress. Keep
            // these heights in step with the box above.
            return corner + new Vector3(wide / 2 + s * (wide / 2 + 0.035f), 0.46f + y * (length - 0.49f),
                0.10f + (0.20f + 0.018f * MathF.Sin(x * 22) * MathF.Sin(y * 14)) * round * (0.55f + 0.45f * edge));
        }, quilt, 48, 32, new(wide + 0.3f, length - 0.49f));

        uint[] covers = [0xFFFFFF, 0xFFD86A, 0xFF9E84, 0xB4E8D0, 0xFFFFFF, 0x9AD0F8, 0xF8A8CC];
        var pillow = 0;
        for (var row = 0; row < 5; row++)
            for (var i = 0; i < 5 - row; i++, pillow++)
                for (var layer = 0; layer < (row < 2 ? 2 : 1); layer++)
                {
                    // Subtracting (4 - row) / 2f centres the row: row 0 runs from -2 to 2, row 1
                    // from -1.5 to 1.5. The hash depends only on its arguments' numbers, so the
                    // disorder follows the pillow's place in the pile.
                    var place = corner + new Vector3(wide / 2 + (i - (4 - row) / 2f) * 0.215f + 0.03f * (Noise.Hash(pillow, 2) - 0.5f),
                        0.17f + layer * 0.17f - row * 0.010f, 0.25f + row * 0.115f - layer * 0.02f);
                    mesh.Put(Bedding.Pillow(Paint.Plaster(covers[(pillow * 3 + layer * 2) % 7]), 0.165f, 0.115f, 0.062f), place,
                        heading: 30 * (Noise.Hash(pillow, layer) - 0.5f), lean: -14 + 26 * (Noise.Hash(pillow, layer, 1) - 0.5f));
                }
    }

    /// <summary>Adds the head or the foot of a brass bed, with an arch between its posts.</summary>
    private static void Rail(Mesh mesh, Vector3 foot, float wide, float height)
    {
        // The arch runs from 82% of the height at the posts to 112% in the middle. The tube and
        // the upright bars both use it, so the bars end at the tube.
        float Arch(float t) => height * (0.82f + 0.30f * MathF.Sin(t * MathF.PI));
        foreach (var u in new[] { 0, wide })
        {
            mesh.Lathe(foot + new Vector3(u, 0, 0), [new(0.040f, 0), new(0.030f, 0.04f), new(0.030f, height * 0.95f)], Brass, 14);
            mesh.Ellipsoid(foot + new Vector3(u, 0, height + 0.02f), new(0.056f), Brass, 12);
        }
        mesh.Tube(t => foot + new Vector3(t * wide, 0, Arch(t)), 0.026f, Brass, 24, 10);
        mesh.Beam(foot + new Vector3(0, 0, height * 0.42f), foot + new Vector3(wide, 0, height * 0.42f), 0.032f, Brass);
        for (var i = 1; i < 8; i++)
            mesh.Beam(foot + new Vector3(wide * i / 8, 0, height * 0.42f), foot + new Vector3(wide * i / 8, 0, Arch(i / 8f)), 0.024f,
                Brass);
    }

    private static void Lamp(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.10f, 0), new(0.03f, 0.03f), new(0.03f, 0.24f), new(0.14f, 0.25f), new(0.14f, 0.28f), new(0, 0.28f)],
            Paint.White, 24, sharp: true);
        // 0.28 is the top of the bedside table just built, so the lamp stands on it. The glow at
        // 0.26 lies within the shade, which reaches from 0.19 to 0.36.
        var stand = foot + new Vector3(0, 0, 0.28f);
        mesh.Lathe(stand, [new(0.06f, 0), new(0.05f, 0.02f), new(0.03f, 0.05f), new(0.045f, 0.10f), new(0.015f, 0.16f),
            new(0.015f, 0.24f)], Brass, 16);
        mesh.Lathe(stand + new Vector3(0, 0, 0.19f), [new(0.135f, 0), new(0.075f, 0.17f), new(0, 0.17f)], Paint.Lamp(0xFFD25A), 24);
        mesh.Glow(stand + new Vector3(0, 0, 0.26f), 0xFFDFA0);
    }

    private static void Pairs(Mesh mesh)
    {
        (Func<Mesh> Make, float U, float V, float Heading)[] pairs =
            [(Slippers.Lawn, 1.66f, 0.80f, 0), (Slippers.Beach, 1.66f, 1.12f, 0), (Slippers.Desert, 1.64f, 1.44f, 0),
                (Slippers.Lava, 1.16f, 1.74f, 90), (Slippers.Snow, 0.78f, 1.74f, 90)];
        foreach (var (make, u, v, heading) in pairs)
            foreach (var side in new[] { -1, 1 })
            {
                // The two slippers are set side by side in a mesh of their own first, so that the
                // heading turns the pair as a whole, including the gap between them.
                var pair = new Mesh();
                pair.Put(make(), new(0, side * 0.075f, 0), heading: side * 5, scale: 1.5f);
                mesh.Put(pair, new(u, v, Floor + 0.008f), heading);
            }
    }
}
