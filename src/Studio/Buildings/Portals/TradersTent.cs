/*
 * Builds a tent as a building and a boat as a moving object, and offers them through Works. Tent
 * fills a plot of 2×2 tiles: first planks and posts, then the eight-sided tent around Middle, and
 * at last the goods, with Scales on the counter. Vessel starts from an empty mesh around the
 * origin instead of a plot, and serves both boat entries, which share one id.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Marlo's tent. His boat is a separate picture, because the game only shows it while he has an offer.</summary>
public sealed class TradersTent : ICatalogue
{
    private const float Deck = 0.20f;
    /// <summary>
    /// Centre of the tent's floor, at deck height. At adds its result to this point, so radii and
    /// heights given to it are relative.
    /// </summary>
    private static readonly Vector3 Middle = new(0.88f, 0.76f, Deck);

    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Building("currenciesTraderBuilding", 2, Tent),
        .. MovingObject.Vehicle("tradersBoat", 1, _ => Vessel()),
        .. MovingObject.Turning("tradersBoat", 2, Vessel),
    ];

    /// <summary>The tent on 2×2 tiles, with scales on the counter.</summary>
    internal static Mesh Tent()
    {
        var plot = new Plot(2, 2);
        var mesh = plot.Mesh;
        // The planks are 0.094 wide and 0.102 apart, which leaves gaps of 0.008. Each third one is
        // darker.
        for (var i = 0; i < 18; i++)
            plot.Box(0.08f + i * 0.102f, 0.08f, 0.094f, 1.34f, 0.04f, Paint.Plaster(i % 3 == 0 ? 0xB9834Au : 0xCB955Au), Deck - 0.04f);
        foreach (var (u, v) in new[] { (0.14f, 1.38f), (0.98f, 1.38f), (1.84f, 1.38f), (1.84f, 0.72f), (1.84f, 0.12f) })
        {
            mesh.Lathe(new(u, v, -0.02f), [new(0.05f, 0), new(0.05f, 0.34f), new(0, 0.37f)], Paint.Trunk, 12);
            mesh.Foam(u, v, 0.055f, 0.035f, seed: (int)(u * 7));
        }

        const int corners = 8;
        const float radius = 0.62f, eaves = 0.62f;
        Vector3 At(int i, float reach, float height)
        {
            // The half step turns the octagon so that sides, not corners, face along u and v. Side
            // i lies between corners i and i + 1; corner 8 falls on corner 0 again and closes the
            // ring.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / corners);
            return Middle + new Vector3(cos * reach, sin * reach, height);
        }
        for (var i = 0; i < corners; i++)
        {
            var cloth = Paint.Plaster(i % 2 == 0 ? 0x8A5CC8u : 0xFFF3DCu);
            var (a, b) = (i, i + 1);
            // Sides 0 and 1, centred on 45° and 90°, stay open for the counter.
            if (i is not (0 or 1)) mesh.Sheet((x, y) => Vector3.Lerp(At(a, radius, y * eaves), At(b, radius, y * eaves), x), cloth, 4, 4);
            // The roof narrows from 0.707 at the eaves to 0.03 at the tip while it rises by 0.62.
            // The sine pulls it in by 0.10 halfway up, so it hangs like cloth, and is zero at both
            // ends.
            mesh.Sheet((x, y) => Vector3.Lerp(At(a, radius * 1.14f * (1 - y) + 0.03f * y, eaves - 0.03f + 0.62f * y - 0.10f * MathF.Sin(y * MathF.PI)),
                At(b, radius * 1.14f * (1 - y) + 0.03f * y, eaves - 0.03f + 0.62f * y - 0.10f * MathF.Sin(y * MathF.PI)), x), cloth, 4, 12);
            // A pennant hangs from each roof edge: its third point is the middle of the two
            // corners, 0.12 lower.
            mesh.Flat(At(a, radius * 1.14f, eaves - 0.02f), At(b, radius * 1.14f, eaves - 0.02f),
                (At(a, radius * 1.14f, 0) + At(b, radius * 1.14f, 0)) / 2 + new Vector3(0, 0, eaves - 0.14f), Paint.Plaster(0xFFB52E));
            mesh.Beam(At(i, radius, 0), At(i, radius, eaves), 0.03f, Paint.Wood);
        }
        mesh.Flag(Middle + new Vector3(0, 0, eaves + 0.58f), 0.30f, 0xFFB52E);

        // The counter between the open sides.
        mesh.Box(Middle + new Vector3(0.14f, 0.44f, 0), new(0.34f, -0.30f, 0), new(0.08f, 0.09f, 0), new(0, 0, 0.24f), Paint.Planks(0x9A5A30));
        Scales(mesh, Middle + new Vector3(0.34f, 0.36f, 0.24f));
        mesh.Lathe(new(1.62f, 1.10f, Deck), [new(0.10f, 0), new(0.13f, 0.12f), new(0.10f, 0.24f), new(0, 0.23f)], Paint.Planks(0xC98B4E), 18);
        for (var i = 0; i < 7; i++)
        {
            // Steps of 2.4 radians, about 137.5°, spread the coins around the barrel without a
            // visible row, while each lies 0.012 higher than the last.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            mesh.Ellipsoid(new(1.62f + cos * 0.055f, 1.10f + sin * 0.055f, Deck + 0.25f + 0.012f * i), new(0.036f, 0.036f, 0.014f), Paint.Gold, 8);
        }
        mesh.Box(new(1.52f, 0.20f, Deck), new(0.26f, 0, 0), new(0, 0.26f, 0), new(0, 0, 0.24f), Paint.Planks(0xD8A262));
        mesh.Box(new(1.55f, 0.24f, Deck + 0.24f), new(0.18f, 0, 0), new(0, 0.17f, 0), new(0, 0, 0.16f), Paint.Planks(0xB9834A));
        mesh.Lamp(0.20f, 1.30f, 0.72f, Deck);
        return mesh;
    }

    /// <summary>Builds the boat, facing u.</summary>
    internal static Mesh Vessel()
    {
        var boat = new Mesh();
        var hull = new Hull(1.24f, 0.46f, 0.17f) { Stern = 0.8f, Sheer = 0.12f };
        boat.Merge(hull.Build(Paint.Lacquer(0x8A5CC8), Paint.Planks(0xD8A262), Paint.Gold, Paint.Lacquer(0xFFB52E)), Vector3.Zero);
        boat.Foam(hull, 0.045f);
        boat.Beam(new(0.10f, 0, 0.12f), new(0.10f, 0, 1.22f), 0.035f, Paint.Wood);
        // The sail starts behind the mast and narrows to a tenth of its width at the top. Its
        // belly is zero at the mast and fades with height. The front sail below does the same
        // towards the bow.
        boat.Sheet((x, y) => new(0.08f - x * 0.52f * (1 - 0.9f * y), 0.10f * MathF.Sin(x * 3) * (1 - y), 0.30f + 0.86f * y), Paint.Stripes(
            0x8A5CC8, 0xFFF3DC), 12, 14,
            new(0.6f, 0.9f));
        boat.Sheet((x, y) => new(0.13f + x * 0.36f * (1 - 0.9f * y), 0.06f * MathF.Sin(x * 3) * (1 - y), 0.32f + 0.62f * y), Paint.Plaster(0xFFB52E), 10, 10);
        boat.Box(new(-0.42f, -0.11f, 0.14f), new(0.22f, 0, 0), new(0, 0.22f, 0), new(0, 0, 0.14f), Paint.Planks(0xB9834A));
        return boat;
    }

    private static void Scales(Mesh mesh, Vector3 foot)
    {
        mesh.Lathe(foot, [new(0.05f, 0), new(0.014f, 0.03f), new(0.014f, 0.22f), new(0.03f, 0.24f), new(0, 0.26f)], Paint.Gold, 14);
        // The beam tilts: its left end is 0.04 lower than the right, and the pans hang 0.12 below
        // their ends.
        var (left, right) = (foot + new Vector3(-0.12f, 0.11f, 0.20f), foot + new Vector3(0.12f, -0.11f, 0.24f));
        mesh.Beam(left, right, 0.02f, Paint.Gold);
        foreach (var end in new[] { left, right })
            mesh.Lathe(end - new Vector3(0, 0, 0.12f), [new(0, 0), new(0.05f, 0.01f), new(0.07f, 0.035f), new(0, 0.02f)], Paint.Gold, 16);
    }
}
