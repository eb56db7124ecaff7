using System.Numerics;

namespace Harborside.Studio;

/// <summary>Things that people hold. Each is built around its own middle and placed by a pose.</summary>
public static class Things
{
    /// <summary>Creates a pose from angles in degrees: tilt in the picture, turn to the side, nod.</summary>
    public static Pose Held(Vector3 place, float tilt, float turn = 0, float nod = 0) => new(
        Quaternion.CreateFromAxisAngle(Vector3.UnitZ, tilt * MathF.PI / 180) * Quaternion.CreateFromAxisAngle(Vector3.UnitY,
            turn * MathF.PI / 180) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, nod * MathF.PI / 180), place);

    public static void Clipboard(this Figure figure, Pose pose)
    {
        figure.Add(Shape.Box(Vector3.Zero, new(0.46f, 0.60f, 0.035f), 0.03f), new(0xB8733A) { Gloss = 0.2f }, pose);
        figure.Add(Shape.Box(new(0, -0.03f, 0.04f), new(0.40f, 0.52f, 0.015f), 0.012f), new(0xFFFDF4) { Pattern = Lines }, pose);
        figure.Add(Shape.Box(new(0, 0.56f, 0.06f), new(0.17f, 0.06f, 0.035f), 0.03f), Fabric.Steel, pose);

        static Vector3 Lines(Vector3 p, Vector3 paper)
        {
            var line = MathF.Floor((p.Y + 0.50f) / 0.13f);
            var place = (p.Y + 0.50f) / 0.13f - line;
            if (line is < 0 or > 6) return paper;
            if (p.X is > -0.33f and < -0.25f && place < 0.55f) return new(0.12f, 0.55f, 0.22f);
            return p.X > -0.20f && p.X < 0.30f - 0.12f * (line % 3) && place is > 0.12f and < 0.40f ? new(0.35f, 0.45f, 0.62f) : paper;
        }
    }

    public static void Pencil(this Figure figure, Vector3 tip, Vector3 end, Pose pose)
    {
        var along = Vector3.Normalize(end - tip);
        figure.Add(Shape.Limb(tip + along * 0.12f, end, 0.038f, 0.038f), new(0xFFC21E) { Gloss = 0.4f }, pose);
        figure.Add(Shape.Limb(tip, tip + along * 0.12f, 0.008f, 0.036f), new(0xF6D2A4), pose);
        figure.Add(Shape.Limb(end, end + along * 0.05f, 0.042f, 0.042f), new(0xFF7A8C), pose);
    }

    /// <summary>Adds a rolled-up building plan.</summary>
    public static void Plan(this Figure figure, Pose pose, float length)
    {
        var roll = Shape.Drum(Vector3.Zero, 0.11f, 0.11f, length / 2, 0.02f).Without(Shape.Drum(Vector3.Zero, 0.075f, 0.075f, length,
            0.01f));
        figure.Add(roll, new(0x3C8CE0)
        {
            Pattern = (p, c) => MathF.Abs(MathF.Sin(p.Y * 18)) < 0.10f
            || MathF.Abs(MathF.Sin(MathF.Atan2(p.X, p.Z) * 5)) < 0.12f ? new(0.75f, 0.88f, 1) : c
        }, pose);
        figure.Add(Shape.Drum(Vector3.Zero, 0.125f, 0.125f, 0.05f, 0.02f), new(0xE8503C), pose);
    }

    /// <summary>Adds the wheel of fortune, with lamps on its rim.</summary>
    public static void Wheel(this Figure figure, Pose pose, float radius)
    {
        Vector3[] colours = [.. new[] { 0xF0483Eu, 0xFFC42Eu, 0x3CA8F0u, 0xFFF6E6u, 0x9A5CE0u, 0x5CC83Cu, 0xFF8A2Eu,
            0xFFF6E6u }.Select(Colour.Linear)];
        figure.Add(Disc(radius, 0.06f), new(0xFFFFFF)
        { Pattern = (p, _) => colours[(int)((MathF.Atan2(p.Y, p.X) / MathF.Tau + 1) * 16) % 8], Gloss = 0.3f }, pose);
        figure.Add(Ring(radius * 1.04f, radius * 0.075f), Fabric.Gold, pose);
        figure.Add(Shape.Ball(new(0, 0, 0.08f), new Vector3(radius * 0.17f, radius * 0.17f, 0.09f)), Fabric.Gold, pose);
        for (var i = 0; i < 16; i++)
        {
            var (y, x) = MathF.SinCos(i * MathF.Tau / 16);
            figure.Add(Shape.Ball(new(x * radius * 1.04f, y * radius * 1.04f, radius * 0.075f), radius * 0.045f),
                new(0xFFF8D8) { Glow = 0.9f }, pose);
        }

        static Shape Disc(float radius, float half) => new(p => MathF.Max(new Vector2(p.X, p.Y).Length() - radius, MathF.Abs(p.Z) - half),
            Vector3.Zero, radius + half);
        static Shape Ring(float radius, float thick) => Shape.Ring(Vector3.Zero, radius, radius, thick);
    }

    public static void Coin(this Figure figure, Pose pose, float radius = 0.15f)
    {
        figure.Add(Shape.Ball(Vector3.Zero, new Vector3(radius, radius, 0.045f)), new(0xFFD24A) { Gloss = 0.9f, Glow = 0.15f }, pose);
        figure.Add(Shape.Ring(Vector3.Zero, radius * 0.92f, radius * 0.92f, 0.026f), Fabric.Gold, pose);
    }

    public static void Stopwatch(this Figure figure, Pose pose)
    {
        figure.Add(Shape.Ball(Vector3.Zero, new Vector3(0.23f, 0.23f, 0.09f)), new(0xFFC42E) { Gloss = 0.5f }, pose);
        figure.Add(Shape.Limb(new(0, 0.20f, 0), new(0, 0.30f, 0), 0.045f, 0.06f), Fabric.Steel, pose);
        figure.Add(Shape.Ball(new(0, 0, 0.05f), new Vector3(0.18f, 0.18f, 0.055f)), new(0xFFFFFF) { Pattern = Dial, Gloss = 0.4f }, pose);

        static Vector3 Dial(Vector3 p, Vector3 face)
        {
            var hand = MathF.Abs(p.X - p.Y * 0.5f) < 0.014f && p.Y is > -0.02f and < 0.12f;
            var marks = new Vector2(p.X, p.Y).Length() > 0.13f && MathF.Cos(MathF.Atan2(p.Y, p.X) * 12) > 0.75f;
            return hand ? new(0.8f, 0.05f, 0.04f) : marks ? new(0.1f, 0.1f, 0.2f) : face;
        }
    }

    /// <summary>Adds a cup of cocoa with cream.</summary>
    public static void Mug(this Figure figure, Pose pose, FigureMaterial china)
    {
        figure.Add(Shape.Drum(Vector3.Zero, 0.20f, 0.23f, 0.23f, 0.05f).Without(Shape.Drum(new(0, 0.20f, 0), 0.18f, 0.20f, 0.14f)), china,
            pose);
        figure.Add(Shape.Drum(new(0, 0.10f, 0), 0.19f, 0.20f, 0.05f), new(0x6A3A22), pose);
        figure.Add(Shape.Ring(new(0.26f, 0, 0), 0.12f, 0.14f, 0.035f), china, pose);
        foreach (var (x, y, z, size) in new[] { (-0.06f, 0.23f, 0.03f, 0.11f), (0.07f, 0.24f, -0.02f, 0.10f),
            (0.01f, 0.32f, 0.01f, 0.09f) })
            figure.Add(Shape.Ball(new(x, y, z), size), new(0xFFFAF0) { Soft = 1 }, pose);
    }

    /// <summary>Adds a full sack, tied at the neck, with a gold coin painted on it.</summary>
    public static void Sack(this Figure figure, Pose pose, float size = 1)
    {
        var body = Shape.Melt(0.25f * size, Shape.Ball(new(0, -0.70f * size, 0), new Vector3(0.72f, 0.70f, 0.55f) * size),
            Shape.Limb(new(0, -0.2f * size, 0), Vector3.Zero, 0.30f * size, 0.11f * size));
        figure.Add(body.Carved(p => 0.016f * MathF.Cos(MathF.Atan2(p.X, p.Z) * 12) * Math.Clamp(1 + p.Y / size, 0, 1), 0.02f),
            new(0xC89A62) { Pattern = Sign }, pose);
        figure.Add(Shape.Drum(new(0, -0.03f * size, 0), 0.14f * size, 0.14f * size, 0.05f * size, 0.04f), new(0x8A5A34), pose);
        figure.Add(Shape.Limb(Vector3.Zero, new(0, 0.16f * size, 0), 0.10f * size,
            0.20f * size).Carved(p => 0.02f * MathF.Cos(MathF.Atan2(p.X, p.Z) * 8), 0.03f), new(0xC89A62), pose);

        Vector3 Sign(Vector3 p, Vector3 cloth)
        {
            var weave = 0.94f + 0.06f * MathF.Sin(p.X * 90) * MathF.Sin(p.Y * 90);
            var at = new Vector2(p.X / size, p.Y / size + 0.72f);
            return (p.Z > 0 && at.Length() is > 0.24f and < 0.30f || p.Z > 0 && MathF.Abs(at.X) + MathF.Abs(at.Y) < 0.14f
                ? new Vector3(0.30f, 0.13f, 0.05f) : cloth) * weave;
        }
    }
}
