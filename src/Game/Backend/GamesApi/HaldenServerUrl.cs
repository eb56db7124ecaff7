using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>The names of the platforms in the addresses of the older game API.</summary>
[ProjectPropertiesStorage("halden_server")]
public sealed class HaldenServerProjectProperties(ProjectPropertyDictionary root) : ProjectProperties(root)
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

    /// <summary>The address of a page; empty if there is no server for it.</summary>
    public static string CreateUrl(PlatformType platform, string page) =>
        ServerAddresses.Current.GamesApi is not "" and var host ? $"{host}/v2/{GetPlatformString(platform)}/{page}" : "";

    private static string GetPlatformString(PlatformType platform)
    {
        var properties = ProjectPropertiesManager.GetProperties<HaldenServerProjectProperties>();
        return platform switch
        {
            PlatformType.IOS => properties.IOSPlatformString,
            PlatformType.WSA => properties.WSAPlatformString,
            _ => properties.PlaystorePlatformString,
        };
    }
}
