using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>The trader presents his offer.</summary>
public sealed class CurrenciesTraderPopupRequest(CurrenciesTraderOffer currentOffer) : PopupRequest(hiddenHudRegions: HUDRegionFlags.All)
{
    public CurrenciesTraderOffer CurrentOffer => currentOffer;

    public override bool IsValid => currentOffer is { HasPurchasedOffer: false, HasExpired: false };

    public override object Subject => currentOffer;
}
