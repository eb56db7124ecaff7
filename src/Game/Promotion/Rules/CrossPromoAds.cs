using System.Globalization;
using System.Text.RegularExpressions;

namespace Harborside.Game.Promotion;

/// <summary>What the server wants to be shown, until it says something else. What makes no sense in it is left out.</summary>
internal sealed partial class CrossPromoAds
{
    private const string RulesVer = "0.2";
    private const long RulesDefaultLifeTime = 3600;

    private CrossPromoAds(string reply, DateTime creationDate, MiniJsonDictionary rules, string ownAppId)
    {
        (JsonRules, CreationDate) = (reply, creationDate);
        Tag = rules.GetValue("uuid", "");
        ExpirationDate = creationDate.AddSeconds(Math.Clamp(GetNumber(rules, "lifetime", RulesDefaultLifeTime), 0, int.MaxValue));
        var games = GetObjects(rules, "games").ConvertAll(ReadGame);
        Ads = rules.TryGetNestedDictionary("ads", out var kinds)
            ? [.. Enum.GetValues<AdType>().SelectMany(type => GetObjects(kinds, GetKey(type)).Select(item => ReadAd(item, type, games, ownAppId)).OfType<Ad>())]
            : [];
        Campaigns = [.. GetObjects(rules, "campaigns").Select(ReadCampaign).OfType<AdCampaign>()];
    }

    /// <summary>The reply in which they came.</summary>
    public string JsonRules { get; }

    public DateTime CreationDate { get; }

    /// <summary>They stay in use after that, but the server is asked for new ones.</summary>
    public DateTime ExpirationDate { get; }

    /// <summary>By this name the server knows them.</summary>
    public string Tag { get; }

    public IReadOnlyList<Ad> Ads { get; }

    public IReadOnlyList<AdCampaign> Campaigns { get; }

    /// <summary>Null for a reply that brings no rules.</summary>
    public static CrossPromoAds? TryParse(string reply, DateTime creationDate, string ownAppId) =>
        MiniJsonDictionary.TryParseJson(reply, out var json)
        && json.GetValue("version", "") != ""
        && json.TryGetNestedDictionary("rules", out var rules)
        && rules.GetValue("version", "") == RulesVer
            ? new CrossPromoAds(reply, creationDate, rules, ownAppId)
            : null;

    // The name comes from a server, and must not lead out of the folder.
    [GeneratedRegex("""^[\w-]+(\.[\w-]+)*\.(jpg|png)$""")]
    private static partial Regex PictureName { get; }

    private static string GetKey(AdType type) => type.ToString().ToLowerInvariant();

    private static List<MiniJsonDictionary> GetObjects(MiniJsonDictionary json, string key)
    {
        List<MiniJsonDictionary> objects = [];
        if (json.TryGetList(key, out IReadOnlyList<object?>? items))
        {
            foreach (var item in items)
            {
                if (MiniJsonDictionary.TryCastObject(item, out var found))
                    objects.Add(found);
            }
        }
        return objects;
    }

    // Servers write numbers as texts, too.
    private static long GetNumber(MiniJsonDictionary json, string key, long defaultValue) =>
        json.Dictionary.TryGetValue(key, out var value) && ToNumber(value) is { } number ? number : defaultValue;

    private static long? ToNumber(object? value) =>
        long.TryParse(Convert.ToString(value, CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out var number) ? number : null;

    private static AdGame ReadGame(MiniJsonDictionary json) => new(
        GetNumber(json, "id", 0), GetNumber(json, "cap", 0), json.GetValue("name", ""), json.GetValue("app_id", ""), json.GetValue("download_url", ""));

    private static Ad? ReadAd(MiniJsonDictionary json, AdType type, List<AdGame> games, string ownAppId)
    {
        var (gameId, asset) = (GetNumber(json, "game", 0), json.GetValue("asset", ""));
        var file = asset[(asset.LastIndexOf('/') + 1)..];
        return games.Find(game => game.Id == gameId) is { DownloadUrl: not "", AppId: not "" } game && game.AppId != ownAppId && PictureName.IsMatch(file)
            ? new Ad(GetNumber(json, "id", 0), type, game, GetNumber(json, "weight", 0), GetNumber(json, "cap", 0), asset, file)
            : null;
    }

    private AdCampaign? ReadCampaign(MiniJsonDictionary json)
    {
        if (!DateTime.TryParse(json.GetValue("start", ""), CultureInfo.InvariantCulture, out var start)
            || !DateTime.TryParse(json.GetValue("end", ""), CultureInfo.InvariantCulture, out var end))
            return null;
        List<Ad> ads = [];
        if (json.TryGetNestedDictionary("ads", out var kinds))
        {
            foreach (var type in Enum.GetValues<AdType>())
            {
                if (kinds.TryGetList(GetKey(type), out IReadOnlyList<object?>? ids))
                    ads.AddRange(ids.Select(id => Ads.FirstOrDefault(ad => ad.Type == type && ad.Id == ToNumber(id))).OfType<Ad>());
            }
        }
        return new AdCampaign(GetNumber(json, "id", 0), GetNumber(json, "cap", 1), start, end, ads);
    }
}
