namespace Harborside.Game.Backend;

/// <summary>What <see cref="ConflictResolver"/> knows about the town on this device.</summary>
/// <param name="SignedUserId">The signed-in account if the town was saved with it before; otherwise empty.</param>
/// <param name="HasOwnServer">Whether the cloud save is on the server that this game contains, so that no other device can have changed it.</param>
public sealed record LocalGameState(
    string SignedUserId, string SaveGuid, string SaveStateGuid, string DeviceId, string GameVersion, DateTimeOffset UTCSaveTime,
    bool HasOwnServer);
