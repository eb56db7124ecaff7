using System.Numerics;

namespace Harborside.Studio;

/// <summary>What lies about on rock, mud and snow.</summary>
public sealed class Northland : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("basaltSteps", () => BasaltSteps(0), () => BasaltSteps(5), () => BasaltSteps(9)),
        .. GridObject.Scenery("crookedStump", () => CrookedStump(0.9f), () => CrookedStump(0.7f), () => CrookedStump(1.05f).Mirrored()),
        .. GridObject.Scenery("mudPuddle", () => MudPuddle(0), () => MudPuddle(2), () => MudPuddle(4)),
        .. GridObject.Scenery("snowdrift", () => Snowdrift(0xE0453A), () => Snowdrift(0x3F7FD0), () => Snowdrift(0x3FA06A)),
    ];

    /// <summary>Columns like stairs; it glows in one crack, and a teaspoon lies on top.</summary>
    private static Mesh BasaltSteps(int seed)
    {
        const float Width = 0.115f;
        var mesh = new Mesh();
        mesh.Ellipsoid(new(0.52f, 0.52f, 0.10f), new(0.16f, 0.16f, 0.14f), Paint.Lamp(0xFFA52E), 10);
        for (var row = -2; row <= 2; row++)
        {
            for (var column = -2; column <= 2; column++)
            {
                var (u, v) = (column + (row % 2 * 0.5f), row * 0.87f);
                if (new Vector2(u, v).Length() > 2.1f || (column, row) is (0, 1))
                    continue;
                var height = 0.12f + (0.11f * (2 - Math.Max(u, v))) + (0.07f * Noise.Hash(column, row, seed));
                mesh.Lathe(new(0.48f + (u * 1.76f * Width), 0.48f + (v * 1.76f * Width), 0),
                    [new(Width, 0), new(Width, height - 0.02f), new(Width * 0.86f, height), new(0, height)],
                    Paint.Plaster(Noise.Hash(row, column, seed) > 0.5f ? 0x5E6474u : 0x6C7284), 6);
            }
        }
        mesh.Ellipsoid(new(0.28f, 0.30f, 0.68f), new(0.05f, 0.035f, 0.015f), Paint.Metal(0xE8EEF4), 8);
        mesh.Beam(new(0.31f, 0.32f, 0.685f), new(0.44f, 0.38f, 0.69f), 0.014f, Paint.Metal(0xE8EEF4));
        return mesh;
    }

    /// <summary>It has a face and red mushrooms, and was here first.</summary>
    private static Mesh CrookedStump(float size)
    {
        var mesh = new Mesh();
        var bark = Paint.Planks(0x8A7460);
        mesh.Lathe(new(0.48f, 0.48f, 0),
            [new(0.25f * size, 0), new(0.17f * size, 0.12f), new(0.15f * size, 0.42f * size), new(0.12f, 0.44f * size), new(0, 0.43f * size)], bark, 14);
        for (var root = 0; root < 6; root++)
        {
            var (sin, cos) = MathF.SinCos((root * MathF.Tau / 6) + 0.4f);
            mesh.Beam(new(0.48f + (cos * 0.12f), 0.48f + (sin * 0.12f), 0.10f), new(0.48f + (cos * 0.34f * size), 0.48f + (sin * 0.34f * size), 0.01f), 0.055f, bark);
        }
        mesh.Beam(new(0.44f, 0.50f, 0.36f * size), new(0.26f, 0.62f, 0.62f * size), 0.055f, bark);
        mesh.Beam(new(0.26f, 0.62f, 0.62f * size), new(0.30f, 0.66f, 0.80f * size), 0.035f, bark);
        mesh.Beam(new(0.52f, 0.42f, 0.36f * size), new(0.70f, 0.30f, 0.58f * size), 0.050f, bark);
        mesh.Beam(new(0.70f, 0.30f, 0.58f * size), new(0.64f, 0.24f, 0.74f * size), 0.032f, bark);
        foreach (var (u, v) in new[] { (0.575f, 0.62f), (0.62f, 0.575f) })
            mesh.Ellipsoid(new(u, v, 0.30f * size), new(0.026f, 0.026f, 0.032f), Paint.Lacquer(0x2A2430), 8);
        mesh.Ellipsoid(new(0.61f, 0.61f, 0.20f * size), new(0.045f, 0.045f, 0.014f), Paint.Dark, 8);
        foreach (var (u, v, z) in new[] { (0.70f, 0.44f, 0.10f), (0.74f, 0.52f, 0.05f), (0.66f, 0.40f, 0.20f) })
        {
            mesh.Lathe(new(u, v, 0), [new(0.016f, 0), new(0.016f, z)], Paint.White, 8);
            mesh.Ellipsoid(new(u, v, z), new(0.050f, 0.050f, 0.034f), Paint.Lacquer(0xE0402E), 10);
        }
        return mesh;
    }

    /// <summary>It bubbles; one of the bubbles is a frog.</summary>
    private static Mesh MudPuddle(int turn)
    {
        var mesh = new Mesh();
        var mud = Paint.Lacquer(0x7E5232);
        mesh.Lathe(new(0.5f, 0.5f, 0), [new(0.46f, 0), new(0.43f, 0.035f), new(0.37f, 0.030f)], Paint.Plaster(0xC89A68), 26);
        mesh.Lathe(new(0.5f, 0.5f, 0), [new(0.39f, 0.024f), new(0, 0.026f)], mud, 26);
        for (var bubble = 0; bubble < 3; bubble++)
        {
            var (sin, cos) = MathF.SinCos((bubble * 2.1f) + turn);
            var (place, size) = (new Vector3(0.5f + (cos * 0.19f), 0.5f + (sin * 0.19f), 0.03f), 0.11f - (bubble * 0.02f));
            mesh.Ellipsoid(place, new(size, size, size * 0.95f), Paint.Lacquer(bubble == 0 ? 0x7DB538u : 0x9A6A42), 14);
            if (bubble > 0)
                continue;
            foreach (var side in new[] { -1, 1 })
            {
                var eye = place + new Vector3(0.055f + (side * 0.045f), 0.055f - (side * 0.045f), size * 0.80f);
                mesh.Ellipsoid(eye, new(0.036f), Paint.White, 10);
                mesh.Ellipsoid(eye + new Vector3(0.020f, 0.020f, 0.010f), new(0.018f), Paint.Dark, 8);
            }
        }
        mesh.Smoke(new(0.5f, 0.5f, 0.16f));
        return mesh;
    }

    /// <summary>A sledge and a ski are under it, and a mitten waves.</summary>
    private static Mesh Snowdrift(uint wool)
    {
        var mesh = new Mesh();
        var snow = Paint.Plaster(0xF4FAFF);
        mesh.Ellipsoid(new(0.46f, 0.48f, 0), new(0.40f, 0.36f, 0.30f), snow, 20);
        mesh.Ellipsoid(new(0.66f, 0.62f, 0), new(0.28f, 0.28f, 0.18f), snow, 18);
        mesh.Ellipsoid(new(0.30f, 0.68f, 0), new(0.20f, 0.20f, 0.13f), snow, 16);
        mesh.Beam(new(0.70f, 0.40f, 0.10f), new(0.92f, 0.30f, 0.16f), 0.035f, Paint.Lacquer(0xE0453A));
        mesh.Beam(new(0.92f, 0.30f, 0.16f), new(0.95f, 0.29f, 0.26f), 0.035f, Paint.Lacquer(0xE0453A));
        mesh.Beam(new(0.34f, 0.30f, 0.20f), new(0.24f, 0.18f, 0.60f), 0.040f, Paint.Lacquer(0xFFC83C));
        mesh.Lathe(new(0.50f, 0.52f, 0.26f), [new(0.050f, 0), new(0.054f, 0.07f), new(0.040f, 0.08f)], Paint.White, 12);
        mesh.Ellipsoid(new(0.50f, 0.52f, 0.40f), new(0.062f, 0.050f, 0.090f), Paint.Plaster(wool), 12);
        mesh.Ellipsoid(new(0.565f, 0.465f, 0.375f), new(0.026f, 0.026f, 0.044f), Paint.Plaster(wool), 10);
        return mesh;
    }
}
