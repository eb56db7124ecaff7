using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Celebrates a new level. Closing the popup collects the level's reward.</summary>
public sealed class LevelUpPopupRequest(XPLevelProperties levelProperties)
    : PopupRequest(PopupDismissableType.BackButton, hiddenHudRegions: HUDRegionFlags.All)
{
    public XPLevelProperties LevelProperties => levelProperties;
}
