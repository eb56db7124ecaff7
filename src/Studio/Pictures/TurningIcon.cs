using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>An icon that turns, for currencies that fly to their counters. After half a turn it looks the same again.</summary>
/// <param name="Paint">Draws the icon in a box of 100×100. The result turns like a coin.</param>
public sealed record TurningIcon(string Key, Action<SKCanvas> Paint) : PictureRecipe(Category.Icons, $"icon-{Key}-turning")
{
    public const int Frames = 12;

    private const int Version = 1, Size = 128;
    private const float Thickness = 9, Step = 0.3f;

    // Half the size of other icons, because the pictures are small and never stand still.
    public static IReadOnlyList<Layer> Render(IEnumerable<Action<SKCanvas>> frames) => [.. frames.Select(frame =>
    {
        using var icon = Icon.Render(frame);
        return Layer.Centred(icon.Resize(new SKSizeI(Size, Size), new SKSamplingOptions(SKCubicResampler.Mitchell)));
    })];

    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(Icon.Version).Add(Relief.Version).Add(Version);
        DrawingRecorder.Describe(Paint, fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw()
    {
        using var flat = new SKBitmap(300, 300, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(flat))
        {
            canvas.Clear();
            canvas.Scale(3);
            Paint(canvas);
        }
        using var face = SKImage.FromBitmap(flat);
        return Render(Enumerable.Range(0, Frames).Select(frame => (Action<SKCanvas>)(canvas => Turn(canvas, face, MathF.PI * frame / Frames))));
    }

    // Dark copies behind the face form its edge.
    private static void Turn(SKCanvas canvas, SKImage face, float angle)
    {
        var (width, depth) = (MathF.Max(0.04f, MathF.Abs(MathF.Cos(angle))) * 100, Thickness * MathF.Sin(angle));
        var side = angle < MathF.PI / 2 ? 1 : -1;
        using var edge = new SKPaint { ColorFilter = SKColorFilter.CreateLighting(new SKColor(150, 140, 150), SKColors.Black) };
        for (var behind = depth; behind > 0; behind -= Step) Put(behind, edge);
        Put(0, null);

        void Put(float behind, SKPaint? paint) => canvas.DrawImage(
            face, SKRect.Create(50 - width / 2 + side * (behind - depth / 2), 0, width, 100), new SKSamplingOptions(SKCubicResampler.Mitchell), paint);
    }
}

/// <summary>The same for an icon of a mesh.</summary>
public sealed record TurningSolidIcon(string Key, Func<Mesh> Build) : PictureRecipe(Category.Icons, $"icon-{Key}-turning")
{
    private IEnumerable<Mesh> Meshes => Enumerable.Range(0, TurningIcon.Frames).Select(
        frame => Build().Centred().Tilted(Vector3.Zero, Vector3.UnitZ, MathF.PI * frame / TurningIcon.Frames));

    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(Icon.Version).Add(SpriteRenderer.Version);
        foreach (var mesh in Meshes) mesh.Describe(fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw()
    {
        Layer[] frames = [.. Meshes.Select(mesh => SpriteRenderer.Render(mesh).SeenFrom(Vector3.Zero, Layer.Tile))];
        using var strip = FrameStrip.Of(frames);
        using var pictures = SKImage.FromBitmap(strip.Bitmap);
        foreach (var frame in frames) frame.Bitmap.Dispose();
        var (width, height) = (strip.Bitmap.Width / frames.Length, strip.Bitmap.Height);
        var size = new SKSize(width, height);
        var scale = 100f / Math.Max(width, height);
        return TurningIcon.Render(Enumerable.Range(0, frames.Length).Select(frame => (Action<SKCanvas>)(canvas => canvas.DrawImage(
            pictures, SKRect.Create(new(frame * width, 0), size),
            SKRect.Create(50 - width * scale / 2, 50 - height * scale / 2, width * scale, height * scale),
            new SKSamplingOptions(SKCubicResampler.Mitchell)))));
    }
}
