namespace Harborside.Game.Persistence;

/// <summary>A copy of the content of all maps in a save tree, to restore it if an object fails to write its state.</summary>
internal sealed class TreeSnapshot
{
    private readonly List<(Dictionary<string, object?> Map, int Count)> _maps = [];
    private readonly List<KeyValuePair<string, object?>> _entries = [];

    public void Take(Dictionary<string, object?> root) => Remember(root, depth: 0);

    /// <summary>Restores the content of the same map objects, because other objects refer to them.</summary>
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
