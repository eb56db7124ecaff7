namespace Harborside.Simulator;

/// <summary>Records what a simulated player did, and when.</summary>
public sealed class ActionLog
{
    private readonly List<Entry> _entries = [];
    private readonly HashSet<(string, string)> _known = [];

    public IReadOnlyList<Entry> Entries => _entries;

    /// <param name="detail">Which copy of a building it is, or to which level it is upgraded.</param>
    public void Note(DateTime time, string what, string detail = "") =>
        _entries.Add(new Entry(time, $"{what}{detail}", IsNew: _known.Add((what, detail)), IsDetail: detail != ""));

    /// <param name="IsNew">Whether the action happened for the first time.</param>
    /// <param name="IsDetail">Whether the action only adds to something that the player already has.</param>
    public sealed record Entry(DateTime Time, string What, bool IsNew, bool IsDetail)
    {
        public bool IsHeadline => IsNew && !IsDetail;
    }
}
