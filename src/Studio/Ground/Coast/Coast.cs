using System.Numerics;

namespace Harborside.Studio;

/// <summary>Computes where the land and the turf of an island end, and how high the banks between turf and beach are.</summary>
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
            // Ice shelves must not separate a bay from the sea.
            fresh = new(map, p => -Land.At(p));
            Floes = new(map.SizeU, map.SizeV);
            Freeze(Floes);
        }
        if (_soil == Surface.Sand && map.Spits.Count == 0) HeapUp();
        if (_soil == Surface.Grass) Undermine();
        Shoals.Lay(map, Land);
        // A volcanic island has only hot springs.
        River = _soil == Surface.Mud ? null : RiverHead.Find(map);
        River?.Narrow(Land);
        River?.Narrow(Turf);
        Fresh = fresh ?? new(map, OffshoreAt);
    }

    /// <summary>Distance from the waterline; positive on land.</summary>
    public DistanceField Land { get; }

    /// <summary>Distance from the edge of the turf; positive inside. Turf may extend over the sea.</summary>
    public DistanceField Turf { get; }

    /// <summary>Distance from the edge of ice floes; positive inside.</summary>
    public Field? Floes { get; }

    public RiverHead? River { get; }

    public FreshWater Fresh { get; }

    /// <summary>Whether turf ends gradually on the sand, without banks, as on islets (<see cref="Fringe"/>).</summary>
    public bool IsFrayed { get; }

    public static DistanceField FindLand(IslandMap map) =>
        new(map.SizeU, map.SizeV, (u, v) => map[u, v] != Surface.Water, isCoast: true);

    /// <summary>Returns the distance from the edge of turf that is above land.</summary>
    public float TurfAt(Vector2 p) => MathF.Min(Turf.At(p), Land.At(p));

    /// <summary>
    /// Returns the distance from the waterline out to sea in tiles; negative on land. It drops fast on banks of turf, because waves can't
    /// climb them.
    /// </summary>
    public float OffshoreAt(Vector2 p)
    {
        const float steepness = 6;
        return -MathF.Max(Land.At(p), MathF.Min(steepness * TurfAt(p - new Vector2(BankAt(p))), steepness));
    }

    /// <summary>Returns the distance from the waterline or the nearest floe, whichever is nearer.</summary>
    public float OpenWaterAt(Vector2 p) => MathF.Min(OffshoreAt(p), Floes?.At(p) is > -1 and var floe ? -3 * floe : float.MaxValue);

    /// <summary>Returns the visible height of the bank below the turf. Where there is no beach, it is that of the cliffs.</summary>
    public float BankAt(Vector2 p)
    {
        if (IsFrayed || _soil == Surface.Sand) return _earth.Lip * StepAt(p);
        if (_soil == Surface.Snow) return float.Lerp(_earth.Cliffs, _earth.Lip, Fresh.ShareAt(p));
        var lip = _earth.Lip;
        if (_soil == Surface.Grass)
        {
            // Banks end where the edge of the turf is set back from the beach.
            var aside = new Vector2(1.06f, -1.06f);
            var ends = Noise.Step(-1.5f, -1.05f, MathF.Min(TurfAt(p + aside), TurfAt(p - aside)));
            lip *= ends * (0.35f + 0.55f * Noise.Step(0.3f, 0.7f, Noise.Smooth(p * 0.17f, 20)));
        }
        var cliff = _soil == Surface.Mud ? _earth.Cliffs * (0.45f + 1.15f * Noise.Smooth(p * 0.21f, 22)) : _earth.Cliffs;
        return float.Lerp(lip, cliff, Noise.Step(0.45f, 0.15f, Land.At(p) - Turf.At(p)));
    }

    /// <summary>
    /// Returns the height (0 to 1) of the step between a desert or turf without banks and the beach. In most places it has collapsed.
    /// </summary>
    public float StepAt(Vector2 p) => Noise.Step(0.50f, _soil == Surface.Sand ? 0.74f : 0.64f, Noise.Cloud(p * 0.17f, 12));

    /// <summary>Returns how much the edge of the turf darkens the ground below it, from 0 to 1.</summary>
    public float ShadeAt(Vector2 p) => Noise.Step(-0.30f, 0.02f, TurfAt(new(p.X - 0.03f, p.Y - 0.20f)));

    /// <summary>Adds ice shelves along the shore, and floes in front of them.</summary>
    private void Freeze(Field floes)
    {
        for (var i = 0; i < Land.Values.Length; i++)
        {
            floes.Values[i] = IceShore.FloeAt(floes.PlaceOf(i), -Land.Values[i]);
            Land.Values[i] += IceShore.ReachAt(Land.PlaceOf(i));
        }
    }

    /// <summary>Adds spits of sand at the coast of a desert, if the map has none.</summary>
    private void HeapUp()
    {
        for (var i = 0; i < Land.Values.Length; i++)
            Land.Values[i] += 2.4f * Noise.Step(0.58f, 0.84f, Noise.Smooth(Land.PlaceOf(i) * 0.19f, 17));
    }

    /// <summary>Moves the edge of the turf inland in some places near the water, which leaves sand there.</summary>
    private void Undermine()
    {
        for (var i = 0; i < Turf.Values.Length; i++)
            Turf.Values[i] -= 1.1f * Noise.Step(0.48f, 0.72f, Noise.Smooth(Land.PlaceOf(i) * 0.36f, 18))
                * Noise.Step(1.7f, 0.7f, Land.Values[i]);
        Turf.Blur(DistanceField.Cells / 2);
    }
}
