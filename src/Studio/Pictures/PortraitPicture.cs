namespace Harborside.Studio;

/// <summary>Somebody who talks to the player, from the waist up.</summary>
public sealed record PortraitPicture(string Name, Func<Figure> Build) : PictureRecipe(Category.Characters, Name)
{
    private static readonly Shot Shot = new(new(0, -0.58f), 5.3f, 780, 900);

    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(PortraitRenderer.Version).Add(Shot.Middle).Add(Shot.Height).Add(Shot.PixelWidth).Add(Shot.PixelHeight);
        Build().Describe(fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw() => [Layer.Centred(PortraitRenderer.Render(Build(), Shot))];
}
