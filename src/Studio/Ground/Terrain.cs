using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// How high mountains and dunes are, where nobody builds. They rise towards the player and stay below the far edge of the ground that is
/// theirs, so that they never cover a tile on which something may stand.
/// </summary>
public sealed class Terrain : Field
{
    /// <summary>How many tiles up the screen's diagonal a place seems to be that is lifted by one.</summary>
    public const float Lift = 2 * Iso.HeightScale;

    // How far a mountain of height 1 reaches.
    private const float PeakWidth = 1.15f;

    private static readonly (int X, int Y, float Step)[] Neighbours =
        [(1, 0, 1), (0, 1, 1), (1, 1, 1.414f), (-1, 1, 1.414f), (2, 1, 2.236f), (-2, 1, 2.236f), (1, 2, 2.236f), (-1, 2, 2.236f)];

    /// <param name="soil">Sand makes dunes, and mud is what a volcano leaves.</param>
    public Terrain(IslandMap map, Surface soil)
        : base(map.SizeU, map.SizeV)
    {
        Lava = new(map.SizeU, map.SizeV);
        var area = new DistanceField(map.SizeU, map.SizeV, map.IsWild);
        for (var i = Width + 1; i < Values.Length; i++)
            if (area.Values[i] > 0) Values[i] = Values[i - Width - 1] + 0.92f / (Cells * Lift);
        for (var pass = 0; pass < 3; pass++) Slope(soil == Surface.Sand ? 0.7f : 1.5f);
        if (soil == Surface.Mud) RaiseVolcano();
        else if (soil != Surface.Sand) RaisePeaks();
        Blur(soil == Surface.Sand ? 3 : 1);
        Highest = Values.Max();
    }

    public float Highest { get; }

    /// <summary>The middle of the crater, if there is one.</summary>
    public Vector3? Crater { get; private set; }

    /// <summary>Above 0 where lava is near, 1 where it glows.</summary>
    public Field Lava { get; }

    public Vector3 Normal(Vector2 p)
    {
        const float e = 0.08f;
        return Vector3.Normalize(new(At(p - new Vector2(e, 0)) - At(p + new Vector2(e, 0)),
            At(p - new Vector2(0, e)) - At(p + new Vector2(0, e)), 2 * e));
    }

    // No cell is higher than a slope from the next one allows, which rises so much in a tile. Slopes vary, which makes ridges and gullies.
    private void Slope(float steepness)
    {
        for (var i = 0; i < Values.Length; i++) Lower(i, -1);
        for (var i = Values.Length - 1; i >= 0; i--) Lower(i, 1);

        void Lower(int i, int way)
        {
            if (Values[i] <= 0) return;
            var rise = steepness / Cells * (0.45f + 1.1f * Noise.Cloud(PlaceOf(i) * 1.1f, 31));
            foreach (var (x, y, step) in Neighbours) Values[i] = MathF.Min(Values[i], Values[i + way * (y * Width + x)] + rise * step);
        }
    }

    // What is below the slopes becomes a range of pointed peaks, the highest first. None is cut off: each is as high as fits.
    private void RaisePeaks()
    {
        const int stride = Cells / 2;
        var limits = Values.ToArray();
        Array.Clear(Values);
        var wild = Enumerable.Range(0, limits.Length).Where(i => limits[i] > 0).ToArray();
        var border = wild.Where(i => limits[i] < 0.25f && (i % Width + i / Width) % 3 == 0)
            .Select(i => (Place: PlaceOf(i), Limit: limits[i])).ToArray();
        var tops = wild.Where(i => i % Width % stride == 0 && i / Width % stride == 0)
            .Select(i => (Place: PlaceOf(i), Height: MathF.Min(limits[i], Fit(PlaceOf(i))))).OrderByDescending(top => top.Height).ToArray();
        List<(Vector2 Place, float Height)> peaks = [];
        foreach (var top in tops)
            if (top.Height > 0.55f && peaks.TrueForAll(peak => Vector2.Distance(peak.Place, top.Place) > 0.8f * peak.Height + 0.6f))
                peaks.Add(top);
        Parallel.ForEach(wild, i =>
        {
            foreach (var (place, height) in peaks)
                Values[i] = MathF.Max(Values[i], MathF.Min(limits[i] * 1.05f, Cone(PlaceOf(i) - place, height, PeakWidth)));
        });

        float Fit(Vector2 top) => border.Min(edge => edge.Limit + Vector2.Distance(edge.Place, top) / PeakWidth);
    }

    // One mountain with a crater, open towards the player, from which lava runs.
    private void RaiseVolcano()
    {
        var top = Array.IndexOf(Values, Values.Max());
        var (peak, height) = (PlaceOf(top), Values[top]);
        var bowl = peak + new Vector2(0.09f * height);
        for (var i = 0; i < Values.Length; i++)
        {
            var crater = height * 0.60f + 1.2f * Vector2.DistanceSquared(PlaceOf(i), bowl) / height;
            Values[i] = MathF.Min(Values[i], MathF.Min(Cone(PlaceOf(i) - peak, height, 1.9f), crater));
        }
        Crater = new(bowl, At(bowl));
        Pour(bowl, 0.13f * height);
        for (var stream = 0; stream < 3; stream++) Run(bowl, MathF.PI / 4 * (0.1f + 0.9f * stream), stream);
    }

    /// <summary>A mountain with ridges that run down from the top.</summary>
    private static float Cone(Vector2 offset, float height, float width)
    {
        var ridges = Noise.Smooth(new(MathF.Atan2(offset.Y, offset.X) * 2.2f + 20, offset.Length() * 0.5f), 33)
            + 0.4f * Noise.Smooth(offset * 1.6f, 34);
        var away = offset.Length() / (height * width) * (0.76f + 0.42f * ridges);
        return away < 1 ? height * MathF.Pow(1 - away, 1.35f) : 0;
    }

    /// <summary>Lava winds its way down. On the level it spreads, cools and comes to rest.</summary>
    private void Run(Vector2 place, float angle, int seed)
    {
        var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        var rest = 0f;
        for (var step = 0; step < 400 && rest < 1; step++)
        {
            if (step > 20 && At(place) < 0.1f) (rest, way) = (rest + 0.02f, Vector2.Normalize(way + new Vector2(0.15f)));
            Pour(place, 0.14f + 0.04f * MathF.Sin(step * 0.15f + seed) + 0.6f * rest, 1.5f - 0.8f * rest);
            var down = Normal(place);
            var bend = 0.5f * MathF.Sin(step * 0.11f + 2 * seed) * new Vector2(-way.Y, way.X);
            place += 0.05f * Vector2.Normalize(new Vector2(down.X, down.Y) + 0.7f * way + bend);
        }
    }

    private void Pour(Vector2 middle, float radius, float heat = 1.5f)
    {
        for (var i = 0; i < Lava.Values.Length; i++)
            Lava.Values[i] = MathF.Max(Lava.Values[i], heat - Vector2.Distance(PlaceOf(i), middle) / radius);
    }
}
