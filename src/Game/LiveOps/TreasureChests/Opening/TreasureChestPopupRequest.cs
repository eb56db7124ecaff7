using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>A chest stands before the player. He leaves it by taking what was in it.</summary>
public sealed class TreasureChestPopupRequest(TreasureChestRewards rewards)
    : PopupRequest(PopupDismissableType.None, showModalBackground: false, hiddenHudRegions: HUDRegionFlags.All)
{
    public TreasureChestRewards Rewards => rewards;
}
