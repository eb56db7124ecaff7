using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>Opens a popup with an offer of the trader.</summary>
public sealed class CurrenciesTraderPopupRequest(CurrenciesTraderOffer currentOffer) : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public CurrenciesTraderOffer CurrentOffer => currentOffer;

    public override bool IsValid => currentOffer is { HasPurchasedOffer: false, HasExpired: false };
}
