using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>Lets the player open a chest. They receive its content when the request ends, however the popup was closed.</summary>
public sealed class TreasureChestPopupRequest(TreasureChestRewards rewards, TreasureChestManager manager)
    : PopupRequest(PopupDismissableType.None, showModalBackground: false, hiddenHudRegions: HUDRegionFlags.All)
{
    public TreasureChestRewards Rewards => rewards;

    public override void End() => manager.ConsumeRewards(rewards);
}
