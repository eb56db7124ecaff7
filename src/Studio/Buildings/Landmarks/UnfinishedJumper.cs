using System.Numerics;

namespace Harborside.Studio;

public sealed class UnfinishedJumper : ICatalogue
{
    private const uint Red = 0xDC3A30, Blue = 0x2F62B4, White = 0xFFF8EC;
    private const float Crossing = 2.62f, Slope = 1.10f;

    /// <summary>The jumper faces the viewer, so it is built in directions of the screen.</summary>
    private static readonly Vector3 Middle = new(1.80f, 1.80f, Plot.Slab), Right = Iso.ScreenRight,
        Front = Vector3.Normalize(new(1, 1, 0));

    public IEnumerable<IStudioWork> Works => GridObject.Building("unfinishedJumper", 4, Jumper);

    /// <summary>A huge jumper on 4×4 tiles with only one finished sleeve. Shorn sheep look out of it.</summary>
    private static Mesh Jumper()
    {
        var mesh = Snow.Yard(4).Mesh;
        mesh.Merge(Body(), Vector3.Zero);
        Needles(mesh);
        Entrance(mesh);
        Sleeves(mesh);

        foreach (var (right, front, heading) in new[] { (1.34f, 1.48f, 30f), (1.06f, 1.54f, 62f), (0.78f, 1.50f, 20f),
            (1.10f, 1.84f, 50f), (0.80f, 1.84f, 80f), (0.56f, 1.64f, 100f) })
            mesh.Put(WinterAnimals.Sheep(isShorn: true), At(right, front, 0), heading, scale: 1.3f);
        mesh.Ball(At(-1.75f, 0.62f, 0.42f), 0.44f, Red, 8, 2);
        mesh.Ball(At(-1.10f, 1.42f, 0.20f), 0.21f, Blue, 6, 4);
        mesh.Ball(At(-1.46f, 1.34f, 0.15f), 0.16f, White, 6, 6);
        foreach (var (u, v, height) in new[] { (0.34f, 2.66f, 1.20f), (0.30f, 3.10f, 0.86f), (2.70f, 0.34f, 1.15f),
            (3.12f, 0.30f, 0.84f), (0.36f, 0.36f, 1.3f) })
            mesh.Pine(u, v, height, seed: (int)(u * 7 + v));
        foreach (var (u, v, size) in new[] { (3.72f, 3.30f, 0.18f), (3.30f, 3.74f, 0.16f), (0.26f, 3.60f, 0.17f), (3.70f, 0.34f, 0.17f),
            (1.30f, 3.74f, 0.15f) })
            mesh.SnowHeap(u, v, size, size * 0.7f);
        foreach (var side in new[] { -1, 1 })
            mesh.Put(WinterThings.Lantern(), At(side * 0.46f, 2.20f, 0), heading: 45, scale: 1.7f);
        return mesh;
    }

    private static Vector3 At(float right, float front, float up) => Middle + Right * right + Front * front + new Vector3(0, 0, up);

    /// <summary>Returns a position on the cloth. Around runs once around the jumper, from its right side over the front.</summary>
    private static Vector3 Cloth(float around, float z)
    {
        var (sin, cos) = MathF.SinCos(around * MathF.Tau);
        var wide = MathF.Min(float.Lerp(1.30f, 0.92f, MathF.Min(1, z / 1.5f)), (Crossing - z) / Slope);
        var deep = float.Lerp(1.02f, 0.08f, MathF.Pow(z / Crossing, 1.25f));
        var fold = 1 + 0.030f * MathF.Sin(around * MathF.Tau * 11) * (1 - z / Crossing);
        return At(cos * wide * fold, sin * deep * fold, z);
    }

    private static Mesh Body()
    {
        var plain = (White, White, new[] { "." });
        var knit = Wool.Rows(0.062f, (Red, 0xB82A26, ["x..", "x..", "x..", "x.."]), plain, (Blue, White, Wool.Stars), plain,
            (Red, White, Wool.Zigzag), (White, Red, Wool.Hearts), (Red, White, Wool.Zigzag), plain, (Blue, White, Wool.Stars), plain, plain,
            (Red, White, ["....", "..x.", "....", "x..."]));
        var (cloth, cut) = (new Mesh(), new Mesh());
        cloth.Sheet((around, up) => Cloth(around, up * Crossing * 0.985f), knit, 260, 90);
        foreach (var t in cloth.Triangles)
        {
            var middle = (t.A.Position + t.B.Position + t.C.Position) / 3;
            if (!InDoor(middle)) cut.Add(Flat(t.A), Flat(t.B), Flat(t.C), knit);
        }
        return cut;

        // uv depends on the position, so that the rows of stitches are horizontal everywhere.
        static Vertex Flat(Vertex v) => v with { Uv = new(Vector3.Dot(v.Position - Middle, Right) + 0.14f, v.Position.Z - Plot.Slab) };
    }

    private static bool InDoor(Vector3 place)
    {
        var (right, up) = (Vector3.Dot(place - Middle, Right), place.Z - Plot.Slab);
        return Vector3.Dot(place - Middle, Front) > 0.2f && MathF.Abs(right) < DoorHalf(up);
    }

    private static float DoorHalf(float up) =>
        up < 0.55f ? 0.42f : MathF.Sqrt(MathF.Max(0, 0.42f * 0.42f - (up - 0.55f) * (up - 0.55f)));

    private static void Needles(Mesh mesh)
    {
        foreach (var side in new[] { -1, 1 })
        {
            Vector3 On(float right) => At(side * right, side * 0.05f, Crossing - Slope * right);
            mesh.Tube(t => On(float.Lerp(2.34f, -0.72f, t)), t => 0.075f * MathF.Min(1, 0.25f + t * 9), Paint.Planks(0xD09A5C), 30, 12);
            mesh.Ellipsoid(On(-0.76f), new(0.155f), Paint.Lacquer(side < 0 ? Red : Blue), 18);
            mesh.SnowHeap(On(2.32f).X, On(2.32f).Y, 0.20f, 0.13f);
            for (var i = 0; i < 13; i++)
            {
                var place = On(0.08f + i * 0.068f);
                mesh.Ring(place, Front * 0.105f, Vector3.Normalize(new Vector3(0, 0, 1) + Right * (side * 0.9f)) * 0.105f, 0.030f,
                    Paint.Plaster(i % 2 == 0 ? Red : White), 16, 8);
            }
        }
    }

    private static void Entrance(Mesh mesh)
    {
        Vector3 Edge(float t)
        {
            var angle = MathF.PI * (t * 1.6f - 0.3f);
            var below = MathF.Max(0, MathF.Max(-angle, angle - MathF.PI));
            var (sin, cos) = MathF.SinCos(Math.Clamp(angle, 0, MathF.PI));
            var (right, up) = (0.42f * cos, MathF.Max(0, 0.55f + 0.42f * sin - 0.585f * below));
            return At(right, Vector3.Dot(Cloth(0.25f - right * 0.13f, up) - Middle, Front) + 0.02f, up);
        }
        mesh.Tube(Edge, 0.085f, Wool.Striped(0.10f, false, Red, White), 60, 12);
        var wall = new Wall(mesh, At(0.46f, 0.62f, 0), -Right, Front, 0.92f, 1.1f);
        wall.Arched(0.04f, 0, 0.84f, 1.0f, Paint.Planks(0xC98B4E), cross: false, pane: WarmWindows.Amber);
        foreach (var x in new[] { 0.23f, 0.45f, 0.67f }) wall.Panel(x, 0, 0.024f, 0.94f, 0.03f, Paint.Planks(0xC98B4E));
        wall.Panel(0.06f, 0.50f, 0.80f, 0.024f, 0.03f, Paint.Planks(0xC98B4E));
        mesh.Glow(At(0, 0.95f, 0.5f), 0xFFC050);
        // A scarf as a carpet.
        mesh.Sheet((x, y) => At(0.28f - x * 0.56f, 0.66f + y * 1.42f, 0.022f + 0.006f * MathF.Sin(y * 9)),
            Wool.Striped(0.14f, false, Red, White, Blue, White), 4, 30, new(0.56f, 1.42f));
    }

    private static void Sleeves(Mesh mesh)
    {
        var finished = Shaping.Bow(At(0.70f, 0.10f, 1.34f), At(1.35f, 0.20f, 1.36f), At(1.62f, 0.46f, 0.62f), At(1.56f, 1.06f, 0.36f));
        mesh.Tube(finished, t => 0.36f + 0.05f * t, Wool.Striped(0.22f, false, Blue, Blue, White, Red, White), 30, 28);
        var cuff = finished(1);
        var along = Vector3.Normalize(finished(1) - finished(0.95f));
        mesh.Turn(cuff - along * 0.06f, along, [new(0.41f, 0), new(0.46f, 0.03f), new(0.47f, 0.14f), new(0.43f, 0.18f),
            new(0.37f, 0.12f)], Wool.Knit(Red, 0xB82A26, ["x..", "x.."], 0.05f), 32);
        mesh.Turn(cuff, along, [new(0.40f, 0.02f), new(0, 0)], Paint.Plaster(0x4A2A38), 28);
        foreach (var (right, up, heading) in new[] { (-0.20f, -0.28f, 50f), (0.18f, -0.28f, 36f), (-0.21f, 0.02f, 52f),
            (0.20f, 0.02f, 40f), (0f, -0.12f, 45f) })
            mesh.Put(WinterAnimals.Sheep(isShorn: true), cuff + Right * right + along * 0.02f + new Vector3(0, 0, up - 0.10f), heading,
                scale: 1.3f);

        // The other sleeve has only been started; its wool leads down to the ball.
        var started = Shaping.Bow(At(-0.72f, 0.10f, 1.34f), At(-0.95f, 0.14f, 1.34f), At(-1.12f, 0.20f, 1.22f), At(-1.24f, 0.26f, 1.06f));
        mesh.Tube(started, 0.34f, Wool.Striped(0.16f, false, Blue, Blue, White), 10, 28);
        var end = started(1);
        var down = Vector3.Normalize(started(1) - started(0.9f));
        mesh.Turn(end, down, [new(0.33f, 0), new(0, -0.04f)], Paint.Plaster(0x243A6A), 24);
        var (x, y) = (Vector3.Normalize(Vector3.Cross(down, Front)), Front);
        for (var i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14);
            mesh.Ring(end + (x * cos + y * sin) * 0.34f + down * 0.03f, down * 0.07f, (y * cos - x * sin) * 0.045f, 0.020f,
                Paint.Plaster(White), 12, 6);
        }
        mesh.Rope(end + Front * 0.30f, At(-1.75f, 0.90f, 0.70f), 0.12f, 0.026f, Paint.Plaster(Red));
    }
}
