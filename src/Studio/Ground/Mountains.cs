using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Mountains and dunes, traced like houses, and what they shade around them.</summary>
public sealed class Mountains
{
    /// <summary>Raise it with every change that shows only where land rises.</summary>
    public const int Version = 1;

    private readonly Terrain _terrain;
    private readonly Surface _soil;
    private readonly MountainMesh _mesh;
    private readonly Field _sunlight;
    private readonly Lazy<IReadOnlyDictionary<Mountain, Layer>> _pictures;

    public Mountains(IslandMap map, Terrain terrain, Surface soil, Earth earth)
    {
        (_terrain, _soil, _mesh, _sunlight) = (terrain, soil, new(terrain, earth), new(map.SizeU, map.SizeV));
        Parallel.For(0, terrain.Values.Length, i => _sunlight.Values[i] = FindSunlight(terrain.PlaceOf(i)));
        _sunlight.Blur(3);
        _pictures = new(() => map.Mountains.ToDictionary(mountain => mountain, mountain => Paint(mountain.Area)));
    }

    /// <summary>The colour of level ground in the shade of mountains.</summary>
    public Vector3 Shade(Vector3 ground, Vector2 p) => ground * Vector3.Lerp(new(0.50f, 0.56f, 0.70f), Vector3.One, _sunlight.At(p));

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
                if (pixel.X < middle != isLeft || mountain.Tiles.Contains(((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y))))
                    peak.SetPixel(x, y, SKColors.Transparent);
                else
                    seen = seen.IsEmpty ? SKRectI.Create(x, y, 1, 1) : SKRectI.Union(seen, SKRectI.Create(x, y, 1, 1));
            }
        using var part = new SKBitmap();
        peak.ExtractSubset(part, seen);
        return new(part.Copy(), new(picture.Origin.X - seen.Left, picture.Origin.Y - seen.Top));
    }

    private Layer Paint(SKRectI area)
    {
        if (_soil != Surface.Sand) return SpriteRenderer.Render(_mesh.BuildRock(area));
        // Sand runs out softly.
        var dune = SpriteRenderer.Render(_mesh.BuildDune(area));
        for (var y = 0; y < dune.Bitmap.Height; y++)
            for (var x = 0; x < dune.Bitmap.Width; x++)
            {
                var place = Iso.Ground(new Vector2(x - dune.Origin.X, y - dune.Origin.Y), Layer.Tile);
                var (seen, colour) = (2f, dune.Bitmap.GetPixel(x, y));
                while (seen > 0 && _terrain.At(place.X + seen, place.Y + seen) * Terrain.Lift < seen) seen -= 0.02f;
                dune.Bitmap.SetPixel(x, y, colour.WithAlpha((byte)(colour.Alpha * Noise.Step(0.05f, 0.35f, seen))));
            }
        return dune;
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
