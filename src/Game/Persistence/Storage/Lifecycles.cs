using Harborside.Engine;

namespace Harborside.Game.Persistence;

/// <summary>How long what a store holds is meant to live.</summary>
public enum StorageLifecycle
{
    Forever = 0,
    Player = 1,
    Game = 2,
    Session = 3,
    Purchases = 4,
}

public static class Lifecycles
{
    /// <summary>The folder of a store below the application's data folder, or null for one that lives in memory only.</summary>
    public static string? GetPath(StorageLifecycle lifecycle, string playerName = "Player")
    {
        // Without a name the player's folder would be the one of the game's own save.
        ArgumentException.ThrowIfNullOrWhiteSpace(playerName);
        var storage = Path.Combine(Application.Current.DataFolder, "Storage");
        return lifecycle switch
        {
            StorageLifecycle.Forever => storage,
            StorageLifecycle.Player => Path.Combine(storage, Uri.EscapeDataString(playerName)),
            StorageLifecycle.Game => Path.Combine(storage, Uri.EscapeDataString(playerName), "Game"),
            StorageLifecycle.Purchases => Path.Combine(storage, "P"),
            _ => null,
        };
    }
}
