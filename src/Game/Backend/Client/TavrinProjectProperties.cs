using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>The name and the key with which the game identifies itself to the backend.</summary>
[ProjectPropertiesStorage("tavrin")]
public sealed class TavrinProjectProperties(PropertyDictionary root) : ProjectProperties(root)
{
    public static TavrinProjectProperties Current => ProjectPropertiesManager.GetProperties<TavrinProjectProperties>();

    public string GameCode => GetOptionalValue("gameCode", "");

    public string GameApiKey => GetOptionalValue("gameApiKey", "");

    public string GraphViewer => GetOptionalValue("graphViewer", "");
}

/// <summary>Where the backend is, and how the game identifies itself there.</summary>
public sealed class TavrinSettingsManager(string apiBaseUrl, string gameID, string gameAPIKey)
{
    /// <summary>The settings for the server that the game uses now.</summary>
    public static TavrinSettingsManager Current =>
        new(TavrinBackendInstance.DefaultTavrinAPIUrl, TavrinProjectProperties.Current.GameCode, TavrinProjectProperties.Current.GameApiKey);

    public string APIBaseUrl => apiBaseUrl;

    public string GameID => gameID;

    public string GameAPIKey => gameAPIKey;

    /// <summary>The beginning of the addresses of all requests.</summary>
    public string APIUrl => $"{APIBaseUrl}/api/{GameID}";
}
