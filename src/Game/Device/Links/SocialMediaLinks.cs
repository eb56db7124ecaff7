using Harborside.Game.Analytics;
using Harborside.Game.Persistence;

namespace Harborside.Game.Device;

/// <summary>Opens the game's pages on social media.</summary>
public static class SocialMediaLinks
{
    public static bool HasPage(SocialMediaType type) => GetUrl(type) != "";

    public static void OpenUrl(SocialMediaType type)
    {
        Application.Current.Desktop.Open(GetUrl(type));
        AnalyticsEvents.LogEvent("social_media_link_opened", ("social_media_type", type));
    }

    private static string GetUrl(SocialMediaType type) =>
        ProjectPropertiesManager.GetProperties<SocialMediaLinksProjectProperties>().GetUrl(type);
}

[ProjectPropertiesStorage("social_media")]
public sealed class SocialMediaLinksProjectProperties(ProjectPropertyDictionary root) : ProjectProperties(root)
{
    /// <summary>The address of a page; empty if the game has none there.</summary>
    public string GetUrl(SocialMediaType type) => GetOptionalValue(
        type switch
        {
            SocialMediaType.Instagram => "instagramUrl",
            SocialMediaType.Facebook => "facebookUrl",
            SocialMediaType.FacebookFanGroup => "facebookFanGroupUrl",
            SocialMediaType.X => "xUrl",
            SocialMediaType.YouTube => "youtubeUrl",
            SocialMediaType.Discord => "discordUrl",
            _ => throw new ArgumentOutOfRangeException(nameof(type)),
        },
        "");
}
