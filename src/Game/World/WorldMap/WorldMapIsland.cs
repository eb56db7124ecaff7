using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>An island on the world map, which clouds hide until the player can get there.</summary>
public sealed class WorldMapIsland(StorageDictionary storage, Island island, IslandsManager islandsManager) : IStorable
{
    private const string HasBeenRevealedKey = "HasBeenRevealed";

    public IslandId IslandId => island.IslandId;

    /// <summary>Nobody finds clouds over a place where he has been.</summary>
    public bool HasBeenRevealed
    {
        get => field || island.HasBeenOpened;
        private set;
    } = storage.Get(HasBeenRevealedKey, IslandsManager.InitiallyUnlockedIslands.Contains(island.IslandId));

    /// <summary>Whether it waits for the player's first visit.</summary>
    public bool ShouldBeOpened => !island.HasBeenOpened && island.IsActive;

    /// <summary>Whether the clouds must go: it is unlocked, or a way leads there from an unlocked island.</summary>
    public bool ShouldBeRevealed => !HasBeenRevealed && (island.IsActive || IsConnectedToUnlockedIsland);

    private bool IsConnectedToUnlockedIsland => island.LinkedIslands.Any(linked => islandsManager.GetIsland(linked) is { IsActive: true });

    public void SetRevealed() => HasBeenRevealed = true;

    public StorageDictionary Serialize()
    {
        storage.Set(HasBeenRevealedKey, HasBeenRevealed);
        return storage;
    }
}
