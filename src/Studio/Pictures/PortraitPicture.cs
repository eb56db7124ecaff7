using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Picture of a character who talks to the player, from the waist up.</summary>
public sealed record PortraitPicture(string Name, Func<Figure> Build) : PictureRecipe(Category.Characters, Name)
{
    public Shot Shot { get; init; } = new(new(0, -0.58f), 5.3f, 780, 900);

    /// <summary>The pixel at the position of the object, from the upper left corner; by default the middle.</summary>
    public SKPoint? Origin { get; init; }

    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(PortraitRenderer.Version).Add(Shot.Middle).Add(Shot.Height).Add(Shot.PixelWidth).Add(Shot.PixelHeight);
        if (Origin is { } origin) fingerprint.Add(origin.X).Add(origin.Y);
        Build().Describe(fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw()
    {
        var picture = PortraitRenderer.Render(Build(), Shot);
        return [Origin is { } origin ? new(picture, origin) : Layer.Centred(picture)];
    }
}
