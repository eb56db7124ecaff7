using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Device;

/// <summary>Opens the game's pages on social media.</summary>
public static class SocialMediaLinks
{
    public static bool HasPage(SocialMediaType type) => GetUrl(type) != "";

    public static void OpenUrl(SocialMediaType type)
    {
        Application.Current.Desktop.Open(GetUrl(type));
        Analytics.SocialMediaLinkOpened(type);
    }

    private static string GetUrl(SocialMediaType type) =>
        ProjectPropertiesManager.GetProperties<SocialMediaLinksProjectProperties>().GetUrl(type);
}

[ProjectPropertiesStorage("social_media")]
public sealed class SocialMediaLinksProjectProperties(PropertyDictionary root) : ProjectProperties(root)
{
    public string InstagramUrl => GetOptionalValue("instagramUrl", "");

    public string FacebookUrl => GetOptionalValue("facebookUrl", "");

    public string FacebookFanGroupUrl => GetOptionalValue("facebookFanGroupUrl", "");

    public string XUrl => GetOptionalValue("xUrl", "");

    public string YouTubeUrl => GetOptionalValue("youtubeUrl", "");

    public string DiscordUrl => GetOptionalValue("discordUrl", "");

    /// <summary>The address of a page; empty if the game has none there.</summary>
    public string GetUrl(SocialMediaType type) => type switch
    {
        SocialMediaType.Instagram => InstagramUrl,
        SocialMediaType.Facebook => FacebookUrl,
        SocialMediaType.FacebookFanGroup => FacebookFanGroupUrl,
        SocialMediaType.X => XUrl,
        SocialMediaType.YouTube => YouTubeUrl,
        SocialMediaType.Discord => DiscordUrl,
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };
}
