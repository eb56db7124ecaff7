using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The portrait of a player.</summary>
public sealed class AvatarView : Component
{
    // By the number of the portrait, beginning with 1.
    private static readonly string[] Names =
    [
        "ruby", "walter", "zuri", "finn", "amina", "harpreet", "gustave", "rosa", "edith", "spike", "tom", "captain", "boris", "mei", "nigel", "kai",
        "olaf", "heidi", "leilani", "okafor", "ace", "camille", "blaze", "morgan", "inspector", "marcus", "nana", "lucia", "professor", "pip", "dusty",
        "grad", "skye", "diego", "jolly", "queen",
    ];

    public required Image Image { get; init; }

    public static AvatarView Create(float size)
    {
        var image = Build.Picture(Resources.Pictures["avatar-none"], size, size);
        return image.Object.Add(new AvatarView { Image = image });
    }

    /// <summary>Somebody without a face is somebody about whom nothing is known yet, or Tessie.</summary>
    public void Show(ProfileData profile) => Show(profile.GetEnum(AvatarsModule.PortraitProfileKey, AvatarPortraitType.DummyAvatar));

    public void Show(AvatarPortraitType portrait) =>
        Image.Sprite = Resources.Pictures[$"avatar-{Names.ElementAtOrDefault((int)portrait - 1) ?? "none"}"];
}
