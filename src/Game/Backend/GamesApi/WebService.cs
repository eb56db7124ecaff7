using System.Collections;
using System.Globalization;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Backend;

/// <summary>
/// The client of the older game API, which sends the player's id, overrides of game data, gifts and switches. The last response is stored, so that
/// all of them also work without a connection.
/// </summary>
public sealed class WebService : IPropertyOverrideProvider, IStorable
{
    /// <summary>The name of the player's key in requests and responses.</summary>
    internal const string UserKeyLine = "userKey";

    private const string LastResponseKey = "LastResponse";

    private static readonly DebugUtility Debug = new(nameof(WebService));

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(5);

    private readonly StorageDictionary _storage;
    private readonly Device.Device _device;
    private readonly TavrinServer _tavrinServer;
    private string _lastResponse;
    private ServerProperties _serverProperties;

    public WebService(StorageDictionary storage, Device.Device device, TavrinServer tavrinServer)
    {
        _storage = storage;
        _device = device;
        _tavrinServer = tavrinServer;
        _lastResponse = storage.Get(LastResponseKey, "");
        _serverProperties = Read(_lastResponse);
    }

    /// <summary>Raised after each response, with its lines.</summary>
    public event Action<IReadOnlyDictionary<string, string>>? PullRequestCompletedEvent;

    /// <summary>The lines of the last response.</summary>
    public IReadOnlyDictionary<string, string> Properties => _serverProperties.Properties;

    /// <summary>The player's id on this server; -1 before the first response.</summary>
    public long UserId => _device.User.UserId;

    public bool LastSyncSuccess { get; private set; } = true;

    /// <summary>Why the last request for settings has failed; null if it hasn't.</summary>
    public string? LastPullResponseError { get; private set; }

    /// <summary>When the server last answered, by its own clock if it tells the time, or when the last request failed.</summary>
    public DateTime LastSyncTime { get; private set; }

    public IReadOnlyDictionary<string, string> GetPropertyOverrides() => _serverProperties.OverrideProperties;

    /// <summary>Requests the current settings for the player.</summary>
    public IEnumerator SyncWithServer() => Pull(GenerateRequestParameters);

    /// <summary>Like <see cref="SyncWithServer"/>, but also sends the player's progress.</summary>
    public IEnumerator SyncWithServerExtended(Game game) => Pull(() => GenerateExtendedRequestParameters(game));

    /// <summary>The fields that each request to the older servers contains.</summary>
    public List<KeyValuePair<string, string>> GenerateRequestParameters()
    {
        var user = _device.User;
        var country = Machine.Country;
        List<KeyValuePair<string, string>> form =
        [
            new("uid", user.InstallId),
            new(UserKeyLine, user.UserKey),
            new("userId", user.UserId.ToString(CultureInfo.InvariantCulture)),
            new("game_version", QVBGameConstants.VersionString),
            new("locale", $"{SystemLocale.DefaultLanguages[0]}-{country}"),
            new("country", country),
            new("serial", user.InstallId),
            new("version_release", $"{Environment.OSVersion.Version}"),
        ];
        if (_tavrinServer is { IsAuthenticated: true, CachedMasterAccountUserData: { } account })
        {
            form.Add(new("tavrin_userId", account.UserId));
            form.Add(new("tavrin_cloudSaveId", _tavrinServer.CloudStorage.SaveGuid));
            form.Add(new("tavrin_displayName", account.DisplayName));
        }
        form.AddRange([
            new("brand", "Harborside"), new("manufacturer", Application.Current.Window?.GraphicsVendor ?? ""), new("model", Machine.Model),
            new("product", $"{Machine.Type}"),
        ]);
        return form;
    }

    /// <summary>The fields that each request contains, and those with the player's progress.</summary>
    public List<KeyValuePair<string, string>> GenerateExtendedRequestParameters(Game game)
    {
        var form = GenerateRequestParameters();
        GameReport.AddTo(form, game, _device);
        return form;
    }

    /// <summary>Creates a request that deletes the player on the server. Call <see cref="DeleteLastResponseData"/> when it has succeeded.</summary>
    public WebRequest DeleteAccount() => CreateRequest("account_delete");

    /// <summary>Creates a request that redeems a gift code. If the code is invalid, the response says why.</summary>
    public WebRequest RedeemCode(string code) => CreateRequest("redeemcode_extended", KeyValuePair.Create("code", code));

    /// <summary>Creates a request that subscribes to the newsletter. The response is "SUCCESS" or an error text.</summary>
    public WebRequest RegisterNewsLetter(string email) => CreateRequest("register", KeyValuePair.Create("email", email));

    /// <summary>Creates a request for the list of products. Most servers have none.</summary>
    public WebRequest PricePoints() => CreateRequest("getallpricepoints");

    public void DeleteLastResponseData()
    {
        _device.User.SetHaldenServerIds(-1, "");
        _lastResponse = "";
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(LastResponseKey, _lastResponse);
        return _storage;
    }

    // Without a timeout, the player would wait for ever when the connection dies.
    private static WebRequest Post(string address, List<KeyValuePair<string, string>> form)
    {
        var request = WebRequest.Post(address, form);
        (request.Timeout, request.TimeoutRestartsWithProgress) = (Timeout, true);
        return request;
    }

    private IEnumerator Pull(Func<List<KeyValuePair<string, string>>> getForm)
    {
        var address = HaldenServerUrl.UserPropsUrl;
        if (address == "")
        {
            if (ServerAddresses.Current.GamesApi != "")
                Debug.LogWarning("The server isn't asked, because its address needs https");
            yield break;
        }
        using var request = Post(address, getForm());
        yield return request.Send();
        LastSyncSuccess = request.Result is WebResult.Success;
        if (LastSyncSuccess)
        {
            LastPullResponseError = null;
            OnReply(request.Text);
            yield break;
        }
        (LastPullResponseError, LastSyncTime) = ($"[WebService] {request.Error} [HTTP code: {request.ResponseCode}]", AntiCheatDateTime.UtcNow);
        Log.Warning(LastPullResponseError);
    }

    private ServerProperties Read(string text)
    {
        var properties = new ServerProperties(text, nameof(WebService));
        UserProperties.SetABGroup(properties.ABGroup);
        LastSyncTime = int.TryParse(properties.Properties.GetValueOrDefault("time"), CultureInfo.InvariantCulture, out var seconds)
            ? DateTime.UnixEpoch.AddSeconds(seconds)
            : AntiCheatDateTime.UtcNow;
        return properties;
    }

    private WebRequest CreateRequest(string action, params ReadOnlySpan<KeyValuePair<string, string>> details) =>
        Post(HaldenServerUrl.ApiUrl, [.. GenerateRequestParameters(), new("action", action), .. details]);

    internal void OnReply(string text)
    {
        _serverProperties = Read(text);
        _device.User.SetHaldenServerIds(
            long.TryParse(Properties.GetValueOrDefault("userId"), CultureInfo.InvariantCulture, out var userId) ? userId : -1,
            Properties.GetValueOrDefault(UserKeyLine, ""));

        // The key gives access to the player's data on the server, so the save must not contain it.
        _lastResponse = string.Join('\n', text.Split('\n').Where(line => !line.TrimStart().StartsWith(UserKeyLine, StringComparison.Ordinal)));
        PullRequestCompletedEvent?.Invoke(Properties);
    }
}
