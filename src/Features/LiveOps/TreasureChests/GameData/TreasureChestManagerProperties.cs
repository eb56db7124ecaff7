using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Game data of all chests.</summary>
[BalancePropertyClass("treasureChests", IsBaseKey = true)]
public sealed class TreasureChestManagerProperties(IPropertyDictionary group, IReadOnlyList<TreasureChestProperties> chests)
    : IPropertyGroup<TreasureChestManagerProperties>
{
    [BalanceProperty("woodenChestRefreshTimerHours")]
    public double WoodenChestRefreshTimerHours { get; } = group.GetProperty<double>("woodenChestRefreshTimerHours");

    /// <summary>From this long before the free chest is due, the shop hides it while there is no video that could open it.</summary>
    [BalanceProperty("unavailableWoodenChestHiddenTimeframeSeconds")]
    public int UnavailableWoodenChestHiddenTimeframeSeconds { get; } =
        group.GetProperty<int>("unavailableWoodenChestHiddenTimeframeSeconds");

    public IReadOnlyList<TreasureChestProperties> AllTreasureChestProperties => chests;

    public static TreasureChestManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(
        root.GetPropertyDictionary("treasureChests"),
        root.GetPropertyDictionariesWithType("treasureChest", node => new TreasureChestProperties(node)));
}
