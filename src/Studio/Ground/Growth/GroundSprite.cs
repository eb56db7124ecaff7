using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Something small that is drawn into the picture of the land, so that the game doesn't have to draw it.</summary>
public sealed record GroundSprite(Layer Picture, Layer Shadow, float Height)
{
    /// <summary>Renders four variations of each kind, ordered by kind.</summary>
    public static Lazy<IReadOnlyList<GroundSprite>> Four(params Func<int, Mesh>[] kinds) => new(() =>
        [.. kinds.SelectMany(Enumerable.Range(0, 4).Select).Select(mesh => new GroundSprite(
            SpriteRenderer.Render(mesh), GroundShadow.Render(mesh.Lowered(0.6f)), mesh.Corners.Max(corner => corner.Z)))]);

    /// <param name="corner">The pixel at which the picture begins, for tiles as wide as in rendered pictures.</param>
    /// <param name="mode">Determines whether the picture may extend beyond the ground on which it stands.</param>
    public void Draw(SKCanvas canvas, Vector3 foot, Vector2 corner, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        using var paint = new SKPaint { BlendMode = mode };
        var place = Iso.Project(foot, Layer.Tile) - corner;
        // Sizes vary.
        var size = 0.74f + 0.30f * Noise.Hash((int)(foot.X * 99), (int)(foot.Y * 99), 89);
        Put(Shadow, GroundShadow.Scale * size);
        Put(Picture, size);

        void Put(Layer layer, float scale)
        {
            var (left, top) = (place.X - layer.Origin.X * scale, place.Y - layer.Origin.Y * scale);
            var area = new SKRect(left, top, left + layer.Bitmap.Width * scale, top + layer.Bitmap.Height * scale);
            if (!canvas.QuickReject(area)) canvas.DrawBitmap(layer.Bitmap, area, new SKSamplingOptions(SKCubicResampler.Mitchell), paint);
        }
    }
}
