using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Backend;

/// <summary>
/// Shows ads for other games. A server chooses them. It only receives the numbers of views and clicks if the player has consented to analytics.
/// </summary>
public sealed class CrossPromo : IStorageController
{
    private const string ApiVer = "0.1";
    private const double InternalTickTime = 300;
    private const string LastReportDateKey = "LastReportDate";
    private const string StatisticsKey = "CrossPromoStatistics";
    private const string AdsKey = "CrossPromoAds";
    private const string JsonRulesKey = "JsonRules";
    private const string CreationDateKey = "CreationDate";

    internal static readonly DebugUtility Debug = new("CrossPromoSDK");

    private static readonly TimeSpan ServerReportCooldown = TimeSpan.FromHours(1);
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(60);

    private readonly string _server;
    private readonly string _deviceId;
    private readonly CrossPromoConfig _config;
    private readonly Application _application = Application.Current;
    private readonly PromotionPictures _pictures;
    private readonly SaveFile _file;
    private readonly CrossPromoStatistics _statistics;
    private readonly Persistence.AutoSaver _autoSaver;
    private readonly Routine _serverLoop;
    private Routine? _downloads;
    private CrossPromoAds? _ads;
    private AdPicker? _picker;
    private DateTime _lastReport;

    public CrossPromo(string server, string deviceId, CrossPromoConfig config)
    {
        _server = server;
        _deviceId = deviceId;
        _config = config;
        var folder = Path.Combine(ChosenServer.Current.DataFolder, "promocache");
        _pictures = new PromotionPictures(Path.Combine(folder, "pictures"));
        var path = Path.Combine(folder, "promo");
        if (SaveFile.TryLoad(path, out _file) != SaveError.None)
            _file = SaveFile.New(path);
        _statistics = new CrossPromoStatistics(_file.Root.GetStorageDict(StatisticsKey));
        _lastReport = ReadPast(_file.Root, LastReportDateKey);
        var ads = _file.Root.GetStorageDict(AdsKey);
        Use(CrossPromoAds.TryParse(ads.Get(JsonRulesKey, "{}"), ReadPast(ads, CreationDateKey), _config));
        _autoSaver = new Persistence.AutoSaver(this, InternalTickTime);
        _serverLoop = _application.StartRoutine(UpdateRegularly());
    }

    /// <summary>An ad for a popup of its own.</summary>
    public CrossPromoAd? Interstitial => _config.EnableInterstitials ? _picker?.PickOne(AdType.Interstitial) : null;

    /// <summary>Whether there are <see cref="Banners"/>. Loads no pictures.</summary>
    public bool HasBanners => _config.EnableBanners && _picker?.HasAny(AdType.Banner) == true;

    /// <summary>An ad for each game, beginning with those of campaigns.</summary>
    public IReadOnlyList<CrossPromoAd> Banners => _config.EnableBanners && _picker != null ? _picker.PickOneForEachGame(AdType.Banner) : [];

    /// <summary>Ads for the title screen, in the same order.</summary>
    public IReadOnlyList<CrossPromoAd> Icons => _config.EnableIcons && _picker != null ? _picker.PickOneForEachGame(AdType.Icon) : [];

    private DateTime Now => _application.Clock.DeviceUtc;

    public SaveFile Serialize()
    {
        _file.Root.Set(LastReportDateKey, _lastReport);
        _file.Root.Set(StatisticsKey, _statistics);
        if (_ads != null)
        {
            var ads = new SaveObject();
            ads.Set(JsonRulesKey, _ads.JsonRules);
            ads.Set(CreationDateKey, _ads.CreationDate);
            _file.Root.Data[AdsKey] = ads.Data;
        }
        return _file;
    }

    public void Release()
    {
        _autoSaver.Release();
        _serverLoop.Stop();
        _downloads?.Stop();
        Serialize().Save();
    }

    // Replaces times in the future by the current one. They come from a clock that was ahead, and would delay the next request.
    private DateTime ReadPast(SaveObject node, string key) => node.Get(key, Now) is var time && time < Now ? time : Now;

    private IEnumerator UpdateRegularly()
    {
        while (true)
        {
            if (!(_ads?.ExpirationDate > Now))
                yield return RequestRules();
            else if (_statistics.AnythingToReport && LichenAnalytics.HasConsent == true && _lastReport + ServerReportCooldown <= Now)
                yield return Report();
            yield return new WaitRealSeconds(InternalTickTime);
        }
    }

    private IEnumerator RequestRules() => Send(
        "getrules",
        CrossPromoReport.Describe(_config.SanitizedAppId, LichenAnalytics.HasConsent == true ? _deviceId : "", _ads?.Tag),
        onAnswered: null);

    private IEnumerator Report()
    {
        var counts = _statistics.GetReport();
        return Send("report", CrossPromoReport.Describe(_config.SanitizedAppId, _deviceId, _ads?.Tag, Now - _lastReport, counts), reply =>
        {
            if (new JsonHelper(reply).GetString("status", "") != "OK")
                return;
            _lastReport = Now;
            _statistics.OnReported(counts);
        });
    }

    // The responses to all commands can contain new rules.
    private IEnumerator Send(string command, string data, Action<string>? onAnswered)
    {
        using var request = WebRequest.Post($"{_server}/", [new("command", command), new("version", ApiVer), new("data", data)]);
        request.Timeout = Timeout;
        yield return request.Send();
        if (request.Result is not WebResult.Success)
        {
            Debug.LogWarning($"{request.Error}");
            yield break;
        }
        onAnswered?.Invoke(request.Text);
        Use(CrossPromoAds.TryParse(request.Text, Now, _config));
        Serialize().SaveInBackground();
    }

    private void Use(CrossPromoAds? ads)
    {
        if (ads == null)
            return;
        (_ads, _picker) = (ads, new AdPicker(ads, _statistics, _pictures, _config.SanitizedAppId));
        _downloads?.Stop();
        _downloads = _application.StartRoutine(_pictures.Update(ads.Ads));
    }
}
