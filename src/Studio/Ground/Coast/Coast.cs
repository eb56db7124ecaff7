using System.Numerics;

namespace Harborside.Studio;

/// <summary>Where the land of an island ends and where its turf does, and how high the banks between turf and beach are.</summary>
public sealed class Coast
{
    private readonly Surface _soil;
    private readonly Earth _earth;

    public Coast(IslandMap map, Earth earth)
    {
        (_soil, _earth) = (map.Soil, earth);
        IsFrayed = _soil == Surface.Grass && map.IsSandy;
        Land = FindLand(map);
        Turf = new(map.SizeU, map.SizeV, (u, v) => map[u, v] is not (Surface.Water or Surface.Beach), 71, isCoast: true);
        FreshWater? fresh = null;
        if (_soil == Surface.Snow)
        {
            // Ice doesn't part a bay from the sea.
            fresh = new(map, p => -Land.At(p));
            Floes = new(map.SizeU, map.SizeV);
            Freeze(Floes);
        }
        if (_soil == Surface.Sand && map.Spits.Count == 0) HeapUp();
        if (_soil == Surface.Grass) Undermine();
        Shoals.Lay(map, Land);
        // On a volcano all springs are hot.
        River = _soil == Surface.Mud ? null : RiverHead.Find(map);
        River?.Narrow(Land);
        River?.Narrow(Turf);
        Fresh = fresh ?? new(map, OffshoreAt);
    }

    /// <summary>How far it is from the waterline.</summary>
    public DistanceField Land { get; }

    /// <summary>How deep a place lies within turf, which may hang over the sea.</summary>
    public DistanceField Turf { get; }

    /// <summary>How deep it lies within ice that drifts.</summary>
    public Field? Floes { get; }

    public RiverHead? River { get; }

    public FreshWater Fresh { get; }

    /// <summary>On islets, turf lies on the sand like a carpet and has no banks (<see cref="Fringe"/>).</summary>
    public bool IsFrayed { get; }

    public static DistanceField FindLand(IslandMap map) =>
        new(map.SizeU, map.SizeV, (u, v) => map[u, v] != Surface.Water, isCoast: true);

    /// <summary>How deep a place lies within turf, as far as there is land.</summary>
    public float TurfAt(Vector2 p) => MathF.Min(Turf.At(p), Land.At(p));

    /// <summary>Tiles from the waterline out to sea; negative on land. Banks of turf are steep: no wave climbs them.</summary>
    public float OffshoreAt(Vector2 p)
    {
        const float steepness = 6;
        return -MathF.Max(Land.At(p), MathF.Min(steepness * TurfAt(p - new Vector2(BankAt(p))), steepness));
    }

    /// <summary>The same to the nearest floe, if that is nearer.</summary>
    public float OpenWaterAt(Vector2 p) => MathF.Min(OffshoreAt(p), Floes?.At(p) is > -1 and var floe ? -3 * floe : float.MaxValue);

    /// <summary>How much of the bank below the turf can be seen. Where there is no beach, the land ends in cliffs.</summary>
    public float BankAt(Vector2 p)
    {
        if (IsFrayed || _soil == Surface.Sand) return _earth.Lip * StepAt(p);
        if (_soil == Surface.Snow) return float.Lerp(_earth.Cliffs, _earth.Lip, Fresh.ShareAt(p));
        var lip = _earth.Lip;
        if (_soil == Surface.Grass)
        {
            // It runs out where the turf draws back from the beach.
            var aside = new Vector2(1.06f, -1.06f);
            var ends = Noise.Step(-1.5f, -1.05f, MathF.Min(TurfAt(p + aside), TurfAt(p - aside)));
            lip *= ends * (0.35f + 0.55f * Noise.Step(0.3f, 0.7f, Noise.Smooth(p * 0.17f, 20)));
        }
        var cliff = _soil == Surface.Mud ? _earth.Cliffs * (0.45f + 1.15f * Noise.Smooth(p * 0.21f, 22)) : _earth.Cliffs;
        return float.Lerp(lip, cliff, Noise.Step(0.45f, 0.15f, Land.At(p) - Turf.At(p)));
    }

    /// <summary>From 0 to 1: how high the step is between a desert or a carpet of turf and the beach. Most of it has slid down.</summary>
    public float StepAt(Vector2 p) => Noise.Step(0.50f, _soil == Surface.Sand ? 0.74f : 0.64f, Noise.Cloud(p * 0.17f, 12));

    /// <summary>From 0 to 1: how dark the edge of the turf makes what lies below it.</summary>
    public float ShadeAt(Vector2 p) => Noise.Step(-0.30f, 0.02f, TurfAt(new(p.X - 0.03f, p.Y - 0.20f)));

    /// <summary>Lays a shelf of ice along the shore, and floes before it.</summary>
    private void Freeze(Field floes)
    {
        for (var i = 0; i < Land.Values.Length; i++)
        {
            floes.Values[i] = IceShore.FloeAt(floes.PlaceOf(i), -Land.Values[i]);
            Land.Values[i] += IceShore.ReachAt(Land.PlaceOf(i));
        }
    }

    /// <summary>The sea heaps up spits of sand before a desert, where the map names none.</summary>
    private void HeapUp()
    {
        for (var i = 0; i < Land.Values.Length; i++)
            Land.Values[i] += 2.4f * Noise.Step(0.58f, 0.84f, Noise.Smooth(Land.PlaceOf(i) * 0.19f, 17));
    }

    /// <summary>Rivers left sand in their bends, and undermined the turf elsewhere.</summary>
    private void Undermine()
    {
        for (var i = 0; i < Turf.Values.Length; i++)
            Turf.Values[i] -= 1.1f * Noise.Step(0.48f, 0.72f, Noise.Smooth(Land.PlaceOf(i) * 0.36f, 18))
                * Noise.Step(1.7f, 0.7f, Land.Values[i]);
        Turf.Blur(DistanceField.Cells / 2);
    }
}
