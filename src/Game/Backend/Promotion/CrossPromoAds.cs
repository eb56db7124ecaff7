using System.Globalization;

namespace Harborside.Game.Backend;

/// <summary>The ads and campaigns that the server has sent. Invalid ads are left out.</summary>
internal sealed class CrossPromoAds
{
    private const string RulesVer = "0.2";
    private const int RulesDefaultLifeTime = 3600;

    private CrossPromoAds(string reply, DateTime creationDate, JsonHelper rules, CrossPromoConfig config)
    {
        (JsonRules, CreationDate) = (reply, creationDate);
        Tag = rules.GetString("uuid", "");
        ExpirationDate = creationDate.AddSeconds(Math.Max(0, rules.GetInt("lifetime", RulesDefaultLifeTime)));
        var games = rules.GetArrayAsList("games").Select(ReadGame).ToList();
        Ads =
        [
            .. Enum.GetValues<AdType>().SelectMany(type =>
                rules.GetArrayAsList(GetPath(type)).Select(item => ReadAd(item, type, games, config)).OfType<Ad>()),
        ];
        Campaigns = [.. rules.GetArrayAsList("campaigns").Select(ReadCampaign)];
    }

    /// <summary>The whole response, to be stored until the next start.</summary>
    public string JsonRules { get; }

    public DateTime CreationDate { get; }

    /// <summary>After this time, new rules are requested. Until they arrive, these stay in use.</summary>
    public DateTime ExpirationDate { get; }

    /// <summary>The id that the server has given to these rules.</summary>
    public string Tag { get; }

    public IReadOnlyList<Ad> Ads { get; }

    public IReadOnlyList<AdCampaign> Campaigns { get; }

    /// <summary>Returns null if the response contains no rules, or a campaign without beginning or end.</summary>
    public static CrossPromoAds? TryParse(string reply, DateTime creationDate, CrossPromoConfig config)
    {
        var json = new JsonHelper(reply);
        if (json.GetString("version", "") == "" || json.GetObject("rules") is not { } rules || rules.GetString("version", "") != RulesVer)
            return null;
        try
        {
            return new CrossPromoAds(reply, creationDate, rules, config);
        }
        catch (FormatException exception)
        {
            CrossPromo.Debug.LogWarning($"An error occurred: {exception.Message}");
            return null;
        }
    }

    private static string GetPath(AdType type) => $"ads.{type.ToString().ToLowerInvariant()}";

    private static AdGame ReadGame(JsonHelper json) => new(
        json.GetUInt("id", 0), json.GetInt("cap", 0), json.GetString("name", ""), json.GetString("app_id", ""), json.GetString("download_url", ""));

    private static Ad? ReadAd(JsonHelper json, AdType type, List<AdGame> games, CrossPromoConfig config)
    {
        var (gameId, asset) = (json.GetUInt("game", 0), json.GetString("asset", ""));
        if (config.UseSmallAssets && json.GetString("asset_small", "") is { Length: > 0 } small)
            asset = small;

        // Escaped, because the name comes from a server and could lead out of the folder.
        var file = Uri.EscapeDataString(asset[(asset.LastIndexOf('/') + 1)..]);
        return games.Find(game => game.Id == gameId) is { DownloadUrl: not "", AppId: not "" } game && game.AppId != config.AppId && file.Trim('.') != ""
            ? new Ad(json.GetUInt("id", 0), type, game, json.GetInt("weight", 0), json.GetInt("cap", 0), asset, file)
            : null;
    }

    private AdCampaign ReadCampaign(JsonHelper json) => new(
        json.GetUInt("id", 0), json.GetInt("cap", 1), ReadDate(json, "start"), ReadDate(json, "end"),
        [.. Enum.GetValues<AdType>().SelectMany(type => FindAds(json, type))]);

    private static DateTime ReadDate(JsonHelper json, string key) => DateTime.Parse(json.GetString(key, ""), CultureInfo.InvariantCulture);

    private IEnumerable<Ad> FindAds(JsonHelper campaign, AdType type) =>
        campaign.GetIntArray(GetPath(type)).Select(id => Ads.FirstOrDefault(ad => ad.Type == type && ad.Id == (uint)id)).OfType<Ad>();
}
