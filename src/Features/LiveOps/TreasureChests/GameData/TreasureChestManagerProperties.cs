using Harborside.Game.Ads;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Game data of all chests.</summary>
[BalancePropertyClass("treasureChests", IsBaseKey = true)]
public sealed class TreasureChestManagerProperties(
    IPropertyDictionary group, VideoAdsProperties woodenChestVideoAds, IReadOnlyList<TreasureChestProperties> chests)
    : IPropertyGroup<TreasureChestManagerProperties>
{
    public double WoodenChestRefreshTimerHours { get; } = group.GetProperty<double>("woodenChestRefreshTimerHours");

    /// <summary>From this long before the free chest is due, the shop hides it while there is no video that could open it.</summary>
    public int UnavailableWoodenChestHiddenTimeframeSeconds { get; } =
        group.GetProperty<int>("unavailableWoodenChestHiddenTimeframeSeconds");

    public VideoAdsProperties WoodenChestVideoAds => woodenChestVideoAds;

    public IReadOnlyList<TreasureChestProperties> AllTreasureChestProperties => chests;

    public static TreasureChestManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(
        root.GetPropertyDictionary("treasureChests"),
        new VideoAdsProperties(root.GetPropertyDictionary("woodenChestVideoAds")),
        root.GetPropertyDictionariesWithType("treasureChest", node => new TreasureChestProperties(node)));
}
