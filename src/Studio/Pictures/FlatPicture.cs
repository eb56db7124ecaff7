using SkiaSharp;

namespace Harborside.Studio;

/// <summary>A flat drawing: a panel, a button, a sign. Several drawings are the frames of an animation.</summary>
public sealed record FlatPicture(Category Category, string Name, int Width, int Height, params IReadOnlyList<Action<SKCanvas>> Frames)
    : PictureRecipe(Category, Name)
{
    /// <summary>The pixel at the position of the object; by default the middle.</summary>
    public SKPoint? Origin { get; init; }

    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(Relief.Version).Add(Width).Add(Height);
        if (Origin is { } origin) fingerprint.Add(origin.X).Add(origin.Y);
        foreach (var paint in Frames) DrawingRecorder.Describe(paint, fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw() => [.. Frames.Select(Draw)];

    private Layer Draw(Action<SKCanvas> paint)
    {
        var picture = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        paint(canvas);
        return Origin is { } origin ? new(picture, origin) : Layer.Centred(picture);
    }
}
