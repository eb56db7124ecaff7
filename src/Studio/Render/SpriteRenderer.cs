using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Renders a mesh by ray tracing. It finds the visible surface (position, normal, colour) for several samples of each pixel, computes their
/// light, emphasises edges, and averages the samples.
/// </summary>
public sealed class SpriteRenderer
{
    /// <summary>
    /// Part of the fingerprint of rendered pictures. Increase it with every change of light, edges or patterns that should redraw all of
    /// them.
    /// </summary>
    public const int Version = 1;

    /// <summary>Samples along each side of a pixel, and rays per sample that look for things that shade it.</summary>
    public const int Samples = 4, ScatterRays = 3;

    private const float Away = 40;
    private const float ScatterReach = 2;
    private static readonly Vector3 Snow = Colour.Linear(0xF4F9FF);

    private readonly Triangle[] _triangles;
    private readonly Bvh _bvh;
    private readonly bool _snow;

    private SpriteRenderer(Mesh mesh)
    {
        _triangles = [.. mesh.Triangles];
        _bvh = new Bvh(mesh.Triangles);
        _snow = mesh.Snowy;
    }

    public static Layer Render(Mesh mesh) => new SpriteRenderer(mesh).Picture(mesh);

    private Layer Picture(Mesh mesh)
    {
        var (left, top, width, height) = Frame.Around(mesh.Corners, Layer.Tile, margin: 3);
        var n = Samples;
        var surface = new SurfaceBuffer(width * n, height * n, Layer.Tile * n);
        Parallel.For(0, surface.Height, y =>
        {
            for (var x = 0; x < surface.Width; x++)
            {
                var pixel = new Vector2(left + (x + 0.5f) / n, top + (y + 0.5f) / n);
                var hit = _bvh.Trace(Iso.Ground(pixel, Layer.Tile) + Iso.ToCamera * Away, -Iso.ToCamera, Away * 2);
                if (!hit.Missed) surface.Set(x, y, Away - hit.Distance, Surface(hit, -Iso.ToCamera));
            }
        });
        surface.RoundNormals();

        var light = new Vector3[surface.Width * surface.Height];
        Parallel.For(0, surface.Height, y =>
        {
            for (var x = 0; x < surface.Width; x++)
                if (surface.Has(x, y))
                {
                    var ground = Iso.Ground(new Vector2(left + (x + 0.5f) / n, top + (y + 0.5f) / n), Layer.Tile);
                    var place = ground + Iso.ToCamera * surface.Depth(x, y);
                    light[y * surface.Width + x] = Lit(surface, x, y, place) * surface.EdgeTone(x, y) * Rise(place.Z);
                }
        });
        return new(surface.Reduce(light, n), new(-left, -top));
    }

    /// <summary>Makes the bottom darker and cooler and the top lighter and warmer, so that large walls get a gradient.</summary>
    private Vector3 Rise(float z) => Vector3.Lerp(new(0.86f, 0.89f, 0.96f), new(1.07f, 1.05f, 1.01f),
        Math.Clamp(z / MathF.Max(1, _bvh.Top), 0, 1));

    private SurfacePoint Surface(Hit hit, Vector3 ray)
    {
        ref readonly var t = ref _triangles[hit.Triangle];
        var a = 1 - hit.B - hit.C;
        var normal = Vector3.Normalize(t.A.Normal * a + t.B.Normal * hit.B + t.C.Normal * hit.C);
        if (Vector3.Dot(normal, ray) > 0) normal = -normal;
        var uv = t.A.Uv * a + t.B.Uv * hit.B + t.C.Uv * hit.C;
        var colour = t.Material.At(uv);
        return new(normal, _snow ? Vector3.Lerp(colour, Snow, SnowOn(t.Material, normal, uv)) : colour, t.Material);
    }

    /// <summary>Returns how much snow covers a position, from 0 to 1. On tiled slopes the snow ends in waves above the eave.</summary>
    private static float SnowOn(Material material, Vector3 normal, Vector2 uv)
    {
        if (material.Glow > 0) return 0;
        if (material.BareRows > 0) return Noise.Step(0, 0.25f,
            uv.Y - material.BareRows - 1.6f * Noise.Smooth(new Vector2(uv.X * 4, 0)) + 0.5f);
        return Noise.Step(0.45f, 0.60f, normal.Z);
    }

    private Vector3 Lit(SurfaceBuffer surface, int x, int y, Vector3 place)
    {
        var point = surface.At(x, y);
        var n = Samples;
        var sample = y % n * n + x % n;
        var start = place + point.Normal * 2e-3f;

        var ambient = Vector3.Zero;
        for (var i = 0; i < ScatterRays; i++)
        {
            var direction = Light.ScatterRay(point.Normal, Light.Spread(x / n, y / n, sample * ScatterRays + i, seed: 1));
            var hit = _bvh.Trace(start, direction, ScatterReach);
            ambient += hit.Missed ? Light.Ambient(direction) : Light.Reflected(_triangles[hit.Triangle].Material.Colour);
        }
        var light = ambient / ScatterRays + Light.Soft(point.Normal);
        var highlight = 0f;
        var direct = Light.Direct(point.Normal);
        if (direct.X > 0 && _bvh.Trace(start, Light.SunRay(Light.Spread(x / n, y / n, sample, seed: 2)), Away, any: true).Missed)
        {
            light += direct;
            highlight = Light.Highlight(point.Normal) * point.Material.Gloss;
        }
        return point.Colour * (light * (1 - point.Material.Glow) + new Vector3(point.Material.Glow)) + new Vector3(highlight);
    }
}
