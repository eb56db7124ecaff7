namespace Harborside.Game.Core;

/// <summary>
/// Whether the player can halve the remaining time of a construction or an upgrade with a video, and whether a popup offers that without
/// being asked.
/// </summary>
public interface ICutTimeInHalfProperties
{
    bool CutTimeInHalfConstructingEnabled { get; }

    bool CutTimeInHalfConstructingPopupEnabled { get; }

    bool CutTimeInHalfUpgradingEnabled { get; }

    bool CutTimeInHalfUpgradingPopupEnabled { get; }
}
