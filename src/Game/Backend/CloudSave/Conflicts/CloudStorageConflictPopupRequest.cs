using Harborside.Game.Popups;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>Asks the player which of two towns to keep.</summary>
public sealed class CloudStorageConflictPopupRequest : PopupRequest
{
    public CloudStorageConflictPopupRequest() => Dismissable = PopupDismissableType.None;

    /// <summary>Carries out the player's choice. Calls <paramref name="close"/> when that has succeeded, otherwise <paramref name="fail"/>.</summary>
    public delegate void ConflictResolutionCallback(Action close, Action fail);

    public required ConflictResolutionCallback LocalAction { get; init; }

    public required ConflictResolutionCallback RemoteAction { get; init; }

    public required DateTime UTCSaveTime { get; init; }

    public required TavrinCloudSaveData RemoteGameState { get; init; }

    /// <summary>Whether the other town comes from the archive instead of another device.</summary>
    public bool IsFromArchive { get; init; }
}
