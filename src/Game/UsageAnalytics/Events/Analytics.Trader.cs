using Harborside.Game.Economy;

namespace Harborside.Game.UsageAnalytics;

public static partial class Analytics
{
    public static void LogViewingCurrenciesTraderDeal(CurrenciesTraderOffer offer) => LogTraderOffer("trader_offer_viewed", offer);

    public static void LogAcceptedCurrenciesTraderOffer(CurrenciesTraderOffer offer) => LogTraderOffer("trader_accepted_offer", offer);

    private static void LogTraderOffer(string name, CurrenciesTraderOffer offer) => LogEvent(
        name,
        ("trader_afford_immediately", offer.CouldAffordOfferImmediately ? "true" : "false"),
        ("trader_offer", $"{offer.FromCurrencies} -> {offer.ToCurrencies}"));
}
