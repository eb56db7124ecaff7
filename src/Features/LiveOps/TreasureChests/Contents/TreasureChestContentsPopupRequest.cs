using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>Shows what can be in a chest, with the odds.</summary>
/// <param name="isOnSaleOverride">Whether the shorter waiting time of a sale applies; null to use the sales of the shop.</param>
public sealed class TreasureChestContentsPopupRequest(TreasureChest treasureChest, bool? isOnSaleOverride = null) : PopupRequest
{
    public TreasureChest TreasureChest => treasureChest;

    public bool? IsOnSaleOverride => isOnSaleOverride;
}
