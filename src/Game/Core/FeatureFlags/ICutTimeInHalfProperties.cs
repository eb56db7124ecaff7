using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>
/// Whether the player can halve the remaining time of a construction or an upgrade with a video, and whether a popup offers that without
/// being asked.
/// </summary>
public interface ICutTimeInHalfProperties
{
    PersistentProperty<bool> CutTimeInHalfConstructingEnabled { get; }

    PersistentProperty<bool> CutTimeInHalfConstructingPopupEnabled { get; }

    PersistentProperty<bool> CutTimeInHalfUpgradingEnabled { get; }

    PersistentProperty<bool> CutTimeInHalfUpgradingPopupEnabled { get; }
}
