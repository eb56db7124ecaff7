using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The faces of players.</summary>
public sealed class AvatarPortraitAssetCollection : AssetCollection<AvatarPortraitAssetCollection, AvatarPortraitType, Sprite>
{
    // By AvatarPortraitType, which begins with 1.
    private static readonly string[] Names =
    [
        "ruby", "walter", "zuri", "finn", "amina", "harpreet", "gustave", "rosa", "edith", "spike", "tom", "captain", "boris", "mei", "nigel", "kai",
        "olaf", "heidi", "leilani", "okafor", "ace", "camille", "blaze", "morgan", "inspector", "marcus", "nana", "lucia", "professor", "pip", "dusty",
        "grad", "skye", "diego", "jolly", "queen",
    ];

    /// <summary>Whether the portrait is that of a person, not the placeholder.</summary>
    public static bool HasFace(AvatarPortraitType portrait) => GetName(portrait) != null;

    protected override Sprite FindAsset(AvatarPortraitType portrait) => Resources.Pictures[$"avatar-{GetName(portrait) ?? "none"}"];

    private static string? GetName(AvatarPortraitType portrait) =>
        portrait is AvatarPortraitType.PremiumAvatar01 ? "baron" : Names.ElementAtOrDefault((int)portrait - 1);
}
