using System.Globalization;

namespace Harborside.Game.Backend;

/// <summary>
/// Writes the JSON text that the game sends to the server: facts about the game, and how often ads were seen and clicked. All values are strings, with
/// a space after each colon.
/// </summary>
internal static class CrossPromoReport
{
    /// <param name="deviceId">Empty if the player hasn't consented to analytics.</param>
    /// <param name="tag">The id of the rules that the game has; null if it has none.</param>
    public static string Describe(string appId, string deviceId, string? tag) => Write(GetFacts(appId, deviceId, tag));

    /// <param name="interval">The time since the last report.</param>
    public static string Describe(
        string appId, string deviceId, string? tag, TimeSpan interval, IReadOnlyDictionary<string, IReadOnlyDictionary<string, uint>> counts)
    {
        var facts = GetFacts(appId, deviceId, tag);
        facts.InsertRange(4, [("lib_ver", "2.3.9"), ("interval", (long)interval.TotalSeconds)]);
        var sum = 0L;
        Add("ads", counts[CrossPromoStatistics.AdViewsKey], counts[CrossPromoStatistics.AdClicksKey]);
        Add("campaigns", counts[CrossPromoStatistics.CampaignViewsKey], counts[CrossPromoStatistics.CampaignClicksKey]);
        facts.Add(("sum", sum));
        return Write(facts);

        void Add(string key, IReadOnlyDictionary<string, uint> views, IReadOnlyDictionary<string, uint> clicks)
        {
            List<string> entries = [];
            foreach (var id in views.Keys.Union(clicks.Keys).Where(id => id != "0"))
            {
                List<(string, object)> entry = [("id", id)];
                if (views.GetValueOrDefault(id) is > 0 and var seen)
                    entry.Add(("views", seen));
                if (clicks.GetValueOrDefault(id) is > 0 and var clicked)
                    entry.Add(("clicks", clicked));
                sum += views.GetValueOrDefault(id) + clicks.GetValueOrDefault(id);
                entries.Add(Write(entry));
            }
            if (views.Count + clicks.Count > 0)
                facts.Add((key, entries));
        }
    }

    private static List<(string Key, object Value)> GetFacts(string appId, string deviceId, string? tag)
    {
        List<(string, object)> facts = [("app_id", appId), ("platform", "googleplay"), ("attr_device_id", deviceId), ("attr_ad_id", "")];
        if (tag != null)
            facts.Add(("rules_uuid", tag));
        return facts;
    }

    private static string Write(IEnumerable<(string Key, object Value)> entries) =>
        "{" + string.Join(",", entries.Select(entry => $"\"{entry.Key}\": {Write(entry.Value)}")) + "}";

    private static string Write(object value) =>
        value is List<string> entries ? $"[{string.Join(",", entries)}]" : string.Create(CultureInfo.InvariantCulture, $"\"{value}\"");
}
