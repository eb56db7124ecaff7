namespace Harborside.Game.Persistence;

/// <summary>What all maps of a save tree held at one moment, so that a failure halfway leaves no mixture of old and new state.</summary>
internal sealed class TreeSnapshot
{
    private readonly List<(Dictionary<string, object?> Map, int Count)> _maps = [];
    private readonly List<KeyValuePair<string, object?>> _entries = [];

    public void Take(Dictionary<string, object?> root) => Remember(root, depth: 0);

    /// <summary>Puts everything back into the maps themselves: their owners go on holding them.</summary>
    public void Restore()
    {
        var next = 0;
        foreach (var (map, count) in _maps)
        {
            map.Clear();
            for (var end = next + count; next < end; next++)
                map.Add(_entries[next].Key, _entries[next].Value);
        }
    }

    public void Clear()
    {
        _maps.Clear();
        _entries.Clear();
    }

    private void Remember(object? value, int depth)
    {
        if (depth > TaggedFormat.MaxDepth)
            return;
        if (value is Dictionary<string, object?> map)
        {
            _maps.Add((map, map.Count));
            _entries.AddRange(map);
            foreach (var item in map.Values)
                Remember(item, depth + 1);
        }
        else if (value is List<object?> list)
        {
            foreach (var item in list)
                Remember(item, depth + 1);
        }
    }
}
