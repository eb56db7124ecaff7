/*
 * Builds a floating barrel sauna of size 1 in two variants that differ in wood, towel and the
 * object beside the door. Raft lays the logs first and then stacks the barrel, snow, front and
 * fittings on a deck height of 0.10. The front is described as a Wall laid over the barrel's end,
 * so door, frame and porthole use coordinates from its lower corner.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SaunaRaft : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("saunaRaft", 1,
        () => Raft(0xA8652F, 0xE8503C, WinterThings.Lantern()),
        () => Raft(0xC07A3A, 0x2F86C8, WinterThings.Shovel(0xE8503C)));

    /// <summary>A sauna on 1×1 tile of water. A penguin with a towel holds the door open.</summary>
    private static Mesh Raft(uint wood, uint towel, Mesh atDoor)
    {
        var mesh = new Mesh();
        for (var i = 0; i < 7; i++)
        {
            var log = new Vector3(0.10f + i * 0.125f, 0.08f + 0.03f * Noise.Hash(i, 1), 0.045f);
            mesh.Turn(log, Vector3.UnitY, [new(0, 0), new(0.062f, 0.01f), new(0.062f, 0.83f), new(0.048f, 0.84f), new(0, 0.84f)],
                Paint.Plaster(i % 2 == 0 ? 0xB07A48u : 0xC08A55u), 12, sharp: true);
        }
        mesh.Foam(t =>
        {
            var (sin, cos) = MathF.SinCos(t * MathF.Tau);
            // Dividing by the larger of the two turns the circle into a square with half side
            // 0.455: the reach is 0.455 along an axis and about 0.643 at a corner. The divisor
            // never falls below about 0.707.
            var reach = 0.455f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
            return new(0.475f + cos * reach, 0.50f + sin * reach);
        }, 0.05f, 3);

        const float radius = 0.315f, length = 0.62f;
        var (low, back) = (0.10f + radius, new Vector3(0.44f, 0.08f, 0.10f + radius));
        foreach (var v in new[] { 0.18f, 0.58f })
            mesh.Box(new(0.20f, v, 0.09f), new(0.48f, 0, 0), new(0, 0.07f, 0), new(0, 0, 0.11f), Paint.Planks(0x7E4A28));
        mesh.Barrel(back, Vector3.UnitY, radius, length, wood, Paint.Lacquer(0x5A6478));
        mesh.Sheet((t, across) =>
        {
            var (sin, cos) = MathF.SinCos((across - 0.5f) * (1.5f + 0.35f * Noise.Smooth(new(t * 5, 3))));
            // round is 1 in the middle of the snow and 0 along its whole border, so the blanket
            // thins out onto the barrel instead of ending in a step. The high powers keep it thick
            // until close to the edge. Halfway along, the surface lies at 0.315 + 0.065 = 0.38
            // from the axis.
            var round = MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(across * 2 - 1), 6)), 0.5f)
                * MathF.Pow(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(t * 2 - 1), 16)), 0.5f);
            var bulge = radius * (0.84f + 0.16f * MathF.Sin(t * MathF.PI)) + 0.065f * round;
            return back + new Vector3(sin * bulge, 0.02f + t * (length - 0.02f), cos * bulge);
        }, Snow.White, 30, 24);

        var front = new Wall(mesh, back + new Vector3(-radius, length * 0.955f, -radius), Vector3.UnitX, Vector3.UnitY, radius * 2,
            radius * 2);
        front.Panel(0.13f, 0.10f, 0.17f, 0.36f, 0.008f, WarmWindows.Amber);
        foreach (var x in new[] { 0.11f, 0.30f }) front.Panel(x, 0.09f, 0.022f, 0.38f, 0.04f, Paint.White);
        front.Panel(0.11f, 0.46f, 0.21f, 0.024f, 0.045f, Paint.White);
        front.LitPorthole(0.43f, 0.31f, 0.085f, Paint.Lacquer(0xF5E6C8));
        // The open door and the penguin that holds it.
        var hinge = front.Place(0.12f, 0.10f, 0.02f);
        mesh.Box(hinge, new(-0.05f, 0.16f, 0), new(0.020f, 0.006f, 0), new(0, 0, 0.35f), Paint.Planks(0xD89A54));
        mesh.Put(WinterAnimals.Penguin(towel), new(0.30f, 0.84f, 0.10f), heading: 60, scale: 1.05f);
        mesh.Sheet((x, y) => new(0.36f + x * 0.09f, 0.88f - x * 0.04f + 0.012f * MathF.Sin(y * 6), 0.245f - y * 0.13f),
            Wool.Striped(0.035f, false, towel, 0xFFFFFF), 3, 8, new(0.1f, 0.13f));

        // The pipe starts at 0.60, inside the barrel, so no gap shows at the curved roof. Its cap
        // ends at 1.10, and the smoke starts just above.
        mesh.Lathe(new(0.36f, 0.28f, 0.60f), [new(0.042f, 0), new(0.042f, 0.44f), new(0.060f, 0.44f), new(0.060f, 0.47f), new(0, 0.50f)],
            Paint.Lacquer(0x4A5468), 14, sharp: true);
        mesh.Smoke(new(0.36f, 0.28f, 1.12f));
        // The rails and the rungs below share the v values 0.56 and 0.70.
        foreach (var v in new[] { 0.56f, 0.70f }) mesh.Tube(Shaping.Bow(new(0.80f, v, 0.10f), new(0.82f, v, 0.30f), new(0.96f, v, 0.30f),
            new(0.97f, v, 0)), 0.014f, Paint.Steel, 16, 6);
        foreach (var z in new[] { 0.05f, 0.13f }) mesh.Beam(new(0.965f, 0.56f, z), new(0.965f, 0.70f, z), 0.022f, Paint.Wood);
        mesh.Put(atDoor, new(0.72f, 0.82f, 0.10f), heading: 40);
        mesh.Floe(0.90f, 0.14f, 0.10f, 0.05f, 5);
        mesh.Floe(0.90f, 0.92f, 0.085f, 0.04f, 7);
        mesh.Floe(0.06f, 0.93f, 0.07f, 0.04f, 9);
        return mesh;
    }
}
