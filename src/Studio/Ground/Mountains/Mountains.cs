using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Renders mountains and dunes like buildings, and computes their shadows on the ground.</summary>
public sealed class Mountains
{
    /// <summary>Part of the fingerprint of islands with mountains. Increase it with every change that only affects those.</summary>
    public const int Version = 23;

    private readonly Terrain _terrain;
    private readonly DistanceField _turf;
    private readonly Field _sunlight;
    private readonly Lazy<IReadOnlyDictionary<Mountain, Layer>> _pictures;

    /// <param name="turf">Distance from the edge of the turf, because there are no mountains on beaches.</param>
    public Mountains(IslandMap map, Terrain terrain, DistanceField turf)
    {
        _terrain = terrain;
        _turf = turf;
        _sunlight = new(map.SizeU, map.SizeV);
        Parallel.For(0, terrain.Values.Length, i => _sunlight.Values[i] = FindSunlight(terrain.PlaceOf(i)));
        _sunlight.Blur(3);
        _pictures = new(() => (terrain.Highest > 0 ? map.Mountains : []).ToDictionary(mountain => mountain, Paint));
    }

    /// <summary>Darkens the colour of level ground in the shade of mountains.</summary>
    public Vector3 Shade(Vector3 ground, Vector2 p) => ground * Vector3.Lerp(new(0.50f, 0.60f, 0.80f), Vector3.One, _sunlight.At(p));

    public void Draw(SKCanvas canvas, Vector2 corner)
    {
        foreach (var picture in _pictures.Value.Values)
            canvas.DrawBitmap(picture.Bitmap, -corner.X - picture.Origin.X, -corner.Y - picture.Origin.Y, new SKSamplingOptions());
    }

    /// <summary>
    /// Renders the left or right half of the part of a mountain that is visible above the land behind it. The game draws it again in front
    /// of the buildings there.
    /// </summary>
    public Layer PaintPeak(Mountain mountain, bool isLeft)
    {
        var picture = _pictures.Value[mountain];
        var snowy = _terrain.Snowy.GetValueOrDefault(mountain);
        var middle = Iso.Project(new(mountain.Back.U, mountain.Back.V, 0), Layer.Tile).X;
        var (peak, seen) = (picture.Bitmap.Copy(), SKRectI.Empty);
        for (var y = 0; y < peak.Height; y++)
            for (var x = 0; x < peak.Width; x++)
            {
                var colour = peak.GetPixel(x, y);
                if (colour.Alpha == 0) continue;
                var pixel = new Vector2(x - picture.Origin.X, y - picture.Origin.Y);
                var place = Iso.Ground(pixel, Layer.Tile);
                var tile = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
                // Keeps what covers the land behind the mountain, and the rearmost tiles of the mountain itself. Otherwise shadows of
                // buildings behind it, and waves, would be drawn over them.
                if (pixel.X < middle != isLeft) colour = SKColors.Transparent;
                else if (snowy is not null) colour = snowy.Raise(colour, new(place.X, place.Y));
                else if (mountain.IsIslet || mountain.Tiles.Contains(tile) ? IsMountain(-1) : !Enumerable.Range(1, 16).Any(IsMountain))
                    colour = SKColors.Transparent;
                peak.SetPixel(x, y, colour);
                if (colour.Alpha > 0) seen = seen.IsEmpty ? SKRectI.Create(x, y, 1, 1) : SKRectI.Union(seen, SKRectI.Create(x, y, 1, 1));

                bool IsMountain(int before) => mountain.Tiles.Contains((tile.Item1 + before, tile.Item2 + before));
            }
        // A low half may have no pixel that is visible above the land.
        if (seen.IsEmpty) seen = SKRectI.Create(1, 1);
        using var part = new SKBitmap();
        peak.ExtractSubset(part, seen);
        return new(part.Copy(), new(picture.Origin.X - seen.Left, picture.Origin.Y - seen.Top));
    }

    private Layer Paint(Mountain mountain)
    {
        var snowy = _terrain.Snowy.GetValueOrDefault(mountain);
        var picture = SpriteRenderer.Render(
            _terrain.Volcano?.In(mountain.Area) ?? snowy?.Build() ?? MountainMesh.Build(mountain.Area, _terrain));
        var pixels = picture.Bitmap;
        Parallel.For(0, pixels.Height, y =>
        {
            for (var x = 0; x < pixels.Width; x++)
            {
                var colour = pixels.GetPixel(x, y);
                if (colour.Alpha == 0) continue;
                var place = Iso.Ground(new Vector2(x - picture.Origin.X, y - picture.Origin.Y), Layer.Tile);
                var level = new Vector2(place.X, place.Y);
                pixels.SetPixel(x, y, _terrain.Volcano?.Blend(colour, level) ?? snowy?.Blend(colour, level) ?? Blend(colour, level));
            }
        });
        return picture;
    }

    /// <summary>Makes the foot of a mountain transparent with a ragged edge.</summary>
    private SKColor Blend(SKColor colour, Vector2 level)
    {
        var rise = FindRise(Vector2.Zero);
        // Rock has sharper outlines than the field of heights, so neighbouring positions count too.
        if (_terrain.Crags is not null && rise < 0.3f) rise = MathF.Max(rise, MathF.Max(FindRise(new(0.12f, -0.12f)), FindRise(new(-0.12f, 0.12f))));
        var p = level + new Vector2(rise);
        var foot = Noise.Step(0.12f, 0.17f, rise + 0.30f * (Noise.Cloud(p * 1.9f, 46) - 0.5f));
        return colour.WithAlpha((byte)(colour.Alpha * foot * Noise.Step(0.02f, 0.06f, _turf.At(p))));

        float FindRise(Vector2 away) => _terrain.FindRise(level + away, _terrain.Highest);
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
