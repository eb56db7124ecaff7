using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Shows an offer as long as it lasts.</summary>
public sealed class CraneOfferPopupRequest(CraneOffer craneOffer)
    : PopupRequest(PopupDismissableType.BackButton, hiddenHudRegions: HUDRegionFlags.All)
{
    public CraneOffer CraneOffer => craneOffer;

    public override bool IsValid => craneOffer.CanBeShown;
}
