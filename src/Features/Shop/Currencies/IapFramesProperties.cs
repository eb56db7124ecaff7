using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data that says which packs and chests the shop recommends.</summary>
[BalancePropertyClass("iapFrames", IsBaseKey = true)]
public sealed class IapFramesProperties(IPropertyDictionary group) : IPropertyGroup<IapFramesProperties>
{
    [BalanceNestedProperty("currencyIapFrames")]
    public CurrencyIapFrameProperties CurrencyIapFrameProperties { get; } =
        group.GetNestedPropertyDictionary("currencyIapFrames", node => new CurrencyIapFrameProperties(node));

    [BalanceNestedProperty("treasureChestIapFrames")]
    public IapFrameWithBannerProperties TreasureChestIapFrameProperties { get; } =
        group.GetNestedPropertyDictionary("treasureChestIapFrames", node => new IapFrameWithBannerProperties(node));

    public static IapFramesProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root.GetPropertyDictionary("iapFrames"));
}

[BalancePropertyClass("iapFrames.treasureChestIapFrames", IsBaseKey = true)]
public class IapFrameWithBannerProperties(IPropertyDictionary group)
{
    [BalanceProperty("bestValueBannerIndex")]
    public int BestValueBannerIndex { get; } = group.GetProperty<int>("bestValueBannerIndex");

    [BalanceProperty("popularChoiceBannerIndex")]
    public int PopularChoiceBannerIndex { get; } = group.GetProperty<int>("popularChoiceBannerIndex");

    /// <summary>Gets the text key of the recommendation on the card with this index; null if there is none.</summary>
    public string? GetBannerKey(int index) =>
        index == BestValueBannerIndex ? "iap.best_value" : index == PopularChoiceBannerIndex ? "iap.popular_choice" : null;
}

/// <summary>Game data that says how the shop recommends packs of cash and gold.</summary>
[BalancePropertyClass("iapFrames.currencyIapFrames", IsBaseKey = true)]
public sealed class CurrencyIapFrameProperties(IPropertyDictionary group) : IapFrameWithBannerProperties(group)
{
    [BalanceProperty("showValueBadge")]
    public bool ShowValueBadge { get; } = group.GetProperty<bool>("showValueBadge");

    [BalanceProperty("valueBadgeType")]
    public IapShopBadgeType ValueBadgeType { get; } = group.GetProperty<IapShopBadgeType>("valueBadgeType");
}

/// <summary>How a badge shows that a pack contains more for its waiting time than the smallest one.</summary>
public enum IapShopBadgeType
{
    /// <summary>The value in percent of that of the smallest pack.</summary>
    Default = 0,

    /// <summary>The additional value in percent, on a star.</summary>
    CircleMore = 1,

    /// <summary>The additional value in percent, on a flag.</summary>
    FlagMore = 2,

    /// <summary>The additional amount, on a flag.</summary>
    FlagFree = 4,
}
