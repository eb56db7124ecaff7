namespace Harborside.Game.Persistence;

/// <summary>
/// The base addresses of all servers, with their scheme and without a slash at the end. An empty one means that this service
/// is off: whoever would call it answers at once, without waiting.
/// </summary>
[ProjectPropertiesStorage("hosts")]
public sealed class HostsProjectProperties(ProjectPropertyDictionary root) : ProjectProperties(root)
{
    /// <summary>Tells the time and answers the older game API.</summary>
    public string GamesApiUrl => GetOptionalValue("gamesApiUrl", "");

    /// <summary>Holds the asset packs.</summary>
    public string ContentUrl => GetOptionalValue("contentUrl", "");

    /// <summary>Accounts, friends, leaderboards and cloud saves.</summary>
    public string BackendUrl => GetOptionalValue("backendUrl", "");

    /// <summary>How players sign in to the backend: "player" or "password"; empty for what fits its address.</summary>
    public string SignIn => GetOptionalValue("signIn", "");

    public string LiveOpsUrl => GetOptionalValue("liveOpsUrl", "");

    public string AnalyticsUrl => GetOptionalValue("analyticsUrl", "");

    public string CrossPromotionUrl => GetOptionalValue("crossPromotionUrl", "");
}
