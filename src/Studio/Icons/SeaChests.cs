using System.Numerics;

namespace Harborside.Studio;

/// <summary>Materials of a treasure chest.</summary>
/// <param name="Studs">The studs on the bands.</param>
/// <param name="Gem">Colour of the gem in its clasp.</param>
public sealed record ChestLook(Material Body, Material Bands, Material Studs, uint Gem)
{
    public static readonly ChestLook Wooden = new(Paint.Planks(0xB8733C), Paint.Metal(0x8A93A6), Paint.Metal(0xD5DCE8), 0xFFC93C) { HoldsKeys = true };
    public static readonly ChestLook Silver = new(Riveting.Sheets(0xB9C9DC, 0.09f), Paint.Lacquer(0x4A6CB0), Paint.Metal(0xE8F0FA), 0x58D0FF);
    public static readonly ChestLook Gold = new(Riveting.Sheets(0xFFBE24, 0.09f), Paint.Lacquer(0xB8342E), Paint.Metal(0xFFE08A), 0x5CE06A);
    public static readonly ChestLook Diamond = new(Paint.Lacquer(0x4CCFF0), Paint.Lacquer(0x6C3FD0), Paint.Metal(0xFFF2C8), 0xFF7AC8);

    /// <summary>Whether the chest contains keys instead of gold.</summary>
    public bool HoldsKeys { get; init; }
}

/// <summary>Builds treasure chests with metal bands and a velvet lining, filled to the top.</summary>
public static class SeaChests
{
    private const float Depth = 0.86f, Width = 1.30f, Reach = Depth / 2, Floor = 0.07f, Rim = 0.50f, Lip = 0.06f;
    private const float StrapWidth = 0.11f;

    private static readonly float[] Straps = [0.20f, Width - 0.20f - StrapWidth];
    private static readonly Material Velvet = Paint.Lacquer(0xC23A5C);

    /// <param name="open">Angle of the lid in radians; 0 is closed.</param>
    /// <param name="full">Height of the contents, from 0 to 1. It must be low for the lid to close.</param>
    public static Mesh Create(ChestLook look, float open = 0, float full = 0)
    {
        var mesh = new Mesh();
        AddBody(mesh, look);
        if (full > 0 && look.HoldsKeys)
            AddKeys(mesh, full);
        else if (full > 0)
            AddTreasure(mesh, full, hasPearls: open > 1);
        var lid = CreateLid(look, isHollow: open > 0);
        mesh.Merge(lid.Posed(new(Quaternion.CreateFromAxisAngle(Vector3.UnitY, -open), new(0, 0, Rim + 0.03f))), Vector3.Zero);
        return mesh;
    }

    private static void AddBody(Mesh mesh, ChestLook look)
    {
        foreach (var (u, v) in new[] { (0.08f, Width - 0.08f), (Depth - 0.08f, Width - 0.08f), (Depth - 0.08f, 0.08f) })
            mesh.Ellipsoid(new(u, v, 0.055f), new(0.10f, 0.10f, 0.06f), look.Bands, 14);
        mesh.Box(new(0, 0, Floor), new(Depth, 0, 0), new(0, Width, 0), new(0, 0, Rim - Floor - 0.02f), look.Body);
        mesh.Box(new(0.05f, 0.05f, Rim - 0.02f), new(Depth - 0.10f, 0, 0), new(0, Width - 0.10f, 0), new(0, 0, 0.004f), Velvet);
        Frame(mesh, Floor, 0.06f, 0.018f, look.Bands);
        Frame(mesh, Rim - Lip, Lip + 0.025f, 0.038f, look.Bands);
        foreach (var v in Straps)
        {
            mesh.Box(new(Depth, v, Floor), new(0.02f, 0, 0), new(0, StrapWidth, 0), new(0, 0, Rim - Floor), look.Bands);
            foreach (var z in new[] { 0.21f, 0.30f, 0.39f })
                Stud(mesh, new(Depth + 0.02f, v + StrapWidth / 2, z), look);
        }
        foreach (var (u, v) in new[] { (-0.016f, Width - 0.06f), (Depth - 0.06f, Width - 0.06f), (Depth - 0.06f, -0.016f) })
            mesh.Box(new(u, v, Floor), new(0.076f, 0, 0), new(0, 0.076f, 0), new(0, 0, Rim - Floor), look.Bands);

        // The lock, and a ring as a handle.
        var lockPlate = new Vector3(Depth + 0.03f, Width / 2, 0.30f);
        mesh.Plate(lockPlate, new(0, -0.13f, 0), new(0, 0, 0.15f), new(0.03f, 0, 0), Shield, look.Bands);
        mesh.Plate(lockPlate + new Vector3(0.03f, 0, 0), new(0, -0.10f, 0), new(0, 0, 0.118f), new(0.014f, 0, 0), Shield, look.Studs);
        mesh.Ellipsoid(lockPlate + new Vector3(0.042f, 0, -0.005f), new(0.008f, 0.022f, 0.022f), Paint.Dark, 8);
        mesh.Box(lockPlate + new Vector3(0.042f, -0.010f, -0.065f), new(0.006f, 0, 0), new(0, 0.020f, 0), new(0, 0, 0.06f), Paint.Dark);
        foreach (var u in new[] { -0.12f, 0.12f })
            mesh.Ellipsoid(new(Reach + u, Width + 0.03f, 0.34f), new(0.035f, 0.04f, 0.035f), look.Studs, 10);
        mesh.Tube(t =>
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * t);
            return new(Reach - cos * 0.12f, Width + 0.05f, 0.34f - sin * 0.13f);
        }, 0.020f, look.Studs, 20);
    }

    // Outline of the lock: widest at the top, pointed at the bottom.
    private static readonly Vector2[] Shield =
        [new(-0.85f, 0.9f), new(0, 1), new(0.85f, 0.9f), new(1, 0.1f), new(0.65f, -0.55f), new(0, -1), new(-0.65f, -0.55f), new(-1, 0.1f)];

    private static void Frame(Mesh mesh, float z, float height, float ledge, Material material)
    {
        const float thick = 0.05f;
        foreach (var u in new[] { -ledge, Depth - thick })
            mesh.Box(new(u, -ledge, z), new(thick + ledge, 0, 0), new(0, Width + ledge * 2, 0), new(0, 0, height), material);
        foreach (var v in new[] { -ledge, Width - thick })
            mesh.Box(new(-ledge, v, z), new(Depth + ledge * 2, 0, 0), new(0, thick + ledge, 0), new(0, 0, height), material);
    }

    private static void Stud(Mesh mesh, Vector3 place, ChestLook look) => mesh.Ellipsoid(place, new(0.024f), look.Studs, 8);

    /// <summary>Builds the lid. The origin is at its hinges.</summary>
    private static Mesh CreateLid(ChestLook look, bool isHollow)
    {
        const int slats = 9;
        var mesh = new Mesh();
        mesh.Sheet((around, along) => Arc(around, along * Width, Reach + 0.012f * MathF.Sqrt(MathF.Abs(MathF.Sin(around * MathF.PI * slats)))),
            look.Body, slats * 8, 1, new(MathF.PI * Reach, Width));
        foreach (var v in new[] { 0f, Width })
        {
            AddEnd(mesh, v, look.Body);
            mesh.Tube(t => Arc(t, v, Reach + 0.005f), _ => 0.036f, look.Bands, 32, 10, Vector3.UnitY);
        }
        foreach (var v in Straps)
        {
            mesh.Sheet((around, along) => Arc(around, v + along * StrapWidth, Reach + 0.034f), look.Bands, 32, 1);
            foreach (var side in new[] { v, v + StrapWidth })
                mesh.Sheet((around, up) => Arc(around, side, Reach + up * 0.034f), look.Bands, 32, 1);
            foreach (var around in new[] { 0.12f, 0.26f, 0.40f, 0.54f, 0.68f })
                Stud(mesh, Arc(around, v + StrapWidth / 2, Reach + 0.034f), look);
        }
        if (isHollow)
            AddLining(mesh);
        Frame(mesh, -0.003f, 0.05f, 0.038f, look.Bands);

        // The clasp, with a gem in it.
        mesh.Box(new(Depth + 0.02f, Width / 2 - 0.075f, -0.12f), new(0.05f, 0, 0), new(0, 0.15f, 0), new(0, 0, 0.20f), look.Bands);
        AddGem(mesh, new(Depth + 0.07f, Width / 2, -0.015f), Vector3.UnitX, 0.072f, look.Gem);
        return mesh;
    }

    private static Vector3 Arc(float around, float v, float radius)
    {
        var (sin, cos) = MathF.SinCos(around * MathF.PI);
        return new(Reach + cos * radius, v, 0.03f + sin * radius * 0.92f);
    }

    private static void AddEnd(Mesh mesh, float v, Material material)
    {
        const int steps = 24;
        Vertex At(Vector3 place) => new(place, v > 0 ? Vector3.UnitY : -Vector3.UnitY, new(place.X, place.Z));
        for (var i = 0; i < steps; i++)
            mesh.Add(At(new(Reach, v, 0)), At(Arc(i / (float)steps, v, Reach)), At(Arc((i + 1) / (float)steps, v, Reach)), material);
    }

    private static void AddLining(Mesh mesh)
    {
        const float wall = 0.055f, across = 5, along = 7;
        mesh.Sheet((x, y) =>
        {
            var quilt = MathF.Min(1, MathF.Min(x, 1 - x) * 8)
                * MathF.Abs(MathF.Sin((x * across + y * along) * MathF.PI / 2) * MathF.Sin((x * across - y * along) * MathF.PI / 2));
            return Arc(x, wall + y * (Width - wall * 2), Reach - wall - 0.05f * MathF.Sqrt(quilt));
        }, Velvet, 60, 84);
        foreach (var v in new[] { wall, Width - wall })
            AddEnd(mesh, v, Velvet);
    }

    /// <summary>Returns the surface of the contents at a position.</summary>
    private static (Vector3 Place, Vector3 Up) Heap(float u, float v, float full)
    {
        var place = At(u, v);
        return (place, Vector3.Normalize(Vector3.Cross(At(u + 0.01f, v) - place, At(u, v + 0.01f) - place)));

        Vector3 At(float u, float v) => new(u, v, Rim + 0.30f * full * MathF.Max(0.25f,
            1 - MathF.Pow((u - 0.42f) / 0.56f, 2) - MathF.Pow((v - Width / 2) / 0.80f, 2)));
    }

    /// <summary>Adds many keys in a heap, and some beside each other on top, where they can be recognised.</summary>
    private static void AddKeys(Mesh mesh, float full)
    {
        const int below = 34, above = 5;
        const float margin = 0.27f;
        for (var i = 0; i < below; i++)
        {
            // Distributes them evenly.
            float u = margin + (Depth - margin * 2) * (i * 0.754878f % 1), v = margin + (Width - margin * 2) * (i * 0.569840f % 1);
            AddKey(mesh, Heap(u, v, full), MathF.Tau * Noise.Hash(i, 4), -0.03f - 0.09f * Noise.Hash(i, 3), 0x8FA3BD);
        }
        for (var i = 0; i < above; i++)
            AddKey(mesh, Heap(0.45f, 0.25f + 0.2f * i, full), MathF.PI * (i % 2) + 0.5f * (Noise.Hash(i, 7) - 0.5f), 0.035f, 0xC4D2E0);
    }

    private static void AddKey(Mesh mesh, (Vector3 Place, Vector3 Up) ground, float turn, float height, uint colour)
    {
        var tilt = Quaternion.CreateFromAxisAngle(Vector3.Normalize(new(-ground.Up.Y, ground.Up.X, 0.0001f)), MathF.Acos(MathF.Min(1, ground.Up.Z)));
        var pose = new Pose(tilt * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn), ground.Place + ground.Up * height);
        mesh.Merge(CreateKey(Paint.Metal(colour)).Posed(pose, 1.6f), Vector3.Zero);
    }

    /// <summary>Builds a key that lies flat; its middle is the origin.</summary>
    private static Mesh CreateKey(Material metal)
    {
        const float bow = 0.062f, thick = 0.019f;
        var mesh = new Mesh();
        mesh.Tube(t =>
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * t);
            return new(-0.11f + cos * bow, sin * bow, 0);
        }, thick, metal, 20);
        mesh.Tube(t => new(-0.05f + t * 0.23f, 0, 0), thick, metal, 2);
        foreach (var u in new[] { 0.09f, 0.145f })
            mesh.Box(new(u, 0, -0.012f), new(0.034f, 0, 0), new(0, 0.075f, 0), new(0, 0, 0.024f), metal);
        return mesh;
    }

    private static void AddTreasure(Mesh mesh, float full, bool hasPearls)
    {
        Vector3 Heap(float u, float v) => SeaChests.Heap(u, v, full).Place;
        Vector3 Up(float u, float v) => SeaChests.Heap(u, v, full).Up;

        for (var i = 0; i < 300; i++)
        {
            // Distributes them evenly.
            float u = 0.09f + (Depth - 0.17f) * (i * 0.754878f % 1), v = 0.09f + (Width - 0.18f) * (i * 0.569840f % 1);
            var lean = new Vector3(Noise.Hash(i, 5) - 0.5f, Noise.Hash(i, 6) - 0.5f, 0) * (i % 6 == 0 ? 1.2f : 0.45f);
            AddCoin(mesh, Heap(u, v) - new Vector3(0, 0, 0.05f * Noise.Hash(i, 3)), Up(u, v) + lean, i % 6 == 0 ? Paint.Metal(0xFFE27A) : Paint.Gold);
        }
        foreach (var (u, v, colour) in new[] { (0.62f, 0.30f, 0xF0405Au), (0.70f, 0.78f, 0x38B4F4u), (0.52f, 1.06f, 0x46D068u), (0.74f, 0.53f, 0xB070F4u) })
            AddGem(mesh, Heap(u, v) + new Vector3(0, 0, 0.05f), Up(u, v) + new Vector3(0.3f, 0.3f, 0.2f), 0.095f, colour);
        var crown = new Mesh();
        AddCrown(crown);
        mesh.Merge(
            crown.Posed(new(Quaternion.CreateFromAxisAngle(Vector3.Normalize(new(-1, 1, 0)), 0.35f), Heap(0.34f, 0.68f) + new Vector3(0, 0, 0.05f))),
            Vector3.Zero);
        if (!hasPearls)
            return;
        var thread = Shaping.Bow(
            Heap(0.62f, 0.14f), new(Depth + 0.20f, 0.14f, Rim + 0.10f), new(Depth + 0.26f, 0.52f, Rim - 0.34f), Heap(0.76f, 0.46f));
        for (var i = 0; i <= 18; i++)
            mesh.Ellipsoid(thread(i / 18f), new(0.027f), new Material(Colour.Linear(0xFFF1E2)) { Gloss = 0.9f, Glow = 0.15f }, 8);
    }

    private static void AddCoin(Mesh mesh, Vector3 place, Vector3 up, Material metal) =>
        mesh.Turn(place, up, [new(0, 0.020f), new(0.070f, 0.020f), new(0.074f, 0.027f), new(0.094f, 0.027f), new(0.094f, 0)], metal, 16, sharp: true);

    private static void AddGem(Mesh mesh, Vector3 place, Vector3 up, float radius, uint colour) => mesh.Turn(
        place, up, [new(0, -radius), new(radius, 0), new(radius * 0.62f, radius * 0.42f), new(0, radius * 0.42f)],
        new Material(Colour.Linear(colour)) { Gloss = 1, Glow = 0.35f }, 8, sharp: true);

    private static void AddCrown(Mesh mesh)
    {
        const float radius = 0.16f;
        var gold = Paint.Metal(0xFFCE3A);
        mesh.Lathe(new(0, 0, -0.02f), [new(radius - 0.02f, 0), new(radius + 0.015f, 0), new(radius + 0.015f, 0.05f), new(radius, 0.05f), new(
            radius + 0.02f, 0.13f), new(radius, 0.05f)],
            gold, 32, sharp: true);
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
            var place = new Vector3(cos, sin, 0) * (radius + 0.02f);
            mesh.Turn(place + new Vector3(0, 0, 0.08f), new(cos * 0.2f, sin * 0.2f, 1), [new(0.05f, 0), new(0.008f, 0.12f)], gold, 8);
            mesh.Ellipsoid(place + new Vector3(cos * 0.03f, sin * 0.03f, 0.21f), new(0.024f), Paint.Metal(0xFFF2C8), 8);
            mesh.Ellipsoid(new Vector3(cos, sin, 0) * (radius + 0.015f) + new Vector3(0, 0, 0.008f), new(0.020f),
                new Material(Colour.Linear(i % 2 == 0 ? 0xF0405Au : 0x38B4F4u)) { Gloss = 1, Glow = 0.3f }, 6);
        }
    }
}
