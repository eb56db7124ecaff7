using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>The game data that a server sends with an event, in the format of <c>content/data</c>.</summary>
public sealed class LiveOpsEventProperties(long eventId, LiveOpsEventType liveOpsEventType, IReadOnlyList<string> eventPropertyLines)
{
    public IReadOnlyList<string> EventPropertyLines => eventPropertyLines;

    public bool HasSameLines(LiveOpsEventProperties other) => eventPropertyLines.SequenceEqual(other.EventPropertyLines);

    /// <summary>Parses the lines. If they are missing or invalid, logs the reason and returns null.</summary>
    public T? TryParseToProperties<T>(Func<IPropertyDictionaryRoot, T> parse)
        where T : class
    {
        if (eventPropertyLines.Count == 0)
        {
            LiveOpsEventErrorLogger.LogWarning(liveOpsEventType, eventId, "EventPropertyLines is null or empty");
            return null;
        }
        try
        {
            return parse(PropertiesFileParser.ParsePropertyFileFormat(eventPropertyLines));
        }
        catch (Exception exception)
        {
            // Invalid data from a server only disables this event.
            LiveOpsEventErrorLogger.LogError(liveOpsEventType, eventId, $"Failed to parse {typeof(T).Name}:\n{exception.Message}");
            return null;
        }
    }
}
