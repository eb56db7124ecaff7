using Harborside.Game.Popups;

namespace Harborside.Game.LiveOps;

/// <summary>Shows what can be in a chest, with the odds.</summary>
/// <param name="isOnSaleOverride">Whether the shorter wait holds, if somebody else than the shop offers it.</param>
public sealed class TreasureChestContentsPopupRequest(TreasureChest treasureChest, bool? isOnSaleOverride = null) : PopupRequest
{
    public TreasureChest TreasureChest => treasureChest;

    public bool? IsOnSaleOverride => isOnSaleOverride;
}
