using Harborside.Game.Popups;

namespace Harborside.Game.Backend;

/// <summary>Asks the player which of two towns to keep: the one on this device or the cloud save.</summary>
public sealed class CloudStorageConflictPopupRequest : PopupRequest
{
    public CloudStorageConflictPopupRequest() => Dismissable = PopupDismissableType.None;

    /// <summary>Carries out the player's choice, and calls <paramref name="close"/> to close the popup.</summary>
    public delegate void ConflictResolutionCallback(Action close);

    public required ConflictResolutionCallback LocalAction { get; init; }

    public required ConflictResolutionCallback RemoteAction { get; init; }

    /// <summary>When the town on this device was saved.</summary>
    public required DateTime UTCSaveTime { get; init; }

    public required CloudGameState RemoteGameState { get; init; }
}
