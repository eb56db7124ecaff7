using Harborside.Game.Popups;

namespace Harborside.Game.Shop;

public sealed class OneTimeOfferPopupRequest(OneTimeOfferBase oneTimeOffer) : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public OneTimeOfferBase OneTimeOffer => oneTimeOffer;

    public override bool IsValid => !oneTimeOffer.IsOver;
}
