using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

public sealed class SaleBadgeTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    /// <param name="value">The amount for the price, compared with the smallest pack, which has 10 for a day.</param>
    [Theory]
    [InlineData(1.5, IapShopBadgeType.CircleMore, "+50%")]
    [InlineData(1.5, IapShopBadgeType.FlagMore, "+50%")]
    [InlineData(1.5, IapShopBadgeType.Default, "150%")]
    [InlineData(1.5, (IapShopBadgeType)3, "150%")]
    [InlineData(1.5, IapShopBadgeType.FlagFree, "+20")]
    [InlineData(1, IapShopBadgeType.CircleMore, null)]
    [InlineData(1, IapShopBadgeType.Default, null)]
    [InlineData(1, IapShopBadgeType.FlagFree, null)]
    public void Badge_of_a_pack_says_how_much_more_it_contains(double value, IapShopBadgeType type, string? expected)
    {
        var badge = Build.Burst(size: 96);
        badge.Object.SetParent(_time.Root);
        var amount = Currency.GoldCurrency((long)(40 * value));
        Assert.Equal(expected != null, badge.TryShowIapBadge((decimal)value, type, amount, lowestValuePerPrice: 10, price: 4, animated: false));
        Assert.Equal(expected, badge.Object.IsActive ? badge.SaleBadgeText.Text : null);
    }

    [Theory]
    [InlineData(0.5, "-50%")]
    [InlineData(1, null)]
    public void Discount_is_shown_unless_the_price_is_zero(float discount, string? expected)
    {
        var badge = Build.Burst(size: 96);
        badge.Object.SetParent(_time.Root);
        badge.TryShowSalePercentage(discount, animated: false);
        Assert.Equal(expected, badge.Object.IsActive ? badge.SaleBadgeText.Text : null);
    }
}
