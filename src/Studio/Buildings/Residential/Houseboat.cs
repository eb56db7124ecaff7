/*
 * Builds a houseboat with a cabin, a bridge, flower boxes and an awning on 2×2 tiles of water, in
 * three combinations of hull paint and colour scheme. Boat works in two coordinate systems:
 * everything on board is built around the middle of the hull, then the whole is put on the tiles,
 * and only the gangplank is placed directly in tile coordinates. BarrelRoof covers both the cabin
 * and the bridge from the bounds of the solid it receives. Angler adds the scene at the rail.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class Houseboat : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("houseboat", 2,
        () => Boat(0x2F7FC8, new(0xFFD468, 0xEE6A34, 0xE8503C)),
        () => Boat(0xD8483C, new(0xBFE8F0, 0x2F9A8C, 0x2F86C8)),
        () => Boat(0x2F9A78, new(0xFFB8A0, 0x7A62C8, 0xF5A92E)));

    /// <summary>A houseboat on 2×2 tiles of water. A garden gnome at its stern has caught a fish.</summary>
    private static Mesh Boat(uint paint, Scheme scheme)
    {
        // The plot serves here for its Box method and its mesh. Its size of 1×1 does not limit the
        // boat, which is 1.84 long and has negative coordinates too.
        var (mesh, plot) = (new Mesh(), new Plot(1, 1));
        var boat = plot.Mesh;
        var hull = new Hull(1.84f, 1.12f, 0.28f) { Stern = 0.88f, Sheer = 0.12f };
        boat.Merge(hull.Build(Paint.Lacquer(paint), Paint.Planks(0xD8A262), Paint.White, Paint.White), Vector3.Zero);
        boat.Foam(hull);
        var cabin = plot.Box(-0.44f, -0.36f, 0.92f, 0.70f, 0.48f, Paint.Siding(scheme.Wall), 0.24f);
        cabin.Left.Door(0.37f, Paint.Planks(scheme.Accent), 0.19f, 0.34f);
        foreach (var x in new[] { 0.09f, 0.65f }) cabin.Left.Window(x, 0.17f, 0.18f, 0.19f);
        cabin.Right.Windows(2, 0.17f, 0.18f, 0.19f);
        BarrelRoof(boat, cabin, scheme.Roof, 0.20f);
        // The bridge starts at 0.86, below the curved cabin roof. That roof is still at about 0.90
        // under the long sides of the bridge, so no gap shows there.
        var bridge = plot.Box(0.06f, -0.20f, 0.34f, 0.38f, 0.32f, Paint.White, 0.86f);
        foreach (var face in bridge.Walls) face.Windows(1, 0.14f, 0.24f, 0.13f, cross: false);
        BarrelRoof(boat, bridge, scheme.Accent, 0.10f);
        boat.Lathe(new(-0.26f, -0.14f, 0.84f), [new(0.045f, 0), new(0.045f, 0.22f), new(0.06f, 0.22f), new(0.06f, 0.25f), new(0, 0.25f)],
            Paint.Dark, 14, sharp: true);

        for (var i = 0; i < 10; i++)
        {
            // The boxes follow the curve of the rail, from position 0.22 to 0.22 + 9 × 0.068 =
            // 0.832.
            var place = hull.Rail(0.22f + i * 0.068f, 0.93f);
            boat.Box(place - new Vector3(0.06f, 0.045f, 0.01f), new(0.12f, 0, 0), new(0, 0.08f, 0), new(0, 0, 0.05f), Paint.Wood);
            boat.Ellipsoid(place + new Vector3(0, 0, 0.06f), new(0.05f, 0.04f, 0.04f), Paint.Hedge, 6);
            boat.Ellipsoid(place + new Vector3(0.01f, 0.02f, 0.09f), new(0.032f), Plants.Blossom(i), 6);
        }
        // The awning rises from 0.60 to 0.68 towards the cabin, whose walls end at 0.72. The sine
        // adds a ripple across its width.
        boat.Sheet((x, y) => new(-0.86f + x * 0.40f, -0.40f + y * 0.78f, 0.60f + x * 0.08f + 0.015f * MathF.Sin(y * 9)),
            Paint.Stripes(scheme.Accent, 0xFFFFFF), 3, 24,
            new(0.78f, 0.4f));
        foreach (var v in new[] { -0.38f, 0.36f }) boat.Beam(new(-0.84f, v, 0.28f), new(-0.84f, v, 0.61f), 0.026f, Paint.White);
        Angler(boat, hull.Rail(0.06f, 0.95f));
        mesh.Put(boat, new(0.99f, 0.92f, 0));
        // The gangplank starts on board at v = 1.36, as the side of the hull is at about 0.92 +
        // 0.56 = 1.48. It slopes down by 0.20 over its length of 0.50.
        mesh.Box(new(1.20f, 1.36f, 0.27f), new(0.20f, 0, 0), new(0, 0.50f, -0.20f), new(0, 0, 0.03f), Paint.Wood);
        return mesh;
    }

    private static void Angler(Mesh mesh, Vector3 seat)
    {
        mesh.Put(Animals.Gnome(), seat + new Vector3(0.02f, -0.02f, 0.01f), heading: 120);
        // Rod, line and catch all hang from this point, so moving it moves the three together.
        var tip = seat + new Vector3(-0.10f, 0.36f, 0.30f);
        mesh.Beam(seat + new Vector3(0, 0.05f, 0.08f), tip, 0.020f, Paint.Wood);
        mesh.Beam(tip, tip - new Vector3(0, 0, 0.18f), 0.012f, Paint.White);
        // A second gnome in another colour hangs on the line. The line ends 0.18 below the tip and
        // the gnome's origin is 0.42 below it, which leaves 0.24 for its height.
        mesh.Put(Animals.Gnome(0xE9508C), tip - new Vector3(0, 0, 0.42f), heading: 60);
    }

    private static void BarrelRoof(Mesh mesh, Solid cabin, uint colour, float rise)
    {
        // The lengthwise coordinate is divided into bands of 0.11, and the first 14% of each is
        // darkened to look like a seam in the tin.
        var tin = Paint.Lacquer(colour) with { Pattern = (uv, c) => uv.X / 0.11f - MathF.Floor(uv.X / 0.11f) < 0.14f ? c * 0.72f : c };
        var (length, half) = (cabin.Size.X + 0.16f, cabin.Size.Y / 2 + 0.06f);
        Vector3 At(float along, float across, float up)
        {
            // The arc runs from 0.06π to 0.94π, a little less than half a circle, so the eaves end
            // in a slope and not vertically. Across = 0.5 gives the ridge, where the sine is 1.
            var (sin, cos) = MathF.SinCos(MathF.PI * (0.06f + 0.88f * across));
            return new(cabin.Min.X - 0.08f + along * length, cabin.Min.Y + cabin.Size.Y / 2 - cos * half,
                cabin.Top - 0.03f + sin * rise + up);
        }
        // The texture scale is the roof length, so the seams keep the same spacing on the long
        // cabin and the short bridge.
        mesh.Sheet((along, across) => At(along, across, 0.03f), tin, 2, 20, new(length, 1));
        foreach (var end in new[] { 0, 1 })
        {
            mesh.Tube(t => At(end, t, 0.02f), 0.026f, Paint.White, 16, 6);
            // This closes each end under the curve, from just below the top of the walls up to the
            // roof. It stands in from the roof edge by 8% of the length, so the roof projects
            // beyond it.
            mesh.Sheet((across, up) => At(0.08f + end * 0.84f, across,
                0) with
            { Z = float.Lerp(cabin.Top - 0.02f, At(end, across, 0).Z, up) }, Paint.White, 16, 1);
        }
    }
}
