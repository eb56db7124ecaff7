using System.Numerics;

namespace Harborside.Studio;

/// <summary>Heights of mountains, on land that can't be built on.</summary>
public sealed class Terrain : Field
{
    /// <summary>Number of tiles by which a position appears moved up the screen for each tile of height.</summary>
    public const float Lift = 2 * Iso.HeightScale;

    private readonly DistanceField _area;
    private readonly Surface _soil;

    public Terrain(IslandMap map)
        : base(map.SizeU, map.SizeV)
    {
        _soil = map.Soil;
        _area = new(map.SizeU, map.SizeV, map.IsMountain);
        // Islands of mud have a volcano. Islands of sand only have dunes (DuneSea).
        if (_soil == Surface.Mud) Volcano = Volcano.Find(map, _area);
        else if (_soil == Surface.Snow) Snowy = map.Mountains.ToDictionary(mountain => mountain, mountain => new SnowyMountain(map, mountain, _area.At));
        else if (_soil != Surface.Sand && map.Mountains.Count > 0) Crags = new(map.Mountains, _area);
        Parallel.For(0, Values.Length, i =>
        {
            var p = PlaceOf(i);
            if (Volcano is not null) Values[i] = Volcano.HeightAt(p);
            else if (_soil == Surface.Snow) Values[i] = Snowy.Values.Select(mountain => mountain.Values[i]).DefaultIfEmpty().Max();
            else if (_area.Values[i] > 0) Values[i] = MathF.Max(HeightAt(p), Crags?.HeightAt(p) ?? 0);
        });
        Highest = Values.Max();
    }

    public float Highest { get; }

    /// <summary>Bare rock above the slopes.</summary>
    public Crags? Crags { get; }

    public Volcano? Volcano { get; }

    public IReadOnlyDictionary<Mountain, SnowyMountain> Snowy { get; } = new Dictionary<Mountain, SnowyMountain>();

    /// <summary>Returns the distance from the edge of a mountain; negative outside.</summary>
    public float InsideAt(Vector2 p) => _area.At(p);

    public Vector3 Normal(Vector2 p)
    {
        const float e = 1f / Cells;
        return Vector3.Normalize(new(At(p - new Vector2(e, 0)) - At(p + new Vector2(e, 0)),
            At(p - new Vector2(0, e)) - At(p + new Vector2(0, e)), 2 * e));
    }

    /// <summary>Returns the normal without rounded ridges.</summary>
    public Vector3 SharpNormal(Vector2 p)
    {
        const float e = 0.03f;
        return Vector3.Normalize(new(HeightAt(p - new Vector2(e, 0)) - HeightAt(p + new Vector2(e, 0)),
            HeightAt(p - new Vector2(0, e)) - HeightAt(p + new Vector2(0, e)), 2 * e));
    }

    public float HeightAt(Vector2 p)
    {
        var inside = _area.At(p);
        return inside <= 0 || _soil == Surface.Sand ? 0 : 0.75f * Noise.Step(0, 2.2f, inside) * (0.5f + Noise.Smooth(p * 0.6f, 35));
    }
}
