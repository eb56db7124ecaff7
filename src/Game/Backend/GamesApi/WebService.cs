using System.Collections;
using System.Globalization;
using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>
/// The older game API: it gives the player his id, and the game what may differ from player to player: changed game data, gifts, switches.
/// The last reply is kept, so all of that holds without a network too.
/// </summary>
public sealed class WebService : IPropertyOverrideProvider, IStorable
{
    private const string LastResponseKey = "LastResponse";
    private const string UserKeyLine = "userKey";

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(5);

    private readonly StorageDictionary _storage;
    private readonly Device.Device _device;
    private readonly TavrinServer _tavrinServer;
    private string _lastResponse;
    private ServerProperties _serverProperties;

    public WebService(StorageDictionary storage, Device.Device device, TavrinServer tavrinServer)
    {
        (_storage, _device, _tavrinServer) = (storage, device, tavrinServer);
        _lastResponse = storage.Get(LastResponseKey, "");
        _serverProperties = Read(_lastResponse);
    }

    /// <summary>A reply came; its lines are handed over.</summary>
    public event Action<IReadOnlyDictionary<string, string>>? PullRequestCompletedEvent;

    /// <summary>The lines of the last reply.</summary>
    public IReadOnlyDictionary<string, string> Properties => _serverProperties.Properties;

    /// <summary>What the server calls the player; -1 before it has answered.</summary>
    public long UserId => _device.User.UserId;

    public bool LastSyncSuccess { get; private set; } = true;

    public IReadOnlyDictionary<string, string> GetPropertyOverrides() => _serverProperties.OverrideProperties;

    /// <summary>Asks for news of the player.</summary>
    /// <param name="game">Tells the server how far he is; null before there is a game.</param>
    public IEnumerator SyncWithServer(Core.Game? game = null)
    {
        var address = HaldenServerUrl.UserPropsUrl;
        if (address == "")
            yield break;
        var form = GenerateRequestParameters();
        if (game != null)
            form.AddRange(GameReport.Create(game, _device));
        using var request = Post(address, form);
        yield return request.Send();
        LastSyncSuccess = request.Result is WebResult.Success;
        if (LastSyncSuccess)
            OnReply(request.Text);
        else
            Log.Warning($"[WebService] {request.Error} [HTTP code: {request.ResponseCode}]");
    }

    /// <summary>What every request to the older servers begins with.</summary>
    public List<KeyValuePair<string, string>> GenerateRequestParameters()
    {
        var user = _device.User;
        var country = RegionInfo.CurrentRegion.TwoLetterISORegionName;
        List<KeyValuePair<string, string>> form =
        [
            new("uid", user.InstallId),
            new("userKey", user.UserKey),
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

    /// <summary>A request that makes the server forget the player. Who sends it calls <see cref="DeleteLastResponseData"/> when it worked.</summary>
    public WebRequest DeleteAccount() => Do("account_delete");

    /// <summary>A request for what a gift code brings. The answer says what is wrong with it.</summary>
    public WebRequest RedeemCode(string code) => Do("redeemcode_extended", KeyValuePair.Create("code", code));

    /// <summary>A request for letters. The answer is "SUCCESS", or what is wrong.</summary>
    public WebRequest RegisterNewsLetter(string email) => Do("register", KeyValuePair.Create("email", email));

    /// <summary>A request for the list of products. Most servers have none of their own.</summary>
    public WebRequest PricePoints() => Do("getallpricepoints");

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

    private static ServerProperties Read(string text)
    {
        var properties = new ServerProperties(text, nameof(WebService));
        UserProperties.SetABGroup(properties.ABGroup);
        return properties;
    }

    private WebRequest Do(string action, params ReadOnlySpan<KeyValuePair<string, string>> details) =>
        Post(HaldenServerUrl.ApiUrl, [.. GenerateRequestParameters(), new("action", action), .. details]);

    internal void OnReply(string text)
    {
        _serverProperties = Read(text);
        _device.User.SetHaldenServerIds(
            long.TryParse(Properties.GetValueOrDefault("userId"), CultureInfo.InvariantCulture, out var userId) ? userId : -1,
            Properties.GetValueOrDefault(UserKeyLine, ""));

        // The key opens the player's account there, so it doesn't belong into a save.
        _lastResponse = string.Join('\n', text.Split('\n').Where(line => !line.TrimStart().StartsWith(UserKeyLine, StringComparison.Ordinal)));
        PullRequestCompletedEvent?.Invoke(Properties);
    }
}
