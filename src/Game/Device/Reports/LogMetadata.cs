using System.Collections.Concurrent;

namespace Harborside.Game.Device;

/// <summary>Facts that <see cref="ExceptionReporter"/> writes into each crash report, one on a line. Thread-safe.</summary>
public sealed class LogMetadata
{
    private readonly ConcurrentDictionary<string, string> _values = [];

    /// <summary>Sets a fact about the player or the state of the game. It must not be a secret, because crash reports are sent.</summary>
    public static void SetUserMetadata(string key, string value) => Application.Current.GetSingleton<LogMetadata>()._values[key] = value;

    public override string ToString() => string.Join(Environment.NewLine, _values.Select(static pair => $"{pair.Key}: {pair.Value}").Order());
}
