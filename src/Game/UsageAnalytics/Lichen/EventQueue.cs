using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.UsageAnalytics;

/// <summary>
/// Stores analytics events until the server has received them. If there are too many, the oldest are dropped. The events are sent in
/// batches. After each failure, the queue waits longer before the next attempt.
/// </summary>
internal sealed class EventQueue : ICanSerialize
{
    private const string PendingKey = "PendingEvents";
    private const int MaxPending = 10_000;
    private const double MinBackOff = 2, MaxBackOff = 300;

    internal static readonly DebugUtility Debug = new(nameof(LichenAnalytics));
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(60);

    private readonly Application _application = Application.Current;
    private readonly string _server;
    private readonly string _tablePrefix = ProjectPropertiesManager.GetProperties<LichenAnalyticsSettings>().TablePrefix;
    private readonly EventQueueHandlerProperties _properties;
    private readonly List<TXAnalyticsEvent> _pending;
    private readonly Routine _sending;

    public EventQueue(SaveObject node, string server, EventQueueHandlerProperties properties)
    {
        (_server, _properties) = (server, properties);
        var saved = node.GetQueueModel(PendingKey, StoredEvent.Read);
        if (saved.Contains(null))
            Debug.LogError($"Pending events contains null:{string.Concat(saved.Select(item => $"\n\t{item?.Name ?? "null"}"))}");
        _pending = [.. saved.OfType<TXAnalyticsEvent>().TakeLast(MaxPending)];
        _sending = _application.StartRoutine(Send());
    }

    public void Add(TXAnalyticsEvent item)
    {
        if (_pending.Count == MaxPending)
            _pending.RemoveAt(0);
        _pending.Add(item);
    }

    public void Release() => _sending.Stop();

    public SaveObject Serialize() => new(new Dictionary<string, object?>
    {
        [PendingKey] = _pending.ConvertAll(object? (item) => StoredEvent.Write(item)),
    });

    private IEnumerator Send()
    {
        var (backOff, lastSend) = (MinBackOff, 0.0);
        while (true)
        {
            yield return null;
            if (_pending.Count == 0
                || (_pending.Count < _properties.MaxQueueLength && _application.Clock.RealTime < lastSend + _properties.SendIntervalSeconds))
                continue;
            lastSend = _application.Clock.RealTime;
            var batch = _pending.Take(_properties.ChunkSize + 1).ToList();
            using var request = WebRequest.Post($"{_server}/events", TXAnalyticsContainer.Write(_tablePrefix, batch), "application/octet-stream");
            request.Timeout = Timeout;
            yield return request.Send();
            if (request.Result is WebResult.Success)
            {
                // Removes the events by reference, because the queue may have dropped the oldest ones during the request.
                _pending.RemoveAll(new HashSet<TXAnalyticsEvent>(batch, ReferenceEqualityComparer.Instance).Contains);
                backOff = MinBackOff;
            }
            else
            {
                Debug.LogWarning($"POST request failed with status code {request.ResponseCode}.");
                yield return new WaitSeconds(backOff);
                backOff = Math.Min(backOff * 2, MaxBackOff);
            }
        }
    }
}
