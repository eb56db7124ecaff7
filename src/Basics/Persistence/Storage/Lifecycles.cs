namespace Harborside.Game.Persistence;

/// <summary>How long the content of a <see cref="Storage"/> is meant to last.</summary>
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
    /// <summary>The folder of a storage, below the application's data folder; null for a storage that only exists in memory.</summary>
    public static string? GetPath(StorageLifecycle lifecycle, string playerName = "Player")
    {
        // With an empty name, the player's folder would be that of the Forever storage.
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
