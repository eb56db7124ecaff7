using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.UsageAnalytics;

/// <summary>Converts events to the format in which they are saved until the server has received them.</summary>
internal static class StoredEvent
{
    private const string NameKey = "EventName";
    private const string TimestampKey = "EventTimestamp";
    private const string ParametersKey = "EventParams";
    private const string UserKey = "UserProperties";
    private const string DeviceKey = "DeviceProperties";
    private const string AppKey = "AppProperties";
    private const string CampaignKey = "CampaignProperties";

    /// <summary>
    /// Converts a value to a type that can be saved: whole numbers, fractions and booleans stay what they are, and everything else becomes
    /// text. Returns null for null and empty texts.
    /// </summary>
    public static object? Convert(object? value) => value switch
    {
        null or "" => null,
        int or short or sbyte or byte or ushort or uint or long => System.Convert.ToInt64(value),
        ulong number => (long)number,
        float or double or decimal => System.Convert.ToDouble(value),
        bool => value,
        _ => value.ToString(),
    };

    public static Dictionary<string, object?> Write(TXAnalyticsEvent item) => new()
    {
        [NameKey] = item.Name,
        [TimestampKey] = item.Timestamp,
        [ParametersKey] = Write(item.Parameters),
        [UserKey] = Write(item.User),
        [DeviceKey] = Write(item.Device),
        [AppKey] = Write(item.App),
        [CampaignKey] = Write(item.Campaign),
    };

    public static TXAnalyticsEvent Read(SaveObject node) => new(
        node.Get(NameKey, "unknown"), node.Get(TimestampKey, -1L), Read(node, ParametersKey), Read(node, UserKey), Read(node, DeviceKey),
        Read(node, AppKey), Read(node, CampaignKey));

    /// <summary>Writes a node for each value, whose only key names the type.</summary>
    public static Dictionary<string, object?> Write(IReadOnlyDictionary<string, object> values) =>
        values.ToDictionary(value => value.Key, object? (value) => new Dictionary<string, object?> { [GetTypeKey(value.Value)] = value.Value });

    // Older versions wrote values without nodes. Those are left out.
    public static Dictionary<string, object> Read(SaveObject node, string key) => node.GetStorageDict(key).Data
        .Select(entry => (entry.Key, Value: (entry.Value as Dictionary<string, object?>)?.Values.FirstOrDefault()))
        .Where(entry => entry.Value != null).ToDictionary(entry => entry.Key, entry => entry.Value!);

    private static string GetTypeKey(object value) => value switch
    {
        long => "IntValue",
        double => "DoubleValue",
        bool => "BoolValue",
        _ => "StringValue",
    };
}
