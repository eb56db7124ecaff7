namespace Harborside.Game.Persistence;

/// <summary>
/// The base addresses of all servers, with scheme and without a slash at the end. If an address is empty, the service is disabled, and no
/// requests are sent to it.
/// </summary>
[ProjectPropertiesStorage("hosts")]
public sealed class HostsProjectProperties(PropertyDictionary root) : ProjectProperties(root)
{
    /// <summary>The older game API, also used to get the time.</summary>
    public string GamesApiUrl => GetOptionalValue("gamesApiUrl", "");

    /// <summary>Provides the asset packs.</summary>
    public string ContentUrl => GetOptionalValue("contentUrl", "");

    /// <summary>Accounts, friends, leaderboards and cloud saves.</summary>
    public string BackendUrl => GetOptionalValue("backendUrl", "");

    /// <summary>How players sign in to the backend: "player" or "password". If empty, the address decides.</summary>
    public string SignIn => GetOptionalValue("signIn", "");

    public string LiveOpsUrl => GetOptionalValue("liveOpsUrl", "");

    public string AnalyticsUrl => GetOptionalValue("analyticsUrl", "");

    public string CrossPromotionUrl => GetOptionalValue("crossPromotionUrl", "");
}
