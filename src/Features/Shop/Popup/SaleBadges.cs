using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>What badges say about sales and products of the shop.</summary>
public static class SaleBadges
{
    /// <summary>Shows the discount of a sale, or the word "sale" if the event lowers no prices.</summary>
    public static void ShowSalePercentage(this TextBadge badge, LiveOpsEvent sale, bool animated)
    {
        if (sale is IDiscountEvent discount)
            badge.TryShowSalePercentage(discount, animated);
        else
            badge.Show(Localization.Key("sale"), animated);
    }

    /// <summary>Shows how much less a product costs during a sale. Returns false and hides the badge if there is no other product.</summary>
    public static bool TryShowSalePercentage(this TextBadge badge, KORV2StoreProduct? normal, KORV2StoreProduct? sale, bool animated)
    {
        var share = normal == null || sale == null || normal == sale || normal.DollarPrice == 0 ? 0 : sale.DollarPrice / normal.DollarPrice;
        return badge.TryShowSalePercentage((float)(1 - (decimal.Round(share * 100) / 100)), animated);
    }

    /// <summary>Shows how much more a pack contains for its price than the smallest pack. Returns false and hides the badge if it doesn't.</summary>
    /// <param name="valuePercentage">The amount for the price, compared with that of the smallest pack; 1 is the same.</param>
    /// <param name="lowestValuePerPrice">The amount for the price in the smallest pack.</param>
    public static bool TryShowIapBadge(
        this TextBadge badge, decimal valuePercentage, IapShopBadgeType type, Currency currency, decimal lowestValuePerPrice, decimal price,
        bool animated)
    {
        if (!Enum.IsDefined(type))
        {
            Log.Error($"Invalid {nameof(IapShopBadgeType)}: '{type}'. Fallback to {IapShopBadgeType.Default}");
            type = IapShopBadgeType.Default;
        }

        var extra = currency.Value - (long)decimal.Round(lowestValuePerPrice * decimal.Round(price));
        var text = type switch
        {
            IapShopBadgeType.CircleMore or IapShopBadgeType.FlagMore when valuePercentage > 1 => More(Percentage(valuePercentage - 1)),
            IapShopBadgeType.FlagFree when extra >= 1 => More(Localization.Integer(extra)),
            IapShopBadgeType.Default when valuePercentage > 1 => Percentage(valuePercentage),
            _ => null,
        };
        if (text == null)
            badge.Hide();
        else
            badge.Show(text, animated);
        return text != null;

        static ILocalizedString Percentage(decimal share) => Localization.Percentage((float)share, 0);

        static ILocalizedString More(ILocalizedString what) => Localization.Format(Localization.Key("iap.more"), what);
    }
}
