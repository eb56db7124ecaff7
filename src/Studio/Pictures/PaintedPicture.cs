using SkiaSharp;

namespace Harborside.Studio;

/// <summary>A picture computed pixel by pixel. Only its painter knows when it changes, so the painter counts its versions.</summary>
public sealed record PaintedPicture(Category Category, string Name, int Version, Func<SKBitmap> Paint) : PictureRecipe(Category, Name)
{
    protected override void Describe(Fingerprint fingerprint) => fingerprint.Add(Version);

    protected override IReadOnlyList<Layer> Draw() => [Layer.Centred(Paint())];
}
