using System.Collections;
using System.Globalization;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Backend;

[ProjectPropertiesStorage("mab")]
public sealed class MABProjectProperties(PropertyDictionary root) : ProjectProperties(root)
{
    public string ServerUrl => GetOptionalValue("serverUrl", "");
}

/// <summary>The players who get an A/B group: all, or only developers. The game always asks for <see cref="Production"/>.</summary>
public enum MABEnvironment
{
    Production = 0,
    Development = 1,
}

/// <summary>
/// Requests the player's groups in A/B tests from a server, and overrides game data accordingly. The last response is stored and used until the next one.
/// </summary>
public sealed class MABManager : IPropertyOverrideProvider, IStorable
{
    /// <summary>How analytics events name a change of the player's groups.</summary>
    public const string GroupAdded = "added", GroupRemoved = "removed", GroupChanged = "changed";

    private const string LastResponseKey = "LastResponse";
    private const string ABGroupsKey = "ABGroups";

    private static readonly DebugUtility Debug = new(nameof(MABManager));

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(5);

    private readonly StorageDictionary _storage;
    private readonly WebService _webService;
    private readonly Device.User _user;
    private readonly CloudStorage _cloudStorage;
    private Dictionary<string, string> _groups;
    private string _lastResponse;
    private ServerProperties _serverProperties;

    public MABManager(StorageDictionary storage, WebService webService, Device.User user, CloudStorage cloudStorage)
    {
        _storage = storage;
        _webService = webService;
        _user = user;
        _cloudStorage = cloudStorage;
        _groups = storage.GetDictionary<string>(ABGroupsKey);
        _lastResponse = storage.Get(LastResponseKey, "");
        _serverProperties = Read(_lastResponse);
    }

    public IReadOnlyDictionary<string, string> GetPropertyOverrides() => _serverProperties.OverrideProperties;

    public IEnumerator SyncWithServer()
    {
        var address = ProjectPropertiesManager.GetProperties<MABProjectProperties>().ServerUrl;
        if (address == "")
            yield break;
        using var request = WebRequest.Post(address, GenerateRequestParameters());
        (request.Timeout, request.TimeoutRestartsWithProgress) = (Timeout, true);
        yield return request.Send();
        if (request.Result is WebResult.Success)
            OnReply(request.Text);
        else
            Debug.LogWarning($"{request.Error} [HTTP code: {request.ResponseCode}]");
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(LastResponseKey, _lastResponse);
        _storage.Set(ABGroupsKey, _groups);
        return _storage;
    }

    /// <summary>"1a2b13c" puts the player into group a of test 1, b of 2 and c of 13. Null if the server has sent no groups.</summary>
    internal static Dictionary<string, string>? ParseGroups(string text)
    {
        if (text == "notset" || text.Contains("error", StringComparison.Ordinal) || text.Contains("undefined", StringComparison.Ordinal))
            return null;
        var groups = new Dictionary<string, string>();
        var number = "";
        foreach (var character in text)
        {
            if (char.IsAsciiDigit(character))
                number += character;
            else if (char.IsLetter(character) && number != "")
                (groups[number], number) = ($"{character}", "");
        }
        return groups;
    }

    internal void OnReply(string text)
    {
        _lastResponse = text;
        _serverProperties = Read(text);
        if (ParseGroups(_serverProperties.ABGroup) is not { } groups)
            return;
        foreach (var (number, letter) in _groups)
        {
            if (!groups.TryGetValue(number, out var newLetter))
                Analytics.MABGroupChanged(GroupRemoved, number + letter);
            else if (newLetter != letter)
                Analytics.MABGroupChanged(GroupChanged, number + newLetter);
        }
        foreach (var (number, letter) in groups)
        {
            if (!_groups.ContainsKey(number))
                Analytics.MABGroupChanged(GroupAdded, number + letter);
        }
        _groups = groups;
    }

    private static ServerProperties Read(string text)
    {
        var properties = new ServerProperties(text, nameof(MABManager));
        UserProperties.SetMABAbGroupUserProperty(properties.ABGroup);
        return properties;
    }

    private List<KeyValuePair<string, string>> GenerateRequestParameters()
    {
        var isTracked = _user.TrackingPlaytimeFromFirstOpen;
        return
        [
            // Without the player's key, which only the games API may know.
            .. _webService.GenerateRequestParameters().Where(field => field.Key != WebService.UserKeyLine),
            new("environment", $"{MABEnvironment.Production}".ToLowerInvariant()),
            new("platform", Core.QVBGameConstants.CurrentPlatform),
            new("payer", $"{_user.IsPayingUser}"),
            new("save-id", _cloudStorage.SaveGuid),
            new("firstOpen", isTracked ? $"{_user.IsFirstAppOpen}" : "n/a"),
            new("daysSinceFirstOpen", isTracked ? ToInteger((AntiCheatDateTime.UtcNow - _user.FirstAppOpenDate).TotalDays) : "n/a"),
            new("secondsPlayed", isTracked ? ToInteger(_user.GetTotalSecondsPlayed()) : "n/a"),
        ];
    }

    private static string ToInteger(double number) => ((int)number).ToString(CultureInfo.InvariantCulture);
}
