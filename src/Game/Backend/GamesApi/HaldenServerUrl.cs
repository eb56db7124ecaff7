using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>The names of the platforms in the addresses of the older game API.</summary>
[ProjectPropertiesStorage("halden_server")]
public sealed class HaldenServerProjectProperties(PropertyDictionary root) : ProjectProperties(root)
{
    public string PlaystorePlatformString => GetOptionalValue("playstorePlatform", "");

    public string IOSPlatformString => GetOptionalValue("iosPlatform", "");

    public string WSAPlatformString => GetOptionalValue("wsaPlatform", "");
}

/// <summary>The addresses of the older game API.</summary>
public static class HaldenServerUrl
{
    public static string UserPropsUrl => CreateUrl(QVBGameConstants.CurrentPlatformType, "userprops.php");

    public static string ApiUrl => CreateUrl(QVBGameConstants.CurrentPlatformType, "api.php");

    /// <summary>The page for errors.</summary>
    public static string ErrorUrl => CreateReportUrl("error.php");

    /// <summary>The page for hangs.</summary>
    public static string AnrUrl => CreateReportUrl("anr.php");

    /// <summary>The page for crashes outside the game's own code.</summary>
    public static string NextGenLoggingUrl => CreateReportUrl("ng_log.php");

    /// <summary>The address of a page; empty if there is no server for it, or none with an https address.</summary>
    public static string CreateUrl(PlatformType platform, string page) => CreateUrl(ServerAddresses.Current.GamesApi, platform, page);

    /// <summary>The name of a platform in these addresses.</summary>
    public static string GetPlatformString(PlatformType platform)
    {
        var properties = ProjectPropertiesManager.GetProperties<HaldenServerProjectProperties>();
        switch (platform)
        {
            case PlatformType.IOS:
                return properties.IOSPlatformString;
            case PlatformType.WSA:
                return properties.WSAPlatformString;
            case PlatformType.Playstore:
                return properties.PlaystorePlatformString;
            default:
                Log.Error($"Invalid {nameof(PlatformType)}: {platform}. Fallback to {PlatformType.Playstore}");
                return properties.PlaystorePlatformString;
        }
    }

    private static string CreateReportUrl(string page) => CreateUrl(ServerAddresses.Current.Reports, QVBGameConstants.CurrentPlatformType, page);

    // Requests contain the player's key, so they are only sent where nobody else can read them.
    private static string CreateUrl(string host, PlatformType platform, string page) =>
        Uri.TryCreate(host, UriKind.Absolute, out var address) && ServerAddresses.IsSafe(address)
            ? $"{host}/v2/{GetPlatformString(platform)}/{page}"
            : "";
}
