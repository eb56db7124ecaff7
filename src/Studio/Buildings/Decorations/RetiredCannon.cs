/*
 * Builds an old cannon with a bunch of sunflowers in its barrel and a pyramid of ten balls beside
 * it. InFlower lays out the scene in one mesh: barrel and carriage first, then stems that start
 * from the muzzle, with Sunflower adding a head at the end of each, and the pyramid last. The
 * barrel, its gold band and the flowers all depend on breech and aim, so they move together when
 * either changes.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class RetiredCannon : ICatalogue
{
    private static readonly Material Iron = Paint.Metal(0x5A6478) with { Gloss = 0.6f };

    public IEnumerable<IStudioWork> Works => GridObject.Building("retiredCannon", 1, InFlower);

    /// <summary>A cannon with flowers in it on 1×1 tile. One of the balls in its pyramid is a beach ball.</summary>
    private static Mesh InFlower()
    {
        var mesh = new Mesh();
        var (breech, aim) = (new Vector3(0.28f, 0.34f, 0.20f), Vector3.Normalize(new(0.72f, 0.18f, 0.48f)));
        // Each point is a radius and a distance along aim. The last three run over the lip at 0.62
        // and back inside to 0.50, which makes the barrel look hollow.
        mesh.Turn(breech, aim, [new(0, -0.10f), new(0.04f, -0.09f), new(0.045f, -0.05f), new(0.05f, -0.01f), new(0.135f, 0),
            new(0.145f, 0.05f), new(0.128f, 0.07f),
            new(0.122f, 0.22f), new(0.135f, 0.23f), new(0.135f, 0.27f), new(0.112f, 0.28f), new(0.095f, 0.52f), new(0.13f, 0.55f),
                new(0.13f, 0.62f), new(0.085f, 0.62f),
            new(0.08f, 0.50f)], Iron, 32);
        // The band is 0.003 wider than the raised ring beneath it, so the gold isn't hidden by the
        // iron.
        mesh.Turn(breech, aim, [new(0.138f, 0.235f), new(0.138f, 0.265f)], Paint.Gold, 32);
        foreach (var v in new[] { 0.185f, 0.485f })
        {
            mesh.Beam(new(0.62f, v, 0.20f), new(0.08f, v, 0.08f), 0.055f, Paint.Planks(0xE0A058));
            mesh.Wheel(new(0.42f, v + (v > 0.3f ? 0.06f : -0.06f), 0.18f), new(0.155f, 0, 0), new(0, 0, 0.155f), 0.026f,
                Paint.Lacquer(0xE23B2E));
        }
        mesh.Beam(new(0.42f, 0.10f, 0.18f), new(0.42f, 0.57f, 0.18f), 0.045f, Paint.Wood);

        var muzzle = breech + aim * 0.60f;
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The first flower stands in the centre and the other six on a ring around it, 2.4
            // radians (about 137.5 degrees) apart, lowered by 0.039 so that the bunch is domed.
            var spread = i == 0 ? 0 : 0.13f;
            var head = muzzle + new Vector3(0.12f + cos * spread, 0.02f + sin * spread, 0.20f + 0.07f * Noise.Hash(i, 3) - spread * 0.3f);
            mesh.Tube(Shaping.Bow(muzzle - aim * 0.04f, muzzle + aim * 0.08f, head - new Vector3(0, 0, 0.08f), head), 0.012f, Paint.Hedge,
                8, 6);
            Sunflower(mesh, head, Vector3.Normalize(new(0.5f + cos * 0.4f, 0.75f + sin * 0.3f, 0.6f)));
        }

        uint[] pastel = [0xFFB0C4, 0xB8E6C8, 0xBCDDF8, 0xFFE6A0, 0xD8C8F4, 0xFFC8A8];
        var (corner, size) = (new Vector3(0.56f, 0.76f, 0), 0.074f);
        for (var layer = 0; layer < 3; layer++)
            for (var row = 0; row < 3 - layer; row++)
                for (var i = 0; i < 3 - layer - row; i++)
                    mesh.Ellipsoid(corner + new Vector3((i * 2 + row + layer) * size, (row * 1.73f + layer * 0.58f) * -size + 0.14f,
                        size + layer * 1.63f * size), new(size),
                        (layer, row, i) == (0, 0, 1) ? BeachBall : Paint.Lacquer(pastel[(layer * 2 + row + i * 3) % 6]), 14);
        return mesh;
    }

    private static readonly Material BeachBall = Paint.Lacquer(0xE8402F) with
    {
        Pattern = (uv, c) => ((int)(uv.X / MathF.Tau * 6) % 3) switch { 0 => c, 1 => Vector3.One, _ => Colour.Linear(0x2F86E0) },
    };

    private static void Sunflower(Mesh mesh, Vector3 middle, Vector3 facing)
    {
        mesh.Turn(middle, facing, [new(0.045f, -0.005f), new(0.042f, 0.02f), new(0, 0.028f)], Paint.Plaster(0x6A3A1E), 14);
        // The facing must have length 1 and must not be vertical, or this cross product would be
        // zero and have no direction. The caller keeps its X at 0.1 or more before normalising.
        var side = Vector3.Normalize(Vector3.Cross(facing, Vector3.UnitZ));
        var up = Vector3.Cross(side, facing);
        for (var i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11);
            var outward = side * cos + up * sin;
            mesh.Beam(middle + outward * 0.035f, middle + outward * 0.088f, 0.026f, Plants.Blossom(1));
        }
    }
}
