using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>A flat icon, drawn in a box of 100×100. Its name in the game is the key after "icon-".</summary>
public sealed record IconPicture(string Key, Action<SKCanvas> Paint, bool Large = false)
    : PictureRecipe(Category.Icons, Large ? $"icon-{Key}-large" : $"icon-{Key}")
{
    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(Icon.Version).Add(Relief.Version).Add(Large);
        DrawingRecorder.Describe(Paint, fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw() => [Layer.Centred(Icon.Render(Paint, Large))];
}

/// <summary>An icon of a mesh, rendered like a building.</summary>
/// <param name="Badge">Draws something small in front of it, in the same box of 100×100 as flat icons.</param>
public sealed record SolidIcon(string Key, Func<Mesh> Build, bool Large = false, Action<SKCanvas>? Badge = null)
    : PictureRecipe(Category.Icons, Large ? $"icon-{Key}-large" : $"icon-{Key}")
{
    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(Icon.Version).Add(SpriteRenderer.Version).Add(Large);
        Build().Describe(fingerprint);
        if (Badge != null) DrawingRecorder.Describe(Badge, fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw()
    {
        using var solid = SpriteRenderer.Render(Build().Scaled(Large ? 2.6f : 1, Vector3.Zero)).Bitmap;
        return [Layer.Centred(Icon.Render(Paint, Large))];

        void Paint(SKCanvas canvas)
        {
            Icon.Fill(canvas, solid);
            Badge?.Invoke(canvas);
        }
    }
}
