using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Analytics;

/// <summary>How events wait on the disk until a server has them.</summary>
internal static class StoredEvent
{
    private const string NameKey = "EventName";
    private const string TimestampKey = "EventTimestamp";
    private const string ParametersKey = "EventParams";
    private const string UserKey = "UserProperties";
    private const string DeviceKey = "DeviceProperties";
    private const string AppKey = "AppProperties";

    /// <summary>Whole numbers, fractions and truths stay what they are; everything else becomes its text. Nothing gives null.</summary>
    public static object? Convert(object? value) => value switch
    {
        null or "" => null,
        int or short or sbyte or byte or ushort or uint or long => System.Convert.ToInt64(value),
        float or double or decimal => System.Convert.ToDouble(value),
        bool => value,
        _ => value.ToString(),
    };

    public static Dictionary<string, object?> Write(FigureEvent figure) => new()
    {
        [NameKey] = figure.Name,
        [TimestampKey] = figure.Timestamp,
        [ParametersKey] = Write(figure.Parameters),
        [UserKey] = Write(figure.User),
        [DeviceKey] = Write(figure.Device),
        [AppKey] = Write(figure.App),
    };

    public static FigureEvent Read(SaveObject node) => new(
        node.Get(NameKey, "unknown"), node.Get(TimestampKey, -1L), Read(node, ParametersKey), Read(node, UserKey), Read(node, DeviceKey),
        Read(node, AppKey));

    private static Dictionary<string, object?> Write(IReadOnlyDictionary<string, object> values) =>
        values.ToDictionary(value => value.Key, object? (value) => value.Value);

    private static Dictionary<string, object> Read(SaveObject node, string key) =>
        node.GetStorageDict(key).Data.Where(value => value.Value != null).ToDictionary(value => value.Key, value => value.Value!);
}
