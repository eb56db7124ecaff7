/*
 * Turns server records and saved storage into live ops events. TryParseFromJson checks what all
 * records share, then picks a reader by the server's type name; TryDeserialize picks a restorer by
 * the enum value in the save. Both answer false when no event comes out, but for a server record
 * that can also mean a cancellation, which is told through isCancelled.
 */
using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Economy;
using Harborside.Game.EventIsland;
using Harborside.Game.Persistence;
using Harborside.Game.Quests;

namespace Harborside.Game.LiveOps;

/// <summary>Makes events of what servers and saves tell. A new type of event gets a line in each of the two tables.</summary>
public static class LiveOpsEventFactory
{
    /// <summary>
    /// A save without a usable value under this key counts as Unknown, which has no restorer.
    /// </summary>
    internal const string TypeKey = "LiveOpsEventType";

    // What goes on for longer, or lies further ahead, is a mistake.
    internal static readonly TimeSpan LongestEvent = TimeSpan.FromDays(100);
    /// <summary>
    /// Used twice: as the limit for how far ahead a start may lie, and as the upper bound of the
    /// days before the start.
    /// </summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromDays(400);

    /// <summary>
    /// The keys are the server's names and need not match the class or the enum:
    /// "MultipliedXPEvent" makes an ExtraXPEvent. A reader may return null when entries of its own
    /// are missing.
    /// </summary>
    private static readonly Dictionary<string, Func<MiniJsonDictionary, LiveOpsEventSettings, LiveOpsEventDependencies, LiveOpsEvent?>> Readers = new()
    {
        ["SingleIAPSaleEvent"] = SingleIAPSaleEvent.FromJson,
        ["MultiCurrencyIAPSaleEvent"] = MultiCurrencyIAPSaleEvent.FromJson,
        ["ExpansionSaleEvent"] = ExpansionSaleEvent.FromJson,
        ["IslandSaleEvent"] = IslandSaleEvent.FromJson,
        ["BuildingSaleEvent"] = BuildingSaleEvent.FromJson,
        ["MultipliedXPEvent"] = ExtraXPEvent.FromJson,
        ["UpgradeSaleEvent"] = UpgradeSaleEvent.FromJson,
        ["PresentsEvent"] = PresentsLiveOpsEvent.FromJson,
        ["BuildingPackSaleEvent"] = BuildingPackSaleLiveOpsEvent.FromJson,
        ["WeeklyChallengesEvent"] = WeeklyChallengesLiveOpsEvent.FromJson,
        ["EventIslandV1Event"] = EventIslandLiveOpsEvent.FromJson,
        ["Announcement"] = (_, settings, dependencies) => new AnnouncementLiveOpsEvent(settings, dependencies),
    };

    /// <summary>
    /// Keyed by the enum value in the save, not by the server's name. These entries call
    /// constructors, so a null event in TryDeserialize means that the type has no entry.
    /// </summary>
    private static readonly Dictionary<LiveOpsEventType, Func<StorageDictionary, LiveOpsEventDependencies, LiveOpsEvent>> Restorers = new()
    {
        [LiveOpsEventType.SingleIAP] = (storage, dependencies) => new SingleIAPSaleEvent(storage, dependencies),
        [LiveOpsEventType.MultiCurrencyIAP] = (storage, dependencies) => new MultiCurrencyIAPSaleEvent(storage, dependencies),
        [LiveOpsEventType.Expansion] = (storage, dependencies) => new ExpansionSaleEvent(storage, dependencies),
        [LiveOpsEventType.Island] = (storage, dependencies) => new IslandSaleEvent(storage, dependencies),
        [LiveOpsEventType.Building] = (storage, dependencies) => new BuildingSaleEvent(storage, dependencies),
        [LiveOpsEventType.ExtraXP] = (storage, dependencies) => new ExtraXPEvent(storage, dependencies),
        [LiveOpsEventType.Upgrade] = (storage, dependencies) => new UpgradeSaleEvent(storage, dependencies),
        [LiveOpsEventType.Presents] = (storage, dependencies) => new PresentsLiveOpsEvent(storage, dependencies),
        [LiveOpsEventType.WeeklyChallenges] = (storage, dependencies) => new WeeklyChallengesLiveOpsEvent(storage, dependencies),
        [LiveOpsEventType.EventIsland] = (storage, dependencies) => new EventIslandLiveOpsEvent(storage, dependencies),
        [LiveOpsEventType.Announcement] = (storage, dependencies) => new AnnouncementLiveOpsEvent(storage, dependencies),
        [LiveOpsEventType.AdventCalendar] = (storage, dependencies) => new AdventCalendarLiveOpsEvent(storage, dependencies),
        [LiveOpsEventType.BuildingPackSale] = (storage, dependencies) => new BuildingPackSaleLiveOpsEvent(storage, dependencies),
    };

    /// <summary>Reads one record of a server: an event, or only the word that the event with this id is cancelled.</summary>
    public static bool TryParseFromJson(
        MiniJsonDictionary json,
        LiveOpsEventDependencies dependencies,
        out long id,
        out bool isCancelled,
        [NotNullWhen(true)] out LiveOpsEvent? liveOpsEvent)
    {
        // Set before the first return, because out values must be assigned on each path, failures
        // included.
        liveOpsEvent = null;
        isCancelled = false;
        if (!json.TryGetValue("id", out id))
            return false;
        // A cancelled record ends in false as well, but with its id and isCancelled set, so
        // callers have to look at isCancelled before they drop a record.
        isCancelled = json.GetValue("cancelled", false);
        // The tests stop at the first that fails. A record without minimum_days_played is refused;
        // with 7, a player at 5 days gets no event and one at 7 does.
        if (isCancelled
            || !json.TryGetValue("minimum_days_played", out int days)
            || dependencies.GameStats.TotalDaysSinceCleanGame < days
            || !json.TryGetValue<string>("event_type", out var type)
            || !TryReadSettings(json, id, out var settings))
            return false;
        // An unknown name is logged here, while a reader that returns null only leads to false.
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
        // A type without an entry gives a null delegate, which the conditional call skips, so it
        // ends in the error below instead of an exception.
        liveOpsEvent = Restorers.GetValueOrDefault(type)?.Invoke(storage, dependencies);
        if (liveOpsEvent == null)
            Log.Error($"Could not find live ops event type '{type}'");
        return liveOpsEvent != null;
    }

    /// <summary>
    /// Refuses a record whose times make no sense. An end equal to the start fails, exactly 100
    /// days pass, and a second more fails; a start may lie up to 400 days ahead of the anti-cheat
    /// clock.
    /// </summary>
    private static bool TryReadSettings(MiniJsonDictionary json, long id, [NotNullWhen(true)] out LiveOpsEventSettings? settings)
    {
        settings = null;
        if (!TryGetDate(json, "start_timestamp", out var start) || !TryGetDate(json, "end_timestamp", out var end)
            || end <= start || end - start > LongestEvent || start > AntiCheatDateTime.UtcNow + LongestWait)
            return false;
        // Days before the start are clamped, not refused: -3 becomes 0 and 500 becomes 400.
        // Missing announcement keys become empty strings.
        settings = new LiveOpsEventSettings(
            id,
            start,
            end,
            Math.Clamp(json.GetValue("pre_start_days", 0.0), 0, LongestWait.TotalDays),
            json.GetValue("pre_start_announcement_key", ""),
            json.GetValue("announcement_key", ""),
            json.GetValue("end_announcement_key", ""));
        return true;
    }

    /// <summary>
    /// Reads whole seconds since the Unix epoch, so 86400 is one day after it. Zero, negative
    /// values and anything from uint.MaxValue up are refused; the date is then the epoch itself and
    /// means nothing.
    /// </summary>
    private static bool TryGetDate(MiniJsonDictionary json, string key, out DateTime date)
    {
        var isDate = json.TryGetValue(key, out long seconds) && seconds is > 0 and < uint.MaxValue;
        date = DateTime.UnixEpoch.AddSeconds(isDate ? seconds : 0);
        return isDate;
    }
}
