namespace Harborside.Simulator;

/// <summary>Remembers what a simulated player did, and when.</summary>
public sealed class Diary
{
    private readonly List<Entry> _entries = [];
    private readonly HashSet<string> _known = [];

    public IReadOnlyList<Entry> Entries => _entries;

    public void Note(DateTime time, string what) => _entries.Add(new Entry(time, what, _known.Add(what)));

    /// <param name="IsNew">Whether it happened for the first time.</param>
    public sealed record Entry(DateTime Time, string What, bool IsNew);
}
