using System.Numerics;

namespace Harborside.Studio;

/// <summary>Colours of dry land above its banks: soil and rock, hills and dunes, footpaths, frozen streams and hot springs.</summary>
public sealed class Topsoil
{
    private readonly Surface _soil;
    private readonly (Surface Surface, DistanceField Field)[] _patches;
    private readonly RockyGround? _rocky;
    private readonly DuneSea? _dunes;
    private readonly Drifts? _drifts;
    private readonly Paths _paths;

    public Topsoil(IslandMap map, Earth earth, Terrain terrain, Coast coast)
    {
        _soil = map.Soil;
        _patches = [.. map.Soils.Skip(1).Where(surface => surface != Surface.Rock).Select(surface => (surface, Find(surface)))];
        (Springs, _paths) = (new(map), new(map));
        // On a cold island, snow covers the rock.
        if (map.Soils.Contains(Surface.Rock) && _soil != Surface.Snow)
        {
            Rock = Find(Surface.Rock);
            _rocky = new(Rock, earth, terrain);
        }
        if (_soil == Surface.Grass && map != IslandMap.Meadow)
            Downs = new(map, HillTones.Grass, p => MathF.Min(MathF.Min(coast.TurfAt(p), -terrain.InsideAt(p)), 1.2f - (Rock?.At(p) ?? -9)));
        if (map.Streams.Count > 0) Stream = new(map);
        if (_soil == Surface.Snow)
        {
            _drifts = new(map);
            // There are no hills where the map has snowdrifts.
            Downs = new(map, HillTones.Snow, p => MathF.Min(MathF.Min(coast.Turf.At(p) - 0.8f, -terrain.InsideAt(p) - 1),
                MathF.Min(-(Stream?.At(p) ?? -9), map.Crests.Select(crest => MathF.Abs(crest.Measure(p).Beside)).DefaultIfEmpty(9).Min() - 3)));
        }
        if (_soil == Surface.Sand && map.Crests.Count > 0)
        {
            _dunes = new(map, p => coast.TurfAt(p) - 0.8f);
            Oasis = new(map);
        }

        DistanceField Find(Surface surface) => new(map.SizeU, map.SizeV, (u, v) => map[u, v] == surface, 91);
    }

    /// <summary>Distance from the edge of level rock, positive inside.</summary>
    public DistanceField? Rock { get; }

    public Downs? Downs { get; }

    public Oasis? Oasis { get; }

    public FrozenStream? Stream { get; }

    public HotSprings Springs { get; }

    /// <param name="inside">Distance of the position from the edge of the turf, which is brighter.</param>
    public Vector3 ColourAt(Vector2 p, float inside)
    {
        var seen = Downs?.SeenAt(p) ?? p;
        var colour = _rocky?.ColourAt(seen, SoilAt) ?? SoilAt(seen);
        if (Downs is not null) colour = Downs.Light(p, seen, colour);
        return Vector3.Lerp(colour * 1.22f, colour, Noise.Step(0, 0.07f, inside));
    }

    private Vector3 SoilAt(Vector2 p)
    {
        if (_dunes is not null) p = _dunes.FindSeen(p);
        var colour = Surfaces.ColourOf(_soil, p);
        if (_dunes is not null) colour = _dunes.Light(colour, p);
        foreach (var (surface, field) in _patches)
        {
            var amount = Noise.Step(-0.07f, 0.07f, field.At(p) + (Noise.Smooth(p * 7, 21) - 0.5f) * 0.22f);
            if (amount > 0) colour = Vector3.Lerp(colour, Surfaces.ColourOf(surface, p), amount);
        }
        if (_drifts is not null) colour = _drifts.Over(colour, p);
        if (Stream is not null) colour = Stream.Over(colour, p);
        // Paths through ash are fainter.
        return Springs.Over(p, Vector3.Lerp(colour, _paths.Over(colour, p), _soil == Surface.Mud ? 0.42f : 1));
    }
}
