using System.Globalization;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Backend;

/// <summary>Counts how often ads were seen and clicked: since the last report to the server, and today.</summary>
internal sealed class CrossPromoStatistics : ICanSerialize
{
    public const string AdViewsKey = "AdViews";
    public const string AdClicksKey = "AdClicks";
    public const string CampaignViewsKey = "CampaignViews";
    public const string CampaignClicksKey = "CampaignClicks";

    private const string ViewsTodayDateKey = "ViewsTodayDate";
    private const string AdViewsTodayKey = "AdViewsToday";
    private const string CampaignViewTodayKey = "CampaignViewsToday";
    private const string GameViewsTodayKey = "GameViewsToday";

    private static readonly string[] ReportedKeys = [AdViewsKey, AdClicksKey, CampaignViewsKey, CampaignClicksKey];
    private static readonly string[] TodayKeys = [AdViewsTodayKey, CampaignViewTodayKey, GameViewsTodayKey];

    private readonly Dictionary<string, Dictionary<string, uint>> _counts;
    private DateTime _today;

    public CrossPromoStatistics(SaveObject node)
    {
        _counts = ReportedKeys.Concat(TodayKeys).ToDictionary(key => key, node.GetDictionaryUInt);
        _today = node.Get(ViewsTodayDateKey, Today);
    }

    public bool AnythingToReport => ReportedKeys.Any(key => _counts[key].Count > 0);

    private static DateTime Today => Application.Current.Clock.DeviceUtc.ToLocalTime().Date;

    public bool IsMaxedOut(Ad ad) =>
        IsReached(ad.MaxViews, AdViewsTodayKey, ad.Id)
        || (ad.Type is AdType.Interstitial && IsReached(ad.Game.MaxViews, GameViewsTodayKey, ad.Game.Id));

    public bool IsActive(AdCampaign campaign)
    {
        var now = Application.Current.Clock.DeviceUtc.ToLocalTime();
        return now >= campaign.Start && now < campaign.End && GetToday(CampaignViewTodayKey, campaign.Id) < campaign.MaxViews;
    }

    public void AddView(Ad ad, AdCampaign? campaign)
    {
        ResetOnNewDay();
        Count(AdViewsKey, ad.Id);
        Count(AdViewsTodayKey, ad.Id);
        if (ad.Type is AdType.Interstitial)
            Count(GameViewsTodayKey, ad.Game.Id);
        if (campaign != null)
        {
            Count(CampaignViewsKey, campaign.Id);
            Count(CampaignViewTodayKey, campaign.Id);
        }
        LichenAnalytics.LogEvent("ad_impression", [("ad_id", ad.Id), ("ad_type", ad.Type)]);
    }

    public void AddClick(Ad ad, AdCampaign? campaign)
    {
        Count(AdClicksKey, ad.Id);
        if (campaign != null)
            Count(CampaignClicksKey, campaign.Id);
        LichenAnalytics.LogEvent("ad_click", [("ad_id", ad.Id), ("ad_type", ad.Type)]);
    }

    /// <summary>The counts since the last report, by their keys.</summary>
    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, uint>> GetReport() =>
        ReportedKeys.ToDictionary(key => key, IReadOnlyDictionary<string, uint> (key) => new Dictionary<string, uint>(_counts[key]));

    /// <summary>Subtracts the counts that the server has received. What was counted meanwhile is sent with the next report.</summary>
    public void OnReported(IReadOnlyDictionary<string, IReadOnlyDictionary<string, uint>> report)
    {
        foreach (var (key, counts) in report)
        {
            foreach (var (id, count) in counts)
            {
                if ((_counts[key][id] -= count) == 0)
                    _counts[key].Remove(id);
            }
        }
    }

    public SaveObject Serialize()
    {
        var node = new SaveObject();
        foreach (var (key, counts) in _counts)
            node.Set(key, counts);
        node.Set(ViewsTodayDateKey, _today);
        return node;
    }

    private bool IsReached(long max, string key, long id) => max > 0 && GetToday(key, id) >= max;

    private uint GetToday(string key, long id)
    {
        ResetOnNewDay();
        return _counts[key].GetValueOrDefault(id.ToString(CultureInfo.InvariantCulture));
    }

    private void Count(string key, long id) => _counts[key].Increment(id.ToString(CultureInfo.InvariantCulture));

    private void ResetOnNewDay()
    {
        if (_today == Today)
            return;
        _today = Today;
        foreach (var key in TodayKeys)
            _counts[key].Clear();
    }
}
