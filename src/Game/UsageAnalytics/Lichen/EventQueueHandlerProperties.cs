using System.Collections;
using System.Text.Json;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.UsageAnalytics;

/// <summary>
/// How many events are sent at once, and how often. The server can send other values, which remain valid until its next response.
/// </summary>
internal sealed class EventQueueHandlerProperties : ICanSerialize
{
    private const string LastResponseKey = "LastResponse";

    // EventQueue sends one more event than ChunkSize.
    private const int MaxChunkSize = TXAnalyticsContainer.MaxEvents - 1;

    private readonly Routine _request;
    private string _lastResponse;

    public EventQueueHandlerProperties(SaveObject node, string server)
    {
        _lastResponse = node.Get(LastResponseKey, "");
        Apply(_lastResponse);
        _request = Application.Current.StartRoutine(RequestProperties(server));
    }

    public double SendIntervalSeconds { get; private set; } = 10;

    /// <summary>If this many events are waiting, they are sent before the interval has passed.</summary>
    public int MaxQueueLength { get; private set; } = 1000;

    public int ChunkSize { get; private set; } = 100;

    public void Release() => _request.Stop();

    public SaveObject Serialize()
    {
        var node = new SaveObject();
        if (_lastResponse != "")
            node.Set(LastResponseKey, _lastResponse);
        return node;
    }

    private IEnumerator RequestProperties(string server)
    {
        using var request = WebRequest.Get($"{server}/get_properties");
        yield return request.Send();
        if (request.Result is WebResult.Success && Apply(request.Text))
            _lastResponse = request.Text;
    }

    // Values that the server leaves out count as 0.
    private bool Apply(string response)
    {
        if (response == "")
            return false;
        MiniJsonDictionary? json;
        try
        {
            if (!MiniJsonDictionary.TryCastObject(MiniJson.Parse(response), out json))
                return false;
        }
        catch (JsonException exception)
        {
            EventQueue.Debug.LogError($"Failed to parse overrides with exception: {exception}");
            return false;
        }
        SendIntervalSeconds = json.GetValue("sendIntervalSeconds", 0.0);
        MaxQueueLength = json.GetValue("maxQueueLength", 0);
        ChunkSize = Math.Clamp(json.GetValue("chunkSize", 0), 0, MaxChunkSize);
        return true;
    }
}
