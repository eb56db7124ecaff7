using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>Visits to the islands of other players.</summary>
public sealed partial class IslandsManager
{
    private readonly List<VisitingIsland> _visitingIslands = [];

    /// <summary>Raised when a visit ends while the player is on the world map.</summary>
    public event Action? VisitingWorldMapStoppedEvent;

    /// <summary>The data of the player who is being visited; null if there is no visit.</summary>
    public IslandsVisitingData? IslandsVisitingData { get; private set; }

    public bool IsVisiting => IslandsVisitingData != null;

    public IReadOnlyList<VisitingIsland> VisitingIslands => _visitingIslands;

    public VisitingIsland? GetVisitingIsland(IslandId islandId) => _visitingIslands.Find(island => island.IslandId == islandId);

    public bool HasVisitingIsland(IslandId islandId) => GetVisitingIsland(islandId) != null;

    public bool TryGetVisitingIsland(IslandId islandId, [NotNullWhen(true)] out VisitingIsland? island) => (island = GetVisitingIsland(islandId)) != null;

    /// <summary>The first island of the visited player that matches the condition, or null.</summary>
    public VisitingIsland? FindUnlockedVisitingIsland(Func<VisitingIsland, bool>? predicate = null) =>
        _visitingIslands.Find(island => predicate?.Invoke(island) != false);

    /// <summary>
    /// The island that the player can currently open: during a visit that of the visited player, otherwise the player's own.
    /// </summary>
    public BaseIsland? GetBaseIsland(IslandId islandId) => IsVisiting ? GetVisitingIsland(islandId) : GetIsland(islandId);

    /// <summary>
    /// Whether the player can currently open the island. Use <see cref="Island.LockState"/> instead for rules about the player's own
    /// islands.
    /// </summary>
    public bool IsUnlocked(IslandId islandId) =>
        IsVisiting ? HasVisitingIsland(islandId) : GetIsland(islandId) is { IsActive: true };

    /// <exception cref="InvalidOperationException">The data is invalid. The visit doesn't begin.</exception>
    public void LoadVisitingData(IslandsVisitingData data, Action<IslandsVisitingData> callback)
    {
        try
        {
            foreach (var setup in _islandSetups.Where(setup => data.IsIslandUnlocked(setup.IslandId)))
            {
                var storage = new StorageDictionary();
                storage.Set("IsometricGrid", data.GetIsometricGridData(setup.IslandId));
                _visitingIslands.Add(new VisitingIsland(storage, setup, _dependencies, WeatherSystemPerformanceListener));
            }
        }
        catch
        {
            ForgetVisitingIslands();
            throw;
        }
        IslandsVisitingData = data;
        CloseCurrentIsland();
        callback(data);
    }

    public void StopVisiting()
    {
        ForgetVisitingIslands();
        IslandsVisitingData = null;
        if (CurrentIsland != null)
            CloseCurrentIsland();
        else
            VisitingWorldMapStoppedEvent?.Invoke();
    }

    private void ForgetVisitingIslands()
    {
        _visitingIslands.ForEach(island => island.WeatherManager.Release());
        _visitingIslands.Clear();
    }
}
