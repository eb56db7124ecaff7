using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>A chest stands before the player. Whatever closes it, he has what was in it.</summary>
public sealed class TreasureChestPopupRequest(TreasureChestRewards rewards, TreasureChestManager manager)
    : PopupRequest(PopupDismissableType.None, showModalBackground: false, hiddenHudRegions: HUDRegionFlags.All)
{
    public TreasureChestRewards Rewards => rewards;

    public override void End() => manager.ConsumeRewards(rewards);
}
