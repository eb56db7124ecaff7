namespace Harborside.Game.Core;

/// <summary>Where a video may halve the time that a building still takes, and whether it is offered without being asked for.</summary>
public interface ICutTimeInHalfProperties
{
    bool CutTimeInHalfConstructingEnabled { get; }

    bool CutTimeInHalfConstructingPopupEnabled { get; }

    bool CutTimeInHalfUpgradingEnabled { get; }

    bool CutTimeInHalfUpgradingPopupEnabled { get; }
}
