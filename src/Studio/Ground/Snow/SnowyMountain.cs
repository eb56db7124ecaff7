using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Heights of a mountain covered with snow. Ridges run from its summits far out into the plain, where they are low enough for building on
/// level ground.
/// </summary>
public sealed class SnowyMountain : Field
{
    // Number of tiles by which its slopes extend into land that can be built on.
    private const int Foot = 3;

    // Height up to which the mountain fades into the ground.
    private const float Soft = 0.35f;

    // Lower summits: offset to the right and to the front of the main one, width and height, all relative to those of the main summit.
    private static readonly (float Right, float Down, float Size, float Height)[] Shoulders =
        [(-0.40f, 0.02f, 0.66f, 0.62f), (0.36f, -0.06f, 0.62f, 0.70f), (0.14f, 0.36f, 0.50f, 0.32f)];

    // From deep shade to full sun.
    private static readonly Vector3 Dark = new(0.50f, 0.66f, 1.04f), Pale = new(0.86f, 0.94f, 1.10f), Sunny = new(1.05f, 1.08f, 1.15f);

    private static readonly Vector3 Rock = Colour.Linear(0x7287BE);

    private readonly List<SnowyPeak> _peaks = [];
    private readonly float _height;
    private readonly SKRectI _area;
    private readonly Func<Vector2, float> _inside;

    /// <param name="inside">Distance from the edge of the land that can't be built on, positive inside.</param>
    public SnowyMountain(IslandMap map, Mountain mountain, Func<Vector2, float> inside)
        : base(map.SizeU, map.SizeV)
    {
        _inside = inside;
        _area = SKRectI.Inflate(mountain.Area, Foot + 2, Foot + 2);
        var summit = mountain.Tiles.SelectMany(tile => new[] { new Vector2(tile.U, tile.V), new Vector2(tile.U + 0.5f, tile.V + 0.5f) })
            .MaxBy(inside);
        var reach = inside(summit);
        _height = reach * (mountain.IsHigh ? 1.9f : 0.7f);
        _peaks.Add(new(summit, reach + Foot, _height, mountain.Tiles.Count));
        if (mountain.IsHigh)
            foreach (var (right, down, size, share) in Shoulders)
                _peaks.Add(new(
                    summit + reach * new Vector2(right + down, down - right), size * (reach + Foot), share * _height, _peaks[^1].Seed + 2));
        Parallel.For(0, Values.Length, i => Values[i] = HighestAt(PlaceOf(i)).Height);
    }

    public Mesh Build()
    {
        const int cells = 25;
        var corners = new Vertex[_area.Width * cells + 1, _area.Height * cells + 1];
        Parallel.For(0, corners.GetLength(0), x =>
        {
            for (var y = 0; y < corners.GetLength(1); y++)
            {
                var p = new Vector2(_area.Left, _area.Top) + new Vector2(x, y) / cells;
                corners[x, y] = new(new(p, HighestAt(p).Height - 0.01f), NormalAt(p), p);
            }
        });
        var mesh = new Mesh();
        var snow = new Material(Vector3.One) { Pattern = (p, _) => ColourAt(p) };
        for (var x = 1; x < corners.GetLength(0); x++)
            for (var y = 1; y < corners.GetLength(1); y++)
            {
                mesh.AddAboveGround([corners[x - 1, y - 1], corners[x, y - 1], corners[x, y]], snow);
                mesh.AddAboveGround([corners[x - 1, y - 1], corners[x, y], corners[x - 1, y]], snow);
            }
        return mesh;
    }

    /// <summary>Makes the foot transparent, so that it fades into level snow.</summary>
    public SKColor Blend(SKColor colour, Vector2 level) =>
        colour.WithAlpha((byte)(colour.Alpha * Noise.Step(0.01f, Soft, FindSeen(level, 0.16f).Rise)));

    /// <summary>Leaves only what hides buildings behind the mountain, without its foot, where the player can build.</summary>
    public SKColor Raise(SKColor colour, Vector2 level) =>
        colour.WithAlpha((byte)(colour.Alpha * Noise.Step(0, 0.7f, _inside(FindSeen(level, 0.05f).Place))));

    private (float Rise, Vector2 Place) FindSeen(Vector2 level, float near)
    {
        var rise = FindRise(level, _height);
        // Ridges have sharper outlines than the field of heights, so neighbouring positions count too.
        if (rise < Soft)
            foreach (var away in new Vector2[] { new(near, -near), new(-near, near), new(near, near) })
                if (FindRise(level + away, _height) is var beside && beside > rise) (rise, level) = (beside, level + away);
        return (rise, level + new Vector2(rise));
    }

    private Vector3 ColourAt(Vector2 p)
    {
        var normal = NormalAt(p);
        var sun = Vector3.Dot(normal, Light.ToSun);
        // Bare rock on steep sides, except in chutes filled with snow.
        var (_, peak) = HighestAt(p);
        var rock = Noise.Step(0.52f, 0.46f, normal.Z + 0.40f * (peak.ChuteAt(p) - 0.5f)) * Noise.Step(0.75f, 0.35f, sun);
        return Vector3.Lerp(Snowfield.ColourAt(p), Rock, 0.85f * rock)
            * Vector3.Lerp(Vector3.Lerp(Dark, Pale, Noise.Step(0.15f, 0.65f, sun)), Sunny, Noise.Step(0.65f, 0.92f, sun));
    }

    private Vector3 NormalAt(Vector2 p)
    {
        const float e = 0.03f;
        return Vector3.Normalize(new(HighestAt(p - new Vector2(e, 0)).Height - HighestAt(p + new Vector2(e, 0)).Height,
            HighestAt(p - new Vector2(0, e)).Height - HighestAt(p + new Vector2(0, e)).Height, 2 * e));
    }

    private (float Height, SnowyPeak Peak) HighestAt(Vector2 p)
    {
        var highest = (Height: 0f, Peak: _peaks[0]);
        foreach (var peak in _peaks)
            if (peak.HeightAt(p) is var height && height > highest.Height) highest = (height, peak);
        return highest;
    }
}
