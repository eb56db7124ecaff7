using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

/// <summary>Shows a crane offer. The request is valid until the offer ends.</summary>
public sealed class CraneOfferPopupRequest(CraneOffer craneOffer)
    : PopupRequest(PopupDismissableType.BackButton, hiddenHudRegions: HUDRegionFlags.All)
{
    public CraneOffer CraneOffer => craneOffer;

    public override bool IsValid => craneOffer.CanBeShown;
}
