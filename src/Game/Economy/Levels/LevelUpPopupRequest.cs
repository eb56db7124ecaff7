using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Celebrates a new level. When the popup closes, the level's reward is paid.</summary>
public sealed class LevelUpPopupRequest(XPLevel xpLevel, XPLevelProperties levelProperties)
    : PopupRequest(PopupDismissableType.BackButton, hiddenHudRegions: HUDRegionFlags.All)
{
    public XPLevelProperties LevelProperties => levelProperties;

    public override void End() => xpLevel.PayLevelUpReward(levelProperties.Level);
}
