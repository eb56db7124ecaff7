using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Something drawn flat: panels, buttons, signs.</summary>
public sealed record FlatPicture(Category Category, string Name, int Width, int Height, Action<SKCanvas> Paint)
    : PictureRecipe(Category, Name)
{
    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(Relief.Version).Add(Width).Add(Height);
        Sketch.Describe(Paint, fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw()
    {
        var picture = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear();
        Paint(canvas);
        return [Layer.Centred(picture)];
    }
}
