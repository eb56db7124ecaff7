/*
 * Reads from the "iapFrames" group which places in the shop get a praising banner, with one nested
 * group for currency packs and one for chests. The cards ask GetBannerKey with their place and get
 * a text key, or null for no banner.
 */
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Which packs and chests are recommended.</summary>
public sealed class IapFramesProperties(IPropertyDictionary group) : IPropertyGroup<IapFramesProperties>
{
    public IapFrameWithBannerProperties CurrencyIapFrameProperties { get; } =
        group.GetNestedPropertyDictionary("currencyIapFrames", node => new IapFrameWithBannerProperties(node));

    public IapFrameWithBannerProperties TreasureChestIapFrameProperties { get; } =
        group.GetNestedPropertyDictionary("treasureChestIapFrames", node => new IapFrameWithBannerProperties(node));

    public static IapFramesProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root.GetPropertyDictionary("iapFrames"));
}

/// <summary>
/// Who asks decides what a place means: currency packs pass their own Index, chests the number of
/// cards added before them.
/// </summary>
public sealed class IapFrameWithBannerProperties(IPropertyDictionary group)
{
    /// <summary>
    /// Tested first, so it wins if both places are equal. With 3 here and 1 for the popular choice,
    /// places 0 and 2 get null.
    /// </summary>
    private readonly int _bestValue = group.GetProperty<int>("bestValueBannerIndex");
    private readonly int _popularChoice = group.GetProperty<int>("popularChoiceBannerIndex");

    /// <summary>What the card at this place is praised for.</summary>
    public string? GetBannerKey(int index) => index == _bestValue ? "iap.best_value" : index == _popularChoice ? "iap.popular_choice" : null;
}
