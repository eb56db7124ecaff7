namespace Harborside.Game.Buildings;

/// <summary>
/// Knows which variations of each building the player has, on the islands and in the warehouse, so that the next copy can look different.
/// </summary>
public sealed class AccessoryIndexRegistrar
{
    private readonly Dictionary<string, List<AccessoryIndexUsage>> _usages = [];

    public void RegisterAccessoryIndexUsage(AccessoryIndexUsage usage)
    {
        if (usage.AccessoryIndex < 0)
            return;
        if (!_usages.TryGetValue(usage.Key, out var usages))
            _usages.Add(usage.Key, usages = []);
        usages.Add(usage);
    }

    public void DeregisterAccessoryIndexUsage(AccessoryIndexUsage usage) => _usages.GetValueOrDefault(usage.Key)?.Remove(usage);

    /// <summary>The variation of the next copy: the first unused one, or any when all are used; -1 when there are none.</summary>
    public int GetNextAccessoryIndex(IBuildingProperties building) =>
        FindUnusedIndices(building) is [var first, ..] ? first : AccessoryUtilities.GetRandomAccessoryIndex(building);

    /// <summary>Like <see cref="GetNextAccessoryIndex"/>, but picks at random among the unused variations.</summary>
    public int GetRandomUnusedAccessoryIndex(IBuildingProperties building) =>
        FindUnusedIndices(building) is { Count: > 0 } unused ? unused.PickRandom() : AccessoryUtilities.GetRandomAccessoryIndex(building);

    private List<int> FindUnusedIndices(IBuildingProperties building)
    {
        var unused = Enumerable.Range(0, AccessoryUtilities.GetAccessoryGroupCount(building)).ToList();
        _usages.GetValueOrDefault(building.BaseKey)?.ForEach(usage => unused.Remove(usage.AccessoryIndex));
        return unused;
    }
}
