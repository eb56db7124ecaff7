using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Low hills with a sunny and a shaded side. Each hides the ground behind its crest, but they are low enough for building on level ground.
/// </summary>
public sealed class Downs : Field
{
    private const float MaxHeight = 1.4f, Apart = 7.5f;

    // In tiles: width of the dark strip behind a crest.
    private const float Behind = 0.24f;

    private static readonly Vector2 ToViewer = Vector2.One;

    // For each tile, the greatest height on it and on the tiles that can hide it.
    private readonly float[,] _tops;
    private readonly HillTones _tones;

    /// <param name="room">Distance of a position from the edge of the ground that may have hills.</param>
    public Downs(IslandMap map, HillTones tones, Func<Vector2, float> room)
        : base(map.SizeU, map.SizeV)
    {
        _tones = tones;
        Parallel.For(0, Values.Length, i =>
        {
            var p = PlaceOf(i);
            // Hills are lower near the blocks where towns begin, because many buildings will stand there.
            var calm = map.Homes.Select(home => Noise.Step(11, 4, Vector2.Distance(home, p))).DefaultIfEmpty().Max();
            Values[i] = HeightAt(p) * Noise.Step(0.1f, 2.8f, room(p)) * (1 - 0.45f * calm);
        });
        var tops = new float[Width / Cells, Height / Cells];
        for (var i = 0; i < Values.Length; i++)
        {
            ref var top = ref tops[i % Width / Cells, i / Width / Cells];
            top = MathF.Max(top, Values[i]);
        }
        _tops = new float[Width / Cells, Height / Cells];
        for (var x = 0; x < Width / Cells; x++)
            for (var y = 0; y < Height / Cells; y++)
                for (var i = 0; i < 9; i++)
                    _tops[x, y] = MathF.Max(_tops[x, y], tops[Math.Min(x + i % 3, Width / Cells - 1), Math.Min(y + i / 3, Height / Cells - 1)]);
    }

    /// <summary>Returns the position on the hills that is visible at a position of level ground.</summary>
    public Vector2 SeenAt(Vector2 level)
    {
        var (x, y) = ((int)(level.X + Margin), (int)(level.Y + Margin));
        var highest = x < 0 || y < 0 || x >= _tops.GetLength(0) || y >= _tops.GetLength(1) ? 0 : _tops[x, y];
        return level + FindRise(level, highest) * ToViewer;
    }

    /// <summary>Returns whether a hill in front hides a position.</summary>
    public bool IsHidden(Vector2 p) => SeenAt(p - At(p) * Terrain.Lift * ToViewer).X - p.X > 0.1f;

    /// <summary>Returns whether a position is a crest that hides the ground behind it.</summary>
    public bool IsCrest(Vector2 p) => At(p) > 0.35f && !IsHidden(p) && IsHidden(p - 0.25f * ToViewer);

    public Vector3 Light(Vector2 level, Vector2 seen, Vector3 ground)
    {
        const float e = 0.15f;
        var slope = new Vector2(At(seen - new Vector2(e, 0)) - At(seen + new Vector2(e, 0)),
            At(seen - new Vector2(0, e)) - At(seen + new Vector2(0, e))) / (2 * e);
        var normal = Vector3.Normalize(new(slope, 1));
        var sun = Vector3.Dot(normal, Studio.Light.ToSun) / Studio.Light.ToSun.Z - 1;
        ground *= sun > 0 ? Vector3.Lerp(Vector3.One, _tones.Sunny, MathF.Min(1, _tones.Contrast * sun))
            : Vector3.Lerp(Vector3.One, _tones.Dark, MathF.Pow(MathF.Min(1, -_tones.Contrast * sun), 1.3f));
        ground *= Vector3.Lerp(_tones.Hollow, _tones.Top, Noise.Step(0.05f, 0.75f, At(seen)));
        if (_tones.Lee is { } lee) ground *= Vector3.Lerp(Vector3.One, lee, ShelterAt(seen));
        // The crest is bright, and the ground behind it dark.
        var behind = SeenAt(level - 0.05f * ToViewer);
        if (seen.X - behind.X > 0.25f) return ground * _tones.Crest;
        if (!IsBehindCrest(Behind)) return ground;
        var (near, far) = (0f, Behind);
        for (var i = 0; i < 4; i++)
            if (IsBehindCrest((near + far) / 2)) far = (near + far) / 2;
            else near = (near + far) / 2;
        return ground * Vector3.Lerp(_tones.Hidden, Vector3.One, far / Behind);

        bool IsBehindCrest(float away) => SeenAt(level + away * ToViewer).X - seen.X - away > 0.2f;
    }

    /// <summary>Returns how much the ground in front rises above a position, from 0 to 1.</summary>
    private float ShelterAt(Vector2 p)
    {
        var steepest = 0f;
        for (var away = 0.15f; away < 3; away += 0.15f) steepest = MathF.Max(steepest, (At(p + away * ToViewer) - At(p)) / (0.6f + away));
        return MathF.Min(1, steepest);
    }

    /// <summary>Returns the height of the hills. Each rises slowly to a crest that winds across the screen, and falls behind it.</summary>
    private static float HeightAt(Vector2 p)
    {
        var bent = p + 2.2f * new Vector2(Noise.Smooth(p * 0.27f, 101) - 0.5f, Noise.Smooth(p * 0.27f, 102) - 0.5f);
        var (column, row) = ((int)MathF.Floor(p.X / Apart), (int)MathF.Floor(p.Y / Apart));
        var height = 0.25f * Noise.Smooth(p / 5, 103);
        for (var i = column - 2; i <= column + 2; i++)
            for (var j = row - 2; j <= row + 2; j++)
            {
                // There are more small hills than large ones.
                var size = 0.45f + 0.85f * MathF.Pow(Noise.Hash(i, j, 106), 2);
                var away = bent - new Vector2(i + Noise.Hash(i, j, 104), j + Noise.Hash(i, j, 105)) * Apart;
                var (across, down) = ((away.X - away.Y) * 0.7071f, (away.X + away.Y) * 0.7071f);
                down += (Noise.Hash(i, j, 107) - 0.5f) * 0.8f * across;
                across /= 6.0f * size;
                // Both ends of the crest bend towards the viewer.
                down -= 1.5f * size * across * across;
                down /= down < 0 ? 1.0f : 6.0f * size;
                if (MathF.Abs(across) >= 1 || MathF.Abs(down) >= 1) continue;
                var profile = down < 0 ? MathF.Sqrt(1 - down * down) : Noise.Step(1, 0, down);
                height = MathF.Max(height, MaxHeight * size * profile * Noise.Step(0, 0.8f, 1 - MathF.Abs(across)));
            }
        return height;
    }
}
