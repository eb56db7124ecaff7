using Harborside.Game.Popups;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The player has two towns and must say which one he keeps.</summary>
public sealed class CloudStorageConflictPopupRequest : PopupRequest
{
    public CloudStorageConflictPopupRequest() => Dismissable = PopupDismissableType.None;

    /// <summary>Makes a choice happen, then closes the popup; or tells that it can't be made now.</summary>
    public delegate void ConflictResolutionCallback(Action close, Action fail);

    public required ConflictResolutionCallback LocalAction { get; init; }

    public required ConflictResolutionCallback RemoteAction { get; init; }

    public required DateTime UTCSaveTime { get; init; }

    public required TavrinCloudSaveData RemoteGameState { get; init; }

    /// <summary>The other town comes out of the drawer, not from another computer.</summary>
    public bool IsFromArchive { get; init; }
}
