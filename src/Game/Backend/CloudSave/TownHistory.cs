using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>
/// The sessions that a save contains, in the order in which they were played. A session begins when a town is opened. It has a random id, and counts the
/// saves with changes of the player. So "4f1c09a2be77.12" identifies a save, and a town that contains this save contains everything before it, too.
/// </summary>
public sealed class TownHistory
{
    private const string SessionsKey = "Sessions";

    // Older versions stored the cloud save from which the town continues, and the last save that this device had sent.
    private const string SeenStateGuidKey = "SeenStateGuid", PushedStateGuidKey = "PushedStateGuid";

    // Enough for months. Only players who return to a computer after even more sessions elsewhere have to choose between the two towns.
    private const int MaxSessions = 300;

    private readonly Moment[] _moments;

    private TownHistory(IEnumerable<Moment> moments) => _moments = [.. moments.TakeLast(MaxSessions)];

    /// <summary>The id of the save; empty if the town wasn't saved yet.</summary>
    public string State => _moments is [.., var last] ? $"{last}" : "";

    public static string CreateSession() => $"{Guid.NewGuid():N}"[..12];

    /// <summary>The history of a town of which only the id of a save is known; empty for a new town.</summary>
    public static TownHistory Of(string state) => new(state == "" ? [] : [Moment.Parse(state)]);

    public static TownHistory Read(StorageDictionary save)
    {
        var history = new TownHistory(save.Get(SessionsKey, "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Moment.Parse));
        var state = save.Get(CloudStorage.SaveStateGuidKey, "");

        // An older version has written the save, perhaps after it had loaded one with a list.
        return state == history.State ? history : Of(state).Including(Of(save.Get(SeenStateGuidKey, ""))).Including(history);
    }

    /// <summary>Whether an older version has written the save, and hasn't sent it to the server.</summary>
    public static bool HasUnsentChanges(StorageDictionary save) =>
        save.Get(PushedStateGuidKey, "") is not "" and var pushed && pushed != save.Get(CloudStorage.SaveStateGuidKey, "");

    public void Write(StorageDictionary save)
    {
        save.Set(CloudStorage.SaveStateGuidKey, State);
        save.Set(SessionsKey, string.Join(' ', _moments));
        save.Remove(SeenStateGuidKey);
        save.Remove(PushedStateGuidKey);
    }

    /// <summary>Whether a town with this history contains everything of the other one.</summary>
    public bool Contains(TownHistory other) =>
        other._moments is not [.., var last] || _moments.Any(moment => moment.Session == last.Session && moment.Count >= last.Count);

    /// <summary>Whether an older version has written both saves, and both continue from the same one.</summary>
    public bool HasSamePredecessor(TownHistory other) =>
        (_moments, other._moments) is ([.., var seen, { Count: 0 }], [.., var otherSeen, { Count: 0 }]) && seen == otherSeen;

    /// <summary>The history after the next save of a session.</summary>
    public TownHistory Continue(string session) => new(_moments is [.. var earlier, var last] && last.Session == session
        ? [.. earlier, last with { Count = last.Count + 1 }]
        : [.. _moments, new(session, 1)]);

    /// <summary>The history of this town when it counts instead of another one.</summary>
    public TownHistory Including(TownHistory other) => new(
        [.. _moments.SkipLast(1), .. other._moments.Where(moment => !Contains(new([moment]))), .. _moments.TakeLast(1)]);

    /// <summary>The history as it was in an earlier save.</summary>
    public TownHistory BackTo(string state) =>
        Array.FindIndex(_moments, moment => moment.Session == Moment.Parse(state).Session) is >= 0 and var index
            ? new([.. _moments[..index], Moment.Parse(state)])
            : this;

    private readonly record struct Moment(string Session, int Count)
    {
        // The ids of older versions have no counter.
        public static Moment Parse(string text) =>
            text.Split('.') is [var session, var count] && int.TryParse(count, out var number) ? new(session, number) : new(text, 0);

        public override string ToString() => Count == 0 ? Session : $"{Session}.{Count}";
    }
}
