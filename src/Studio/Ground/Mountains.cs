using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Mountains and dunes, traced like houses, and what they shade around them.</summary>
public sealed class Mountains
{
    /// <summary>Raise it with every change that shows only where land rises.</summary>
    public const int Version = 21;

    private readonly Terrain _terrain;
    private readonly DistanceField _turf;
    private readonly bool _isSnowy;
    private readonly Field _sunlight;
    private readonly Lazy<IReadOnlyDictionary<Mountain, Layer>> _pictures;

    /// <param name="turf">How deep a place lies within it: beaches stay free.</param>
    public Mountains(IslandMap map, Terrain terrain, DistanceField turf)
    {
        (_terrain, _turf, _isSnowy, _sunlight) = (terrain, turf, map.Soil == Surface.Snow, new(map.SizeU, map.SizeV));
        Parallel.For(0, terrain.Values.Length, i => _sunlight.Values[i] = FindSunlight(terrain.PlaceOf(i)));
        _sunlight.Blur(3);
        _pictures = new(() => (terrain.Highest > 0 ? map.Mountains : []).ToDictionary(mountain => mountain, mountain => Paint(mountain.Area)));
    }

    /// <summary>The colour of level ground in the shade of mountains.</summary>
    public Vector3 Shade(Vector3 ground, Vector2 p)
    {
        // Snow is blue below peaks, so that they stand out.
        if (_isSnowy) ground *= Vector3.Lerp(new(0.68f, 0.80f, 0.97f), Vector3.One, Noise.Step(0.3f, 5.5f, 2 * (Noise.Cloud(p * 0.35f, 48) - 0.5f) - _terrain.InsideAt(p)));
        return ground * Vector3.Lerp(new(0.50f, 0.60f, 0.80f), Vector3.One, _sunlight.At(p));
    }

    public void Draw(SKCanvas canvas, Vector2 corner)
    {
        foreach (var picture in _pictures.Value.Values)
            canvas.DrawBitmap(picture.Bitmap, -corner.X - picture.Origin.X, -corner.Y - picture.Origin.Y, new SKSamplingOptions());
    }

    /// <summary>
    /// The left or right half of what rises above the land behind a mountain. The game draws it once more, over the houses there.
    /// </summary>
    public Layer PaintPeak(Mountain mountain, bool isLeft)
    {
        var picture = _pictures.Value[mountain];
        var middle = Iso.Project(new(mountain.Back.U, mountain.Back.V, 0), Layer.Tile).X;
        var (peak, seen) = (picture.Bitmap.Copy(), SKRectI.Empty);
        for (var y = 0; y < peak.Height; y++)
            for (var x = 0; x < peak.Width; x++)
            {
                if (peak.GetPixel(x, y).Alpha == 0) continue;
                var pixel = new Vector2(x - picture.Origin.X, y - picture.Origin.Y);
                var place = Iso.Ground(pixel, Layer.Tile);
                var tile = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
                // What stands behind it must not throw shadows on it, and no wave wash over it.
                var isBehind = mountain.IsIslet || mountain.Tiles.Contains(tile) ? !IsMountain(-1) : Enumerable.Range(1, 16).Any(IsMountain);
                if (pixel.X < middle != isLeft || !isBehind)
                    peak.SetPixel(x, y, SKColors.Transparent);
                else
                    seen = seen.IsEmpty ? SKRectI.Create(x, y, 1, 1) : SKRectI.Union(seen, SKRectI.Create(x, y, 1, 1));

                bool IsMountain(int before) => mountain.Tiles.Contains((tile.Item1 + before, tile.Item2 + before));
            }
        // Nothing of a low side rises above the land.
        if (seen.IsEmpty) seen = SKRectI.Create(1, 1);
        using var part = new SKBitmap();
        peak.ExtractSubset(part, seen);
        return new(part.Copy(), new(picture.Origin.X - seen.Left, picture.Origin.Y - seen.Top));
    }

    private Layer Paint(SKRectI area)
    {
        var picture = SpriteRenderer.Render(_terrain.Volcano?.In(area) ?? MountainMesh.Build(area, _terrain, _isSnowy));
        var pixels = picture.Bitmap;
        Parallel.For(0, pixels.Height, y =>
        {
            for (var x = 0; x < pixels.Width; x++)
            {
                var colour = pixels.GetPixel(x, y);
                if (colour.Alpha == 0) continue;
                var place = Iso.Ground(new Vector2(x - picture.Origin.X, y - picture.Origin.Y), Layer.Tile);
                var level = new Vector2(place.X, place.Y);
                pixels.SetPixel(x, y, _terrain.Volcano?.Blend(colour, level) ?? Blend(colour, level));
            }
        });
        return picture;
    }

    /// <summary>Lets the foot of a mountain run out in tongues; snow has edges.</summary>
    private SKColor Blend(SKColor colour, Vector2 level)
    {
        var rise = FindRise(level);
        // Rock has sharper outlines than the field that knows its height.
        if (_terrain.Crags is not null && rise < 0.3f)
            rise = MathF.Max(rise, MathF.Max(FindRise(level + new Vector2(0.12f, -0.12f)), FindRise(level + new Vector2(-0.12f, 0.12f))));
        var p = level + new Vector2(rise);
        var foot = _isSnowy ? Noise.Step(0.01f, 0.05f, rise) : Noise.Step(0.12f, 0.17f, rise + 0.30f * (Noise.Cloud(p * 1.9f, 46) - 0.5f));
        return colour.WithAlpha((byte)(colour.Alpha * foot * Noise.Step(0.02f, 0.06f, _turf.At(p))));
    }

    /// <summary>How many tiles up the screen's diagonal the slope seems to be that is seen at a place of the level.</summary>
    private float FindRise(Vector2 level)
    {
        const float step = 0.06f;
        var rise = _terrain.Highest * Terrain.Lift;
        while (rise > 0 && !IsBelow(rise)) rise -= step;
        var (below, above) = (rise, rise + step);
        for (var i = 0; i < 5; i++)
        {
            var middle = (below + above) / 2;
            if (IsBelow(middle)) below = middle;
            else above = middle;
        }
        return MathF.Max(0, below);

        bool IsBelow(float rise) => _terrain.At(level + new Vector2(rise)) * Terrain.Lift >= rise;
    }

    private float FindSunlight(Vector2 p)
    {
        var (height, hidden) = (_terrain.At(p), 0f);
        for (var t = 0.1f; height + t * Light.ToSun.Z < _terrain.Highest; t += 0.1f)
        {
            var towardsSun = p + new Vector2(Light.ToSun.X, Light.ToSun.Y) * t;
            hidden = MathF.Max(hidden, (_terrain.At(towardsSun) - height - t * Light.ToSun.Z) / (0.05f + 0.12f * t));
        }
        return 1 - Math.Clamp(hidden, 0, 1);
    }
}
