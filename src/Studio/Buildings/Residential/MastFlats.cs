/*
 * Supplies three colour variants of a two-tile deck with three masts that carry barrel flats,
 * bridges and sails. Masts lays the deck, fixes the mast feet a, b and c, and then calls the
 * private helpers, which append to the same mesh. Nearly everything is placed relative to a mast
 * foot or to the deck height, so moving a mast takes its cabins and sails along. The bridge ends
 * are tuned by hand to the cabin heights and need checking after such a move.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class MastFlats : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("mastFlats", 2,
        () => Masts(0xFF8A6A, [0xFFD45C, 0x7AD0C0, 0xFFA488]),
        () => Masts(0x2FB0B8, [0xFF9C80, 0xFFE08A, 0x9AD0F0]),
        () => Masts(0xFFC23C, [0x8AC8F0, 0xFFB0C4, 0xB4E08A]));

    /// <summary>Flats in barrels around three masts, on 2×2 tiles.</summary>
    private static Mesh Masts(uint sails, uint[] paints)
    {
        var plot = new Plot(2, 2);
        var mesh = plot.Mesh;
        plot.Box(0.10f, 0.10f, 1.80f, 1.80f, 0.12f, Paint.Siding(0x9A6238), 0);
        plot.Box(0.07f, 0.07f, 1.86f, 1.86f, 0.035f, Paint.White, 0.10f);
        plot.Box(0.12f, 0.12f, 1.76f, 1.76f, 0.012f, Paint.Planks(0xD8A262), 0.135f);
        // This is the top of the planking: its base at 0.135 plus its thickness of 0.012. Change
        // it together with the box above, or things will float or sink.
        const float deck = 0.147f;
        Vector3 a = new(0.46f, 1.34f, deck), b = new(0.56f, 0.52f, deck), c = new(1.40f, 0.50f, deck);
        foreach (var (mast, height) in new[] { (a, 1.86f), (b, 2.62f), (c, 2.12f) })
        {
            mesh.Lathe(mast, [new(0.10f, 0), new(0.075f, 0.10f), new(0.050f, height), new(0.07f, height + 0.01f), new(0, height + 0.06f)],
                Paint.Trunk, 14);
            mesh.Flag(mast + new Vector3(0, 0, height + 0.02f), 0.20f, sails);
        }
        // The third argument is the height of the cabin floor above the deck. The array must hold
        // at least three paints, and each is used twice, on two different masts.
        Cabin(mesh, a, 0.00f, paints[0], 0x2F86C8);
        Cabin(mesh, a, 0.98f, paints[1], 0xE8503C);
        Cabin(mesh, b, 0.62f, paints[2], 0x2F9A78);
        Cabin(mesh, b, 1.62f, paints[0], 0xE8503C);
        Cabin(mesh, c, 0.26f, paints[1], 0x7A62C8);
        Cabin(mesh, c, 1.18f, paints[2], 0x2F86C8);
        // The heights follow the cabin floors: this bridge runs from 0.98 on mast a to 0.64 on
        // mast b, where the lower flat stands at 0.62. The horizontal offsets of 0.27 end just
        // inside the barrel radius of 0.29.
        Bridge(mesh, a + new Vector3(0.10f, -0.27f, 0.98f), b + new Vector3(0.05f, 0.27f, 0.64f));
        Bridge(mesh, b + new Vector3(0.28f, 0.05f, 1.62f), c + new Vector3(-0.28f, 0.05f, 1.20f));
        Sail(mesh, a + new Vector3(0, 0, 1.66f), sails);
        Sail(mesh, c + new Vector3(0, 0, 1.90f), sails);
        Sail(mesh, b + new Vector3(0, 0, 2.36f), sails);
        mesh.RopeLadder(c + new Vector3(-0.06f, 0.42f, 0), c + new Vector3(-0.06f, 0.28f, 0.28f), new(0.14f, 0, 0), 4);

        mesh.Wheel(new(1.30f, 1.50f, deck + 0.20f), new(0.08f, -0.08f, 0), new(0, 0, 0.115f), 0.018f, Paint.Wood, reach: 1.4f);
        mesh.Beam(new(1.27f, 1.47f, deck), new(1.27f, 1.47f, deck + 0.22f), 0.06f, Paint.Trunk);
        mesh.Put(Umbrellas.Umbrella(sails, 0xFFF8EC, 0.21f, 0.44f), new(1.62f, 1.26f, deck));
        plot.Box(1.50f, 1.38f, 0.26f, 0.11f, 0.06f, Paint.Planks(sails), deck);
        foreach (var (u, v) in new[] { (0.92f, 1.72f), (1.76f, 1.72f), (1.08f, 1.00f) })
        {
            mesh.Barrel(new(u, v, deck), Vector3.UnitZ, 0.075f, 0.12f);
            // The last argument turns u into a whole number that differs for each tub: 9, 17 and
            // 10.
            mesh.Crown(new(u, v, deck + 0.17f), new(0.085f, 0.085f, 0.07f), 0x4F9E38, (int)(u * 10));
            // Steps of 1.3 radians put the five blossoms at 0 to 5.2, which spreads them nearly
            // evenly round the circle.
            for (var i = 0; i < 5; i++) mesh.Ellipsoid(new(u + 0.06f * MathF.Cos(i * 1.3f), v + 0.06f * MathF.Sin(i * 1.3f), deck + 0.22f),
                new(0.024f), Plants.Blossom(i), 6);
        }
        // The front edge is split in two to leave an opening from 1.00 to 1.30. The first pair
        // names Vector3 in full because the array takes its element type from it, and the shorter
        // new expressions depend on that.
        foreach (var (from, to) in new[] { (new Vector3(0.12f, 1.86f, deck), new Vector3(1.00f, 1.86f, deck)),
            (new(1.30f, 1.86f, deck), new(1.86f, 1.86f, deck)), (new(1.86f, 1.86f, deck), new(1.86f, 0.14f, deck)) })
            Railing(mesh, from, to);
        return mesh;
    }

    /// <summary>Adds a flat in a barrel around its mast, with a lid that shades it.</summary>
    private static void Cabin(Mesh mesh, Vector3 mast, float z, uint paint, uint door)
    {
        const float radius = 0.29f, height = 0.50f;
        var middle = mast + new Vector3(0, 0, z);
        mesh.Barrel(middle, Vector3.UnitZ, radius, height, paint, Paint.Metal(0x8A94A8));
        mesh.Lathe(middle + new Vector3(0, 0, height), [new(radius * 0.98f, -0.02f), new(radius * 1.0f, 0.01f), new(0.06f, 0.13f)],
            Paint.Planks(0xB8783E), 28);
        // A cabin at height 0 stands on the deck, so the supporting cone and the platform are left
        // out for it.
        if (z > 0) mesh.Lathe(middle, [new(0.06f, -0.12f), new(radius * 0.80f, 0)], Paint.Trunk, 20);
        if (z > 0) mesh.Lathe(middle, [new(radius * 0.8f, -0.01f), new(radius * 1.28f, -0.01f), new(radius * 1.28f, 0.025f),
            new(0, 0.025f)], Paint.Wood, 28, sharp: true);
        Wall.Facing(mesh, middle + new Vector3(0, 0, 0.02f), radius * 0.95f, 74, 0.17f).Door(0, Paint.Planks(door), 0.17f, 0.32f);
        Wall.Facing(mesh, middle, radius * 0.98f, 14, 0).Porthole(0, 0.26f, 0.068f);
    }

    private static void Bridge(Mesh mesh, Vector3 from, Vector3 to)
    {
        // This is half the width of the bridge, level and at right angles to its run. The ends
        // must not lie straight above each other, as the cross product would then be zero and
        // normalising it would give NaN.
        var side = Vector3.Normalize(Vector3.Cross(to - from, Vector3.UnitZ)) * 0.075f;
        // The sag is zero at both ends and greatest in the middle, where 0.28 × 0.5 × 0.5 lowers
        // the bridge by 0.07.
        Vector3 At(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, 0, 0.28f * t * (1 - t));
        // Planks sit at the centres of nine equal parts, from 1/18 to 17/18, so none lies right on
        // an end.
        for (var i = 0; i < 9; i++) mesh.Beam(At((i + 0.5f) / 9) - side, At((i + 0.5f) / 9) + side, 0.036f, Paint.Wood);
        foreach (var s in new[] { -1, 1 }) mesh.Tube(t => At(t) + side * s + new Vector3(0, 0, 0.12f), 0.013f, Ropes.Hemp, 12, 6);
    }

    private static void Railing(Mesh mesh, Vector3 from, Vector3 to)
    {
        // This counts spans, and the loop sets one post more. A length of 0.88 gives 3 + 1 = 4
        // spans of 0.22 and five posts. The added 1 keeps spans from exceeding 0.28 and the
        // divisor from being zero.
        var posts = (int)((to - from).Length() / 0.28f) + 1;
        for (var i = 0; i <= posts; i++)
        {
            var foot = Vector3.Lerp(from, to, i / (float)posts);
            mesh.Beam(foot, foot + new Vector3(0, 0, 0.17f), 0.032f, Paint.White);
            if (i > 0) mesh.Rope(Vector3.Lerp(from, to, (i - 1f) / posts) + new Vector3(0, 0, 0.15f), foot + new Vector3(0, 0, 0.15f),
                0.03f, 0.014f);
        }
    }

    /// <summary>Adds a sail between two yards as a sunshade.</summary>
    private static void Sail(Mesh mesh, Vector3 yard, uint colour)
    {
        // The two directions are at right angles in plan, so the cloth falls away squarely from
        // its yard.
        Vector3 along = new(0.30f, -0.30f, 0), down = new(0.16f, 0.16f, -0.17f);
        mesh.Beam(yard - along * 1.1f, yard + along * 1.1f, 0.032f, Paint.Trunk);
        mesh.Sheet((x, y) =>
        {
            // The drop is shortened by 30% in the middle and not at the sides, which cuts the
            // lower hem into an arch.
            var hem = 1 - 0.30f * MathF.Sin(x * MathF.PI);
            // Here x runs along the yard and y down the cloth. The width narrows by 14% halfway
            // down, and the added belly is zero at y = 0, so the top edge stays on the yard.
            return yard + along * ((x * 2 - 1) * (1 - 0.14f * MathF.Sin(y * MathF.PI))) + down * y * hem + new Vector3(0.09f, 0.09f, 0.05f)
                * MathF.Sin(y * 2.8f) * MathF.Sin(x * MathF.PI);
        }, Paint.Plaster(colour) with
        {
            Glow = 0.15f,
            Pattern = (uv, c) => uv.X * 3.5f % 1 < 0.5f ? c : Vector3.Lerp(c, Vector3.One,
            0.55f)
        }, 20, 10);
    }
}
