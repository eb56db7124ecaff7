namespace Harborside.Studio;

/// <summary>A framed face. Its name in the game starts with "avatar-".</summary>
public sealed record AvatarPicture(string Key, Func<Figure> Build, uint Light, uint Deep, bool Premium = false)
    : PictureRecipe(Category.Avatars, $"avatar-{Key}")
{
    protected override void Describe(Fingerprint fingerprint)
    {
        fingerprint.Add(PortraitRenderer.Version).Add(AvatarFrame.Version).Add(Light).Add(Deep).Add(Premium);
        Build().Describe(fingerprint);
    }

    protected override IReadOnlyList<Layer> Draw() =>
        [Layer.Centred(AvatarFrame.Draw(Build(), Tint.Of(Light), Tint.Of(Deep), Premium))];
}
