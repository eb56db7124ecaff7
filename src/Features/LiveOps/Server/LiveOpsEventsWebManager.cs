using System.Collections;
using System.Globalization;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.LiveOps;

/// <summary>Requests events from the server and adds them to the timeline.</summary>
public sealed class LiveOpsEventsWebManager(
    StorageDictionary storage, LiveOpsEventsManager liveOpsEventsManager, LiveOpsEventDependencies dependencies, GameServer gameServer) : IStorable
{
    private const string AbTestsKey = "AbTests";

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(20);

    private readonly Dictionary<string, string> _abTests = storage.GetDictionary<string>(AbTestsKey);

    /// <summary>Requests the events now and then once a day, because the game may stay open for weeks.</summary>
    public void Start()
    {
        if (ServerAddresses.Current.LiveOps != "")
            dependencies.RoutineRunner.BeginRoutine(RequestDaily());
    }

    /// <param name="text">JSON of the server.</param>
    public void ParseWebRequest(string text)
    {
        if (!MiniJsonDictionary.TryParseJson(text, out var json) || !json.TryGetList("sales", out IReadOnlyList<object?>? records))
        {
            Log.Error($"Can't deserialize LiveOpsEvents JSON:\n{text}");
            return;
        }
        List<LiveOpsEvent> events = [];
        List<long> cancelledIds = [];
        foreach (var record in records)
        {
            if (!MiniJsonDictionary.TryCastObject(record, out var eventJson))
                continue;
            if (LiveOpsEventFactory.TryParseFromJson(eventJson, dependencies, out var id, out var isCancelled, out var liveOpsEvent))
            {
                UpdateAbTests(eventJson);
                events.Add(liveOpsEvent);
            }
            else if (isCancelled)
            {
                cancelledIds.Add(id);
            }
        }
        liveOpsEventsManager.AddLiveOpsEvents(events, cancelledIds);
    }

    public StorageDictionary Serialize()
    {
        storage.Set(AbTestsKey, _abTests);
        return storage;
    }

    private IEnumerator RequestDaily()
    {
        while (true)
        {
            using (var request = CreateRequest())
            {
                yield return request.Send();
                if (request.Result is WebResult.Success)
                    ParseWebRequest(request.Text);
                else
                    Log.Warning($"Error pulling Live Ops Events: {request.Error}");
            }
            yield return new WaitForUnscaledTimeSeconds(TimeSpan.FromDays(1).TotalSeconds);
        }
    }

    private WebRequest CreateRequest()
    {
        var request = WebRequest.Post(ServerAddresses.Current.LiveOps, new Dictionary<string, string>
        {
            ["gameId"] = QVBGameConstants.AppID,
            ["platform"] = QVBGameConstants.CurrentPlatform,
            ["gameVersion"] = $"{QVBGameVersion.GetCurrentVersion()}",
            ["countryCode"] = Machine.Country,
            ["installId"] = gameServer.User.InstallId,
            ["save-id"] = gameServer.TavrinServer.CloudStorage.SaveGuid,
        });
        request.Timeout = Timeout;

        // The server inside the game chooses the events by this date, which comes from the trusted clock.
        request.SetHeader("Date", AntiCheatDateTime.UtcNow.ToString("r", CultureInfo.InvariantCulture));
        return request;
    }

    private void UpdateAbTests(MiniJsonDictionary json)
    {
        if (!json.TryGetNestedDictionary("ab_data", out var data)
            || !data.TryGetValue("test", out long test)
            || !data.TryGetValue<string>("group", out var group))
            return;
        _abTests[$"{test}"] = group;
        UserProperties.SetLiveOpsAbGroupUserProperty($"_{string.Join('_', _abTests.Select(entry => entry.Key + entry.Value))}_");
    }
}
