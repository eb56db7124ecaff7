using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// A picture that is computed pixel by pixel. The studio can't detect changes of that code, so it has a version: increase it with every
/// change.
/// </summary>
public sealed record PaintedPicture(Category Category, string Name, int Version, Func<SKBitmap> Paint) : PictureRecipe(Category, Name)
{
    protected override void Describe(Fingerprint fingerprint) => fingerprint.Add(Version);

    protected override IReadOnlyList<Layer> Draw() => [Layer.Centred(Paint())];
}
