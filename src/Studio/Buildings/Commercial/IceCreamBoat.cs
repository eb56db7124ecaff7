/*
 * Models an ice cream boat with a seal beside it, in three colourings. Boat builds the vessel
 * around its own origin in a second mesh, then puts it on the tile in one step, while the seal and
 * its foam go straight into the tile's mesh. Cone adds the waffle and its scoops to the boat, so
 * they move with it. Seal returns a clay figure in which y is height and z points to the face.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class IceCreamBoat : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("iceCreamBoat", 1,
        () => Boat(0xFF9CC0, [0xFF8DB8, 0xA6E6C4, 0xFFF2D2]),
        () => Boat(0x62C8D8, [0xFFD85A, 0xFF9A6A, 0xA6E6C4]),
        () => Boat(0xFFC23C, [0xB48AE8, 0x8A5A3C, 0xFF8DB8]));

    /// <summary>An ice cream boat on 1×1 tile of water. A seal with a coin waits beside it.</summary>
    private static Mesh Boat(uint paint, uint[] scoops)
    {
        var (mesh, boat) = (new Mesh(), new Mesh());
        var hull = new Hull(0.90f, 0.46f, 0.15f) { Stern = 0.85f, Sheer = 0.07f };
        boat.Merge(hull.Build(Paint.Lacquer(0xFFFFFF), Paint.Planks(0xD8A262), Paint.Lacquer(paint), Paint.Lacquer(paint)), Vector3.Zero);
        boat.Foam(hull, 0.04f);
        Cone(boat, new(-0.06f, -0.02f, 0.12f), scoops);
        // The awning falls from 0.46 to 0.39 towards the bow. Its two posts reach 0.40 at u =
        // 0.32, where the cloth is at about 0.395. The other edge needs none, as it ends against
        // the cone, which is about 0.113 thick in radius at that height.
        boat.Sheet((x, y) => new(0.04f + x * 0.30f, -0.20f + y * 0.42f, 0.46f - x * 0.07f), Paint.Stripes(paint, 0xFFFFFF), 2, 10,
            new(0.42f, 0.3f));
        foreach (var v in new[] { -0.17f, 0.19f }) boat.Beam(new(0.32f, v * 0.8f, 0.14f), new(0.32f, v, 0.40f), 0.022f, Paint.White);
        boat.Box(new(0.10f, -0.12f, 0.12f), new(0.13f, 0, 0), new(0, 0.26f, 0), new(0, 0, 0.12f), Paint.Planks(paint));
        boat.Lathe(new(-0.36f, 0.02f, 0.30f), [new(0.052f, 0), new(0.036f, 0.035f), new(0.028f, 0.065f), new(0, 0.08f)], Paint.Gold, 16);
        boat.Beam(new(-0.36f, 0.02f, 0.12f), new(-0.36f, 0.02f, 0.30f), 0.024f, Paint.Wood);
        mesh.Put(boat, new(0.48f, 0.36f, 0));
        mesh.Put(Seal(), new(0.20f, 0.78f, 0), heading: -35);
        mesh.Foam(0.20f, 0.78f, 0.10f, 0.035f, seed: 2);
        return mesh;
    }

    /// <summary>Adds a cone with scoops of ice cream, in place of a mast.</summary>
    private static void Cone(Mesh mesh, Vector3 foot, uint[] scoops)
    {
        var waffle = Paint.Plaster(0xE8A650) with
        {
            Pattern = (uv, c) =>
            {
                // a and b count lines that slant in opposite directions. A point is dark if it
                // lies in the first 22% of a step of either, which makes a grid of diamonds.
                float a = (uv.X + uv.Y * 0.55f) / 0.075f, b = (uv.X - uv.Y * 0.55f) / 0.075f;
                return a - MathF.Floor(a) < 0.22f || b - MathF.Floor(b) < 0.22f ? c * 0.66f : c * 1.08f;
            },
        };
        mesh.Lathe(foot, [new(0.02f, 0), new(0.19f, 0.62f), new(0.205f, 0.63f), new(0.205f, 0.68f), new(0.17f, 0.68f)], waffle, 32);
        // Scoops rise by 0.19 and shrink by 0.024 from one to the next, with small sideways shifts
        // for the second and third so that the pile looks uneven.
        for (var i = 0; i < scoops.Length; i++)
        {
            var middle = foot + new Vector3(i == 1 ? 0.03f : -0.01f, i == 2 ? -0.02f : 0.01f, 0.76f + i * 0.19f);
            var size = 0.195f - i * 0.024f;
            var ice = Paint.Lacquer(scoops[i]);
            mesh.Ellipsoid(middle, new(size, size, size * 0.88f), ice, 16);
            for (var drop = 0; drop < 11; drop++)
            {
                // Adding i to the angle turns the ring of drops by one radian per scoop, so the
                // drops of neighbouring scoops don't line up.
                var (sin, cos) = MathF.SinCos(drop * MathF.Tau / 11 + i);
                mesh.Ellipsoid(middle + new Vector3(cos * size * 0.90f, sin * size * 0.90f, -size * 0.42f),
                    new(size * 0.30f, size * 0.30f, size * (0.22f + 0.16f * Noise.Hash(drop, i))), ice, 8);
            }
        }
        // The cherry has a fixed height that fits three scoops: the third is centred at 1.14 and
        // ends at about 1.27, where the cherry begins. With two it would float, with four it would
        // be buried.
        mesh.Ellipsoid(foot + new Vector3(-0.01f, -0.01f, 1.32f), new(0.05f), Paint.Lacquer(0xE8283C), 10);
    }

    private static Mesh Seal() => Clay.Model(0.34f, figure =>
    {
        var fur = new FigureMaterial(0x6C7F98) { Gloss = 0.7f };
        var mouth = Shape.Limb(new(0, 0.86f, 0.34f), new(0, 0.92f, 0.60f), 0.07f, 0.11f);
        // The three shapes melt into one body first; then the mouth is cut out, and Within trims
        // the result.
        figure.Add(Shape.Melt(0.2f, Shape.Limb(new(0, -0.05f, -0.1f), new(0, 0.62f, 0.04f), 0.28f, 0.21f),
            Shape.Ball(new(0, 0.82f, 0.10f), new Vector3(0.24f, 0.23f, 0.25f)),
            Shape.Limb(new(0, 0.90f, 0.2f), new(0, 1.02f, 0.40f), 0.13f, 0.10f)).Without(mouth).Within(Clay.AboveWater), fur);
        figure.Add(Shape.Ball(new(0, 0.80f, 0.34f), new Vector3(0.12f, 0.05f, 0.15f)), new(0xFF8FA0));
        figure.Add(Shape.Ball(new(0, 1.07f, 0.50f), 0.05f), new(0x2A2230) { Gloss = 1 });
        // The coin's lower edge is at 1.11 and the top of the nose at 1.12, so it balances there
        // without a gap.
        figure.Add(Shape.Ball(new(0, 1.22f, 0.50f), new Vector3(0.11f, 0.11f, 0.03f)), new(0xFFC21E) { Gloss = 1 });
        foreach (var side in new[] { -1, 1 }) figure.Add(Shape.Ball(new(side * 0.15f, 0.94f, 0.28f), 0.05f), new(0x2A2230) { Gloss = 1 });
    });
}
