/*
 * Builds landmarks much larger than a tile: limestone crags, sea stacks, a rock arch and a
 * shipwreck. The rock builders pile up shapes from Block, cover their tops with Grow, which hangs
 * vines from the edges through Vine, and set a palm on top. Parts begin a little below zero
 * height, and each builder calls AboveGround last, once its mesh is complete. Single limits most
 * keys to two pictures, while jungleKnoll keeps whatever GridObject.Scenery returns.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Special rocks and wrecks on islets, until the player buys the land. The island maps contain the position of each.</summary>
public sealed class Sights : ICatalogue
{
    /// <summary>
    /// Grow and Vine count on four colours, through the factor 4 and the remainder by 4. Change
    /// them too if the number of colours changes.
    /// </summary>
    private static readonly uint[] Leaves = [0x4E9E38, 0x3F8F38, 0x6DB03A, 0x5CA832];

    private static readonly Material Limestone = new(Colour.Linear(0xEADFC6))
    {
        Pattern = (uv, colour) =>
        {
            // Layers of sedimentary rock, and streaks left by rain.
            var layer = Noise.Smooth(new(uv.X * 0.8f, uv.Y * 7 + 0.8f * Noise.Smooth(uv * 2, 5)), 4);
            // The hard threshold gives the bands sharp edges. The noise changes almost nine times
            // as fast along uv.Y as along uv.X, which makes the bands flat and thin.
            colour *= layer > 0.62f ? 0.86f : 1;
            // Here uv.X changes five times as fast as uv.Y, so the streaks run vertically. They
            // fade in between 0.56 and 0.62 and replace at most 55% of the colour.
            var streak = Noise.Step(0.56f, 0.62f, Noise.Cloud(new(uv.X * 4.5f, uv.Y * 0.9f), 3));
            return Vector3.Lerp(colour, Colour.Linear(0x8A8690), 0.55f * streak);
        },
    };

    public IEnumerable<IStudioWork> Works =>
    [
        .. Single("jungleCrag", () => Crag(1, (1.25f, 1.12f), (2.25f, 0.84f), (3.0f, 0.52f))),
        .. GridObject.Scenery("jungleKnoll", () => Crag(4, (0.95f, 0.86f), (1.70f, 0.56f))),
        .. Single("seaStack", Stacks),
        .. Single("rockArch", Arch),
        .. Single("shipwreck", Wreck),
    ];

    // Returns only the picture and its shadow. There are too few of these objects for mirrored versions.
    private static IEnumerable<IStudioWork> Single(string key, Func<Mesh> build) => GridObject.Scenery(key, build).Take(2);

    /// <summary>Builds steep blocks of pale limestone on each other, with jungle on their ledges.</summary>
    private static Mesh Crag(int seed, params (float Top, float Radius)[] blocks)
    {
        // Blocks must be listed from bottom to top, with at least one. Top is a height above the
        // ground, not the height of the block itself.
        var mesh = new Mesh();
        var (middle, foot) = (new Vector3(0.5f, 0.5f, 0), 0f);
        foreach (var (i, (top, radius)) in blocks.Index())
        {
            // Each block starts 0.1 inside the one below, and the extra 0.1 of height keeps its
            // top in place. With tops of 1.25 and 2.25, the second block starts at 1.15, is 1.10
            // high and ends at 2.25.
            Block(mesh, middle with { Z = foot - 0.1f }, radius, top - foot + 0.1f, seed + 9 * i);
            // Bushes stay outside the next block, except for a slight overlap. The last block has
            // none above it, so 0 lets them cover its whole top.
            var next = i + 1 < blocks.Length ? blocks[i + 1].Radius : 0;
            Grow(mesh, middle with { Z = top }, next * 0.9f, radius, seed + 5 * i);
            // The shift comes after Grow, which needs the middle of the current block. Subtracting
            // 0.62 instead of 0.5 moves the blocks backwards on average, which leaves more of the
            // ledge in front.
            middle += new Vector3(Noise.Hash(i, seed, 1) - 0.62f, Noise.Hash(i, seed, 2) - 0.62f, 0) * 0.34f * radius;
            foot = top;
        }
        mesh.Merge(Scenery.Plant(m => m.Palm(0, 0, 0.86f, seed)), middle with { Z = foot });
        Foot(mesh, new(0.5f, 0.5f, 0), blocks[0].Radius, seed);
        return mesh.AboveGround();
    }

    /// <summary>Adds a block with vertical faces and a worn edge.</summary>
    private static void Block(Mesh mesh, Vector3 foot, float radius, float height, int seed)
    {
        const int faces = 8;
        mesh.Sheet((around, t) =>
        {
            var side = around * faces;
            var face = (int)MathF.Floor(side);
            // Straight lines between neighbouring corners make flat faces. At around = 1 the face
            // is 8, which Corner wraps to 0, so the sheet closes.
            var place = Vector3.Lerp(Corner(face), Corner(face + 1), side - face);
            // The sides narrow to 0.916 at t = 0.84, where a quarter ellipse takes over at the
            // same width and closes the top at t = 1. At t = 0.92 the width is about 0.79. Max
            // keeps a rounding error from giving the root of a negative number.
            var worn = t < 0.84f ? 1 - 0.10f * t : 0.916f * MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((t - 0.84f) / 0.16f, 2)));
            return foot + place * radius * worn + new Vector3(0, 0, height * t);
        }, Limestone, faces * 5, 20, new(radius * 6, height));

        // Returns a corner at 0.84 to 1.16 times the radius. Its angle moves by at most 0.3 of a
        // face, so the corners stay in order around the block.
        Vector3 Corner(int i)
        {
            i %= faces;
            var (sin, cos) = MathF.SinCos((i + 0.6f * (Noise.Hash(i, seed) - 0.5f)) * MathF.Tau / faces);
            return new Vector3(cos, sin, 0) * (0.84f + 0.32f * Noise.Hash(i, seed, 1));
        }
    }

    /// <summary>Adds bushes on a ledge, with vines that hang over its edge, and leaves the faces in front free.</summary>
    private static void Grow(Mesh mesh, Vector3 middle, float inner, float outer, int seed)
    {
        for (var i = 0; i < 44; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f + seed);
            var away = outer * 0.98f * MathF.Sqrt((i + 0.5f) / 44);
            // Skips places under the next block. On a ledge, where inner is above 0, about 78% of
            // the places in front are dropped and 20% elsewhere. A top without a block above it is
            // thinned evenly.
            if (away < inner - 0.05f || Noise.Hash(i, seed, 3) < (inner > 0 && sin + cos > 0.2f ? 0.78f : 0.20f)) continue;
            var size = 0.11f + 0.14f * MathF.Pow(Noise.Hash(i, seed, 4), 1.5f);
            // This holds for the places from 33 to 43. Their bushes sit lower to hang over the
            // edge, and the even ones get a vine, so a call adds at most five.
            var isOuter = away > outer * 0.85f;
            mesh.Crown(middle + new Vector3(cos * away, sin * away, isOuter ? -0.09f : 0.03f), new(size, size, size * 0.8f),
                Leaves[(int)(Noise.Hash(i, seed, 5) * 4)], seed + i);
            if (isOuter && i % 2 == 0)
                Vine(mesh, middle + new Vector3(cos, sin, 0) * (away + 0.05f), 0.25f + 0.45f * Noise.Hash(i, seed, 6), seed + i);
        }
    }

    /// <summary>
    /// Adds a vine as seven crowns that shrink from 0.075 to about 0.035. Dividing by 6 puts the
    /// last one at the full length. The seed picks one colour for the whole vine and must not be
    /// negative, as it is used for an index.
    /// </summary>
    private static void Vine(Mesh mesh, Vector3 top, float length, int seed)
    {
        for (var i = 0; i < 7; i++)
        {
            var size = 0.075f * (1 - 0.09f * i);
            var place = top + new Vector3(0.03f * MathF.Sin(i + seed), 0.03f * MathF.Cos(i + seed), -length * i / 6);
            mesh.Crown(place, new(size, size, size * 1.2f), Leaves[seed % 4], seed + i);
        }
    }

    /// <summary>
    /// Rings the bottom block with alternating rocks and bushes, at 1 to 1.18 times its radius, to
    /// cover the line where it meets the ground.
    /// </summary>
    private static void Foot(Mesh mesh, Vector3 middle, float radius, int seed)
    {
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10 + seed);
            var place = middle + new Vector3(cos, sin, 0) * radius * (1 + 0.18f * Noise.Hash(i, seed, 8));
            if (i % 2 == 1) mesh.Rock(place, 0.10f + 0.10f * Noise.Hash(i, seed, 9), seed + i, 0xD2C8B4);
            else mesh.Bush(place.X, place.Y, 0.13f + 0.10f * Noise.Hash(i, seed, 10), Leaves[i % Leaves.Length], seed + i);
        }
    }

    /// <summary>Builds rocks that stand in the sea in front of a cape.</summary>
    private static Mesh Stacks()
    {
        var mesh = new Mesh();
        foreach (var (u, v, radius, height, seed) in new[]
            { (0.1f, 0.2f, 0.62f, 2.1f, 3), (1.15f, 0.55f, 0.46f, 1.3f, 7), (0.25f, 1.35f, 0.30f, 0.6f, 2) })
        {
            var foot = new Vector3(u, v, -0.1f);
            Block(mesh, foot, radius, height * 0.62f, seed);
            // The upper block starts inside the lower one. For a height of 2.1, the lower ends at
            // about 1.20, and the upper runs from 0.95 to 2.0.
            Block(mesh, foot + new Vector3(0.03f, -0.03f, height * 0.5f), radius * 0.8f, height * 0.5f, seed + 4);
            Grow(mesh, foot with { Z = height * 0.9f }, 0, radius * 0.8f, seed);
            mesh.Foam(u, v, radius * 1.05f, 0.06f, seed);
        }
        // The palm belongs to the first rock, and its position is written out here, so it must be
        // changed along with that rock.
        mesh.Merge(Scenery.Plant(m => m.Palm(0, 0, 0.7f, 3)), new(0.1f, 0.2f, 1.85f));
        return mesh.AboveGround();
    }

    /// <summary>Builds a rock with an arch.</summary>
    private static Mesh Arch()
    {
        var mesh = new Mesh();
        var middle = new Vector3(0.5f, 0.5f, 0);
        foreach (var (side, radius, height, seed) in new[] { (-0.92f, 0.62f, 1.45f, 1), (0.94f, 0.46f, 1.35f, 5) })
        {
            var foot = middle + Iso.ScreenRight * side;
            Block(mesh, foot with { Z = -0.1f }, radius, height, seed);
            mesh.Foam(foot.X, foot.Y, radius * 1.05f, 0.06f, seed);
        }
        for (var i = 0; i < 5; i++)
        {
            // The five blocks overlap, as they are 0.42 apart with a radius of 0.46. The middle
            // one is highest, and the outer ones start at 0.92, inside the pillars, which end at
            // 1.35 and 1.25.
            var (along, up) = (0.42f * (i - 2), 0.10f * MathF.Abs(i - 2));
            Block(mesh, middle + Iso.ScreenRight * along + new Vector3(0, 0, 1.12f - up), 0.46f, 0.66f, 20 + i);
            Grow(mesh, middle + Iso.ScreenRight * along + new Vector3(0, 0, 1.78f - up), 0, 0.46f, 30 + i);
        }
        mesh.Merge(Scenery.Plant(m => m.Palm(0, 0, 0.8f, 2)), middle - Iso.ScreenRight * 0.7f + new Vector3(0, 0, 1.6f));
        return mesh.AboveGround();
    }

    /// <summary>Builds a wrecked ship.</summary>
    private static Mesh Wreck()
    {
        // The ship is built upright in its own mesh, so that Put can turn, tilt and sink it as a
        // whole. Sand and barrel go straight into mesh and stay level.
        var (ship, mesh) = (new Mesh(), new Mesh());
        var (wood, dark) = (Paint.Siding(0x9A6A42), Paint.Plaster(0x6E4A32));
        var hull = new Hull(2.7f, 0.98f, 0.62f) { Stern = 0.84f, Sheer = 0.34f, Draught = 0.24f };
        ship.Merge(hull.Build(wood, Paint.Planks(0xC49A68), Paint.Plaster(0xD8A04A), Paint.Plaster(0x2F8A9A), sunk: 0.12f), Vector3.Zero);
        // A hole in the planks, with visible ribs.
        ship.Sheet((t, up) => hull.Skin(0.50f + 0.20f * t, 1, 0.30f + 0.42f * up) + new Vector3(0, 0.012f, 0),
            Paint.Plaster(0x3A2C2A), 10, 4);
        for (var i = 0; i < 4; i++)
        {
            // The ribs lie at 0.52 to 0.685 along the hull, within the hole's 0.50 to 0.70, and
            // stand out by 0.02 against its 0.012, so they show in front of the dark sheet.
            var t = 0.52f + 0.055f * i;
            ship.Tube(up => hull.Skin(t, 1, 0.26f + 0.5f * up) + new Vector3(0, 0.02f, 0), 0.022f, dark, 6, 6);
        }
        ship.Tube(t => new(0.25f + 0.10f * t, 0, 0.4f + 1.75f * t), t => 0.055f - 0.02f * t, Paint.Trunk, 10, 10);
        ship.Beam(new(-0.42f, 0.05f, 1.52f), new(0.98f, 0.05f, 1.86f), 0.045f, Paint.Trunk);
        ship.Sheet((x, y) =>
        {
            // Multiplying by y keeps the top edge whole along the sloping yard, while noise
            // shortens the cloth below it. Between 0.55 and 0.66 it is cut to 45%, which makes a
            // deep tear.
            var torn = y * (0.62f + 0.38f * Noise.Smooth(new(x * 9, 0), 5)) * (x > 0.55f && x < 0.66f ? 0.45f : 1);
            return new(-0.36f + 1.28f * x + 0.04f * y, 0.07f + 0.20f * MathF.Sin(y * 3), 1.53f + 0.31f * x - 1.0f * torn);
        }, Paint.Stripes(0xFFF4E0, 0xE8604A), 40, 10);
        ship.Tube(t => new(-0.62f, 0, 0.4f + 0.55f * t), 0.055f, Paint.Trunk, 6, 10);
        ship.Beam(new(-0.58f, 0.1f, 0.92f), new(-1.25f, 0.95f, 0.30f), 0.06f, Paint.Trunk);
        mesh.Put(ship, new(0.5f, 0.5f, -0.14f), heading: -24, lean: 15);
        var sand = Paint.Plaster(0xF6DDA0);
        foreach (var (u, v, size) in new[] { (1.1f, 0.9f, 0.5f), (0.2f, 1.25f, 0.42f), (-0.5f, 1.2f, 0.3f) })
            mesh.Ellipsoid(new(u, v, -0.05f), new(size, size * 0.8f, 0.15f), sand, 16);
        mesh.Barrel(new(1.25f, 1.15f, 0.05f), new(1, -0.5f, 0.2f), 0.11f, 0.24f);
        return mesh.AboveGround();
    }
}
