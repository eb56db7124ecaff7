using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Analytics;

/// <summary>How much is sent at once, and how often. The server may say something else, which counts until it changes its mind.</summary>
internal sealed class EventQueueHandlerProperties : ICanSerialize
{
    private const string LastResponseKey = "LastResponse";

    // The queue adds one.
    private const int MostAtOnce = FigureFormat.MostEvents - 1;

    private readonly Routine _asking;
    private string _lastResponse;

    public EventQueueHandlerProperties(SaveObject node, string server)
    {
        _lastResponse = node.Get(LastResponseKey, "");
        Apply(_lastResponse);
        _asking = Application.Current.StartRoutine(Ask(server));
    }

    public double SendIntervalSeconds { get; private set; } = 10;

    /// <summary>With that many nobody waits for the interval.</summary>
    public int MaxQueueLength { get; private set; } = 1000;

    public int ChunkSize { get; private set; } = 100;

    public void Release() => _asking.Stop();

    public SaveObject Serialize()
    {
        var node = new SaveObject();
        if (_lastResponse != "")
            node.Set(LastResponseKey, _lastResponse);
        return node;
    }

    private IEnumerator Ask(string server)
    {
        using var request = WebRequest.Get($"{server}/get_properties");
        yield return request.Send();
        if (request.Result is WebResult.Success && Apply(request.Text))
            _lastResponse = request.Text;
    }

    // What the server leaves out is 0.
    private bool Apply(string response)
    {
        if (!MiniJsonDictionary.TryParseJson(response, out var json))
            return false;
        SendIntervalSeconds = json.GetValue("sendIntervalSeconds", 0.0);
        MaxQueueLength = json.GetValue("maxQueueLength", 0);
        ChunkSize = Math.Clamp(json.GetValue("chunkSize", 0), 0, MostAtOnce);
        return true;
    }
}
