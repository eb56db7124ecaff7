using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>The solids of mountains and dunes: rock breaks into faces, sand is smooth.</summary>
public sealed class MountainMesh(Terrain terrain, Earth earth)
{
    // Tiles between two corners of a face, and how much they differ in height.
    private const float Face = 0.36f, Rough = 0.30f;

    // What is lower stays below the ground, so that a mountain rises at once.
    private const float Foot = 0.25f;

    // Around lava, faces are halved so often; what is hotter shines.
    private const int Halvings = 5;
    private const float Near = -1, Molten = 0.30f;

    private readonly Material _lava = new(Vector3.One) { Glow = 0.92f, Pattern = (p, _) => Surfaces.Lava(terrain.Lava.At(p), p) };

    public Mesh BuildRock(SKRectI area)
    {
        var (columns, rows) = ((int)((area.Width + 1) / Face), (int)((area.Height + 1) / Face));
        var corners = new Vector3[columns + 1, rows + 1];
        for (var x = 0; x <= columns; x++)
            for (var y = 0; y <= rows; y++)
            {
                var p = new Vector2(area.Left, area.Top) - new Vector2(0.5f)
                    + Face * new Vector2(x + 0.6f * Noise.Hash(x, y, 31), y + 0.6f * Noise.Hash(x, y, 32));
                var height = terrain.HeightAt(p);
                // Lava has smoothed its way.
                var rough = Rough * MathF.Min(1, height / 1.5f) * (terrain.Lava.At(p) > -1.5f ? 0.25f : 1);
                corners[x, y] = new(p, height - Foot + rough * (Noise.Hash(x, y, 33) - 0.5f));
            }
        var mesh = new Mesh();
        for (var x = 0; x < columns; x++)
            for (var y = 0; y < rows; y++)
            {
                var (a, b, c, d) = (corners[x, y], corners[x + 1, y], corners[x + 1, y + 1], corners[x, y + 1]);
                // Ridges run where corners are high.
                if (a.Z + c.Z > b.Z + d.Z)
                {
                    AddFace(mesh, a, b, c);
                    AddFace(mesh, a, c, d);
                }
                else
                {
                    AddFace(mesh, a, b, d);
                    AddFace(mesh, b, c, d);
                }
            }
        return mesh;
    }

    public Mesh BuildDune(SKRectI area)
    {
        const int cells = 12;
        var mesh = new Mesh();
        // Traced things turn out brighter and stronger than painted ground.
        var sand = new Material(Vector3.One)
        {
            Pattern = (p, _) => Colour.Saturate(Surfaces.ColourOf(Surface.Sand, p), 0.82f) * new Vector3(0.84f, 0.80f, 0.82f),
        };
        for (var y = 0; y < area.Height * cells; y++)
            for (var x = 0; x < area.Width * cells; x++)
            {
                var (a, b, c, d) = (Corner(x, y), Corner(x + 1, y), Corner(x + 1, y + 1), Corner(x, y + 1));
                mesh.AddAboveGround([a, b, c], sand);
                mesh.AddAboveGround([a, c, d], sand);
            }
        return mesh;

        Vertex Corner(int x, int y)
        {
            var p = new Vector2(area.Left + x / (float)cells, area.Top + y / (float)cells);
            return new(new(p, terrain.At(p) - 0.03f), terrain.Normal(p), p);
        }
    }

    private void AddFace(Mesh mesh, Vector3 a, Vector3 b, Vector3 c)
    {
        if (MathF.Max(a.Z, MathF.Max(b.Z, c.Z)) <= 0) return;
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        if (normal.Z < 0) normal = -normal;
        var middle = (a + b + c) / 3;
        var rock = RockAt(middle, normal);
        Add(a, b, c, terrain.Lava.At(middle.X, middle.Y) > Near ? Halvings : 0);

        void Add(Vector3 a, Vector3 b, Vector3 c, int halvings)
        {
            if (halvings > 0)
            {
                var (ab, bc, ca) = ((a + b) / 2, (b + c) / 2, (c + a) / 2);
                Add(a, ab, ca, halvings - 1);
                Add(ab, b, bc, halvings - 1);
                Add(ca, bc, c, halvings - 1);
                Add(ab, bc, ca, halvings - 1);
                return;
            }
            var middle = (a + b + c) / 3;
            if (terrain.Lava.At(middle.X, middle.Y) > Molten) mesh.AddAboveGround([Liquid(a), Liquid(b), Liquid(c)], _lava);
            else mesh.AddAboveGround([Solid(a), Solid(b), Solid(c)], rock);
        }

        Vertex Solid(Vector3 place) => new(place, normal, new(place.X - place.Y, place.Z));

        Vertex Liquid(Vector3 place) => new(place, normal, new(place.X, place.Y));
    }

    private Material RockAt(Vector3 place, Vector3 normal)
    {
        var p = new Vector2(place.X, place.Y);
        var summit = place.Z / terrain.Highest;
        var chance = Noise.Hash((int)(p.X * 50), (int)(p.Y * 50), 39);
        var isCovered = normal.Z + 0.12f * (Noise.Cloud(p * 0.8f, 40) - 0.5f) > float.Lerp(earth.Bare.Foot, earth.Bare.Summit, summit);
        var colour = isCovered ? earth.Cover
            : Vector3.Lerp(earth.Slope, earth.Summit, Noise.Step(0.2f, 0.9f, summit + 0.2f * (chance - 0.5f)));
        // Sunny and dark sides differ more than on houses, so that a mountain can be read from afar.
        colour *= (0.95f + 0.10f * chance) * (0.70f + 0.44f * MathF.Max(0, Vector3.Dot(normal, Light.ToSun)));
        return new(colour) { Pattern = isCovered ? null : Strata };
    }

    private static Vector3 Strata(Vector2 place, Vector3 colour)
    {
        var layers = Noise.Smooth(new(place.X * 0.7f, place.Y * 6 + 2 * Noise.Smooth(place * 0.8f, 41)), 42);
        var crack = (1 - Noise.Step(0.015f, 0.05f, Noise.Cell(place * new Vector2(1.3f, 1.9f), 43).Edge))
            * Noise.Step(0.5f, 0.7f, Noise.Cloud(place * 0.6f, 44));
        return colour * (0.90f + 0.20f * layers) * (1 - 0.14f * crack);
    }
}
