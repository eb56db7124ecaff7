namespace Harborside.Game.Backend;

/// <summary>What <see cref="ConflictResolver"/> knows about the town on this device.</summary>
/// <param name="SignedUserId">The account with which the town was last saved; empty if there was none.</param>
/// <param name="SeenStateGuid">The cloud save that the town continues: the one that this device has last pushed, or that the player has seen.</param>
public sealed record LocalGameState(
    string SignedUserId, string SaveGuid, string SaveStateGuid, string SeenStateGuid, string DeviceId, string GameVersion, DateTimeOffset UTCSaveTime);
