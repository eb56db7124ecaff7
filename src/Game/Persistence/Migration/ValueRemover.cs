namespace Harborside.Game.Persistence;

/// <summary>Removes values that the game doesn't read any more.</summary>
/// <param name="paths">The keys that lead to each value, separated by "/".</param>
internal sealed class ValueRemover(params IReadOnlyList<string> paths) : IMigrator
{
    public void Migrate(Dictionary<string, object?> storage)
    {
        foreach (var path in paths)
        {
            var keys = path.Split('/');
            var node = storage;
            foreach (var key in keys[..^1])
                node = node?.GetValueOrDefault(key) as Dictionary<string, object?>;
            node?.Remove(keys[^1]);
        }
    }
}
