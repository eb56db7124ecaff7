using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>An island on the world map. Clouds hide it until the player can get there.</summary>
public sealed class WorldMapIsland(StorageDictionary storage, Island island, IslandsManager islandsManager) : IStorable
{
    private const string HasBeenRevealedKey = "HasBeenRevealed";

    public IslandId IslandId => island.IslandId;

    /// <summary>Whether the clouds over the island are gone.</summary>
    public bool HasBeenRevealed { get; private set; } =
        storage.Get(HasBeenRevealedKey, IslandsManager.InitiallyUnlockedIslands.Contains(island.IslandId));

    /// <summary>Whether the island is unlocked, but the player hasn't been there yet.</summary>
    public bool ShouldBeOpened => !island.HasBeenOpened && island.IsActive;

    /// <summary>Whether the clouds should disappear now: the island is unlocked, or connected to an unlocked island.</summary>
    public bool ShouldBeRevealed => !HasBeenRevealed && (island.IsActive || IsConnectedToUnlockedIsland());

    /// <summary>Whether a portal of this island leads to an unlocked one.</summary>
    public bool IsConnectedToUnlockedIsland() => island.LinkedIslands.Any(linked => islandsManager.GetIsland(linked) is { IsActive: true });

    public void SetRevealed() => HasBeenRevealed = true;

    public StorageDictionary Serialize()
    {
        storage.Set(HasBeenRevealedKey, HasBeenRevealed);
        return storage;
    }
}
