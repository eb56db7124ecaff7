using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Which packs and chests are recommended.</summary>
public sealed class IapFramesProperties(IPropertyDictionary group) : IPropertyGroup<IapFramesProperties>
{
    public CurrencyIapFrameProperties CurrencyIapFrameProperties { get; } =
        group.GetNestedPropertyDictionary("currencyIapFrames", node => new CurrencyIapFrameProperties(node));

    public IapFrameWithBannerProperties TreasureChestIapFrameProperties { get; } =
        group.GetNestedPropertyDictionary("treasureChestIapFrames", node => new IapFrameWithBannerProperties(node));

    public static IapFramesProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root.GetPropertyDictionary("iapFrames"));
}

public class IapFrameWithBannerProperties(IPropertyDictionary group)
{
    private readonly int _bestValue = group.GetProperty<int>("bestValueBannerIndex");
    private readonly int _popularChoice = group.GetProperty<int>("popularChoiceBannerIndex");

    /// <summary>What the card at this place is praised for.</summary>
    public string? GetBannerKey(int index) => index == _bestValue ? "iap.best_value" : index == _popularChoice ? "iap.popular_choice" : null;
}

/// <summary>How packs of cash and gold are praised.</summary>
public sealed class CurrencyIapFrameProperties(IPropertyDictionary group) : IapFrameWithBannerProperties(group)
{
    public bool ShowValueBadge { get; } = group.GetProperty<bool>("showValueBadge");

    public IapShopBadgeType ValueBadgeType { get; } = group.GetProperty<IapShopBadgeType>("valueBadgeType");
}

/// <summary>How a pack says that it brings more for its price than the smallest one.</summary>
public enum IapShopBadgeType
{
    /// <summary>Its value, in percent of the smallest pack's.</summary>
    Default = 0,

    /// <summary>What it is worth more, in percent, on a star.</summary>
    CircleMore = 1,

    /// <summary>The same on a flag.</summary>
    FlagMore = 2,

    /// <summary>How much of it comes on top, on a flag.</summary>
    FlagFree = 4,
}
