using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Tests.Core;

/// <summary>Collects the events that the test's own thread reports, such as "day_played" or "session delta=1 abs_value=3".</summary>
internal sealed class AnalyticsCapture : IDisposable
{
    private readonly List<string> _events = [];

    public AnalyticsCapture() => Analytics.EventLogged += Add;

    /// <summary>Returns the events that were reported since the last call.</summary>
    public IReadOnlyList<string> Take()
    {
        string[] events = [.. _events];
        _events.Clear();
        return events;
    }

    public void Dispose() => Analytics.EventLogged -= Add;

    private void Add(string name, IReadOnlyList<(string Key, object? Value)> parameters) =>
        _events.Add(string.Join(' ', [name, .. parameters.Select(parameter => $"{parameter.Key}={parameter.Value}")]));
}
