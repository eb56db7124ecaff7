using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Determines which kinds of walkers appear on an island. Some need a certain building.</summary>
public sealed class WalkerManager
{
    private readonly BaseIsland _island;
    private readonly IReadOnlyList<WalkerProperties> _walkers;
    private readonly Dictionary<WalkerType, List<WalkerProperties>> _availableWalkers = [];

    public WalkerManager(BaseIsland island, WalkerPropertiesList walkerPropertiesList)
    {
        _island = island;
        _walkers = walkerPropertiesList.GetWalkerPropertiesList(walker => walker.Availability == WalkerAvailability.Island);
        island.BuildingAddedEvent += (_, _) => UpdateAvailability();
        island.BuildingRemovedEvent += (_, _) => UpdateAvailability();
    }

    public event Action<WalkerProperties>? WalkerAvailableEvent;

    public event Action<WalkerProperties>? WalkerUnavailableEvent;

    /// <summary>Returns a list that is updated when buildings are added or removed.</summary>
    public IReadOnlyList<WalkerProperties> GetAvailableWalkers(WalkerType walkerType)
    {
        if (!_availableWalkers.TryGetValue(walkerType, out var available))
        {
            available = [.. _walkers.Where(walker => walker.WalkerType == walkerType && IsAvailable(walker))];
            _availableWalkers.Add(walkerType, available);
        }
        return available;
    }

    // Searches all objects, because the buildings on a friend's island are in a list of their own.
    private bool IsAvailable(WalkerProperties walker) =>
        walker.UnlockBuildings.Count == 0
        || walker.UnlockBuildings.Any(unlock => _island.GridObjectCollection.GridObjects.Any(
            building => building.Properties.BaseKey == unlock.BaseKey));

    private void UpdateAvailability()
    {
        foreach (var walker in _walkers)
        {
            // Lists that haven't been requested yet are created later.
            if (walker.UnlockBuildings.Count == 0 || !_availableWalkers.TryGetValue(walker.WalkerType, out var available))
                continue;
            var (wasAvailable, isAvailable) = (available.Contains(walker), IsAvailable(walker));
            if (isAvailable && !wasAvailable)
            {
                available.Add(walker);
                WalkerAvailableEvent?.Invoke(walker);
            }
            else if (wasAvailable && !isAvailable)
            {
                available.Remove(walker);
                WalkerUnavailableEvent?.Invoke(walker);
            }
        }
    }
}
