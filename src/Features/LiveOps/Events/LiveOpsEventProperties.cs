using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>The game data that an event brings along, as lines like those of <c>content/data</c>.</summary>
public sealed class LiveOpsEventProperties(long eventId, LiveOpsEventType liveOpsEventType, IReadOnlyList<string> eventPropertyLines)
{
    public IReadOnlyList<string> EventPropertyLines => eventPropertyLines;

    public bool HasSameLines(LiveOpsEventProperties other) => eventPropertyLines.SequenceEqual(other.EventPropertyLines);

    /// <summary>Nothing when the lines don't say all that the event needs.</summary>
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
            // Whatever a server sends, it costs no more than the event.
            LiveOpsEventErrorLogger.LogError(liveOpsEventType, eventId, $"Failed to parse {typeof(T).Name}:\n{exception.Message}");
            return null;
        }
    }
}
