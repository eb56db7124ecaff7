using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The map on which the player chooses an island.</summary>
public sealed class WorldMap(StorageDictionary storage, IslandsManager islandsManager, TutorialIntermediary tutorialIntermediary)
    : IStorable
{
    private readonly List<WorldMapIsland> _islands =
        [.. islandsManager.Islands.Select(
            island => new WorldMapIsland(storage.GetStorageDict(Island.GetIslandStorageKey(island.IslandId)), island, islandsManager))];

    public event Action<bool>? VisibilityChangedEvent;

    /// <summary>Raised when the map should show an island and the popup for unlocking it.</summary>
    public event Action<IslandId>? IslandSelectedEvent;

    public bool IsVisible { get; private set; } = true;

    public bool AllowNewIslandsToBecomeVisible => tutorialIntermediary.InitialTutorialFinished;

    public WorldMapIsland? NewIslandToOpen => _islands.Find(island => island.ShouldBeOpened);

    public void ToggleWorldMap(bool visible)
    {
        if (IsVisible == visible)
            return;
        IsVisible = visible;
        VisibilityChangedEvent?.Invoke(visible);
    }

    public WorldMapIsland? GetIsland(IslandId islandId) => _islands.Find(island => island.IslandId == islandId);

    public void SelectIsland(IslandId islandId) => IslandSelectedEvent?.Invoke(islandId);

    /// <summary>Whether the player could start to unlock the island: it is locked, and an unlocked island has a portal to it.</summary>
    public bool CanIslandBeUnlocked(IslandId islandId) =>
        !islandsManager.IsVisiting
        && islandsManager.GetIsland(islandId) is not { LockState: IslandLockState.Unlocking or IslandLockState.Unlocked }
        && islandsManager.FindUnlockedIsland(island => island.LinkedIslands.Contains(islandId)) != null;

    public StorageDictionary Serialize()
    {
        foreach (var island in _islands)
            storage.Set(Island.GetIslandStorageKey(island.IslandId), island);
        return storage;
    }
}
