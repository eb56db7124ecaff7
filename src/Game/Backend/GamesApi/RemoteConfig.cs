using System.Collections;
using System.Text.Json;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>
/// Values that a server can change for all games. Those whose keys begin with "property_" or "property2__" override game data until the program ends.
/// </summary>
public sealed class RemoteConfig : IPropertyOverrideProvider
{
    private static readonly DebugUtility Debug = new(nameof(RemoteConfig));

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(5);

    private Dictionary<string, string> _overrides = [];

    /// <summary>Whether there is a server for these values.</summary>
    public bool IsAvailable => ServerAddresses.Current.GamesApi != "";

    public bool LastSyncSuccess { get; private set; }

    /// <summary>Whether the server has answered the last request, even if the answer was invalid.</summary>
    public bool DidConnectWithServer { get; private set; }

    /// <summary>All values of the last response, including those that override game data.</summary>
    public IReadOnlyDictionary<string, string> Properties { get; private set; } = new Dictionary<string, string>();

    public IReadOnlyDictionary<string, string> GetPropertyOverrides() => _overrides;

    public IEnumerator SyncWithServer()
    {
        if (!IsAvailable)
        {
            Log.Warning("Remote config is not available");
            yield break;
        }
        using var request = WebRequest.Get($"{ServerAddresses.Current.GamesApi}/remoteconfig");
        request.Timeout = Timeout;
        yield return request.Send();
        DidConnectWithServer = request.Result is WebResult.Success;
        if (!DidConnectWithServer)
            Debug.LogWarning($"{request.Error} [HTTP code: {request.ResponseCode}]");
        LastSyncSuccess = DidConnectWithServer && TryParse(request.Text);
    }

    /// <summary>"property_shop_gold" stands for shop.gold, "property2__shop__gold_pack" for shop.gold_pack. Null for anything else.</summary>
    internal static string? GetGameDataKey(string key) => key switch
    {
        _ when key.StartsWith("property2__", StringComparison.Ordinal) => key["property2__".Length..].Replace("__", "."),
        _ when key.StartsWith("property_", StringComparison.Ordinal) => key["property_".Length..].Replace('_', '.'),
        _ => null,
    };

    private bool TryParse(string text)
    {
        try
        {
            var values = JsonSerializer.Deserialize<Dictionary<string, string>>(text) ?? [];
            Properties = values;
            _overrides = values.Where(entry => entry.Value != "" && GetGameDataKey(entry.Key) != null)
                .GroupBy(entry => GetGameDataKey(entry.Key)!).ToDictionary(group => group.Key, group => group.Last().Value);
            return true;
        }
        catch (JsonException exception)
        {
            Debug.LogWarning($"ParseFetchedProperties failed with exception:\n{exception.Message}");
            return false;
        }
    }
}
