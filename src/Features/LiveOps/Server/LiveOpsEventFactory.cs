using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Creates events from the JSON of servers and from saves.</summary>
public static class LiveOpsEventFactory
{
    internal const string TypeKey = "LiveOpsEventType";

    // A much larger number would lead to an invalid date.
    private const double MaxPreStartDays = 365;

    private static readonly Dictionary<Type, LiveOpsEventType> Types =
        TypeDiscovery.FindTypes(typeof(ILiveOpsEventClass))
            .ToDictionary(type => type, Get<LiveOpsEventType>(nameof(ILiveOpsEventClass.Type)));

    private static readonly Dictionary<LiveOpsEventType, ConstructorInfo> Restorers = Types.ToDictionary(
        known => known.Value, known => known.Key.GetConstructor([typeof(StorageDictionary), typeof(LiveOpsEventDependencies)])!);

    private static readonly Dictionary<string, Reader> Readers = TypeDiscovery.FindTypes(typeof(IServerEvent)).ToDictionary(
        Get<string>(nameof(IServerEvent.ServerName)), type => TypeDiscovery.GetMethod<Reader>(type, nameof(IServerEvent.FromJson)));

    private delegate LiveOpsEvent? Reader(MiniJsonDictionary json, LiveOpsEventSettings settings, LiveOpsEventDependencies dependencies);

    internal static LiveOpsEventType GetType(LiveOpsEvent liveOpsEvent) => Types[liveOpsEvent.GetType()];

    /// <summary>
    /// Reads an event from the JSON of a server. Returns false for an event that is cancelled, invalid or not meant for this player.
    /// </summary>
    public static bool TryParseFromJson(
        MiniJsonDictionary json,
        LiveOpsEventDependencies dependencies,
        out long id,
        out bool isCancelled,
        [NotNullWhen(true)] out LiveOpsEvent? liveOpsEvent)
    {
        liveOpsEvent = null;
        isCancelled = false;
        if (!json.TryGetValue("id", out id))
            return false;
        isCancelled = json.GetValue("cancelled", false);
        if (isCancelled
            || !json.TryGetValue("minimum_days_played", out int days)
            || dependencies.GameStats.TotalDaysSinceCleanGame < days
            || !json.TryGetValue<string>("event_type", out var type)
            || !TryReadSettings(json, id, out var settings))
            return false;
        if (Readers.TryGetValue(type, out var read))
            liveOpsEvent = read(json, settings, dependencies);
        else
            LiveOpsEventErrorLogger.LogError(LiveOpsEventType.Unknown, id, $"Unknown LiveOpsEventType string: '{type}'");
        return liveOpsEvent != null;
    }

    public static bool TryDeserialize(
        StorageDictionary storage, LiveOpsEventDependencies dependencies, [NotNullWhen(true)] out LiveOpsEvent? liveOpsEvent)
    {
        var type = storage.GetEnum(TypeKey, LiveOpsEventType.Unknown);
        liveOpsEvent = (LiveOpsEvent?)Restorers.GetValueOrDefault(type)?.Invoke(BindingFlags.DoNotWrapExceptions, null, [storage, dependencies], null);
        if (liveOpsEvent == null)
            Log.Error($"Could not find live ops event type '{type}'");
        return liveOpsEvent != null;
    }

    private static Func<Type, T> Get<T>(string property) => type => (T)type.GetProperty(property)!.GetValue(null)!;

    private static bool TryReadSettings(MiniJsonDictionary json, long id, [NotNullWhen(true)] out LiveOpsEventSettings? settings)
    {
        settings = null;
        if (!TryGetDate(json, "start_timestamp", out var start) || !TryGetDate(json, "end_timestamp", out var end) || end <= start)
            return false;
        settings = new LiveOpsEventSettings(
            id,
            start,
            end,
            Math.Clamp(json.GetValue("pre_start_days", 0.0), 0, MaxPreStartDays),
            json.GetValue("pre_start_announcement_key", ""),
            json.GetValue("announcement_key", ""),
            json.GetValue("end_announcement_key", ""));
        return true;
    }

    private static bool TryGetDate(MiniJsonDictionary json, string key, out DateTime date)
    {
        var isDate = json.TryGetValue(key, out long seconds) && seconds is > -uint.MaxValue and < uint.MaxValue;
        date = DateTime.UnixEpoch.AddSeconds(isDate ? seconds : 0);
        return isDate;
    }
}
