namespace Harborside.Studio;

/// <summary>Picture of a face without a background. Its name in the game is the key after "avatar-".</summary>
public sealed record AvatarPicture(string Key, Func<Figure> Build) : PictureRecipe(Category.Avatars, $"avatar-{Key}")
{
    private static readonly Shot Shot = new(new(0, -0.06f), 3.75f, 256, 256);

    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(PortraitRenderer.Version).Add(Shot.Height).Add(Shot.PixelWidth);
        Build().Describe(fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw() => [Layer.Centred(PortraitRenderer.Render(Build(), Shot))];
}
