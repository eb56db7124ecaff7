using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Knows what each building costs now, whether the player may buy it, and which ones the player has seen in the shop.
/// </summary>
public sealed partial class BuildingsManager : IStorable
{
    private const string ViewedBuildingsKey = "ViewedBuildingHistoryList";
    private const string CurrencyUnlockedBuildingsKey = "CurrencyUnlockedBuildingList";

    private static readonly BuildingUnlockStatus UnlockedStatus = new(BuildingUnlockStatusType.Unlocked, 0, Currency.Invalid);

    private readonly StorageDictionary _storage;
    private readonly Balance _balance;
    private readonly XPLevel _xpLevel;
    private readonly IslandsManager _islandsManager;
    private readonly BuildingWarehouseManager _buildingWarehouseManager;
    private readonly BuildingPropertiesList _buildingPropertiesList;
    private readonly GoldCostBuckets _constructionSpeedupGoldCostBuckets;
    private readonly FeatureFlagProperties _featureFlagProperties;
    private readonly ISales _sales;

    public BuildingsManager(
        StorageDictionary storage, Balance balance, XPLevel xpLevel, IslandsManager islandsManager,
        BuildingWarehouseManager buildingWarehouseManager, BuildingPropertiesList buildingPropertiesList,
        GoldCostBucketsProperties goldCostBucketsProperties, FeatureFlagProperties featureFlagProperties,
        ISales sales)
    {
        _storage = storage;
        _balance = balance;
        _xpLevel = xpLevel;
        _islandsManager = islandsManager;
        _buildingWarehouseManager = buildingWarehouseManager;
        _buildingPropertiesList = buildingPropertiesList;
        _constructionSpeedupGoldCostBuckets = goldCostBucketsProperties.BuildingConstructionBuckets;
        _featureFlagProperties = featureFlagProperties;
        _sales = sales;
        _viewedBuildings = storage.GetList<string>(ViewedBuildingsKey);
        _currencyUnlockedBuildings = storage.GetList<string>(CurrencyUnlockedBuildingsKey);
        _buriedDecorations = FindBuriedDecorations();
        xpLevel.LevelUpEvent += _ => ViewedShopBuildingHistoryChangedEvent?.Invoke();
        balance.BalanceChangedEvent += (old, current, _) => OnBalanceChanged(old, current);
    }

    /// <summary>Returns how many copies can be bought for cash at a level.</summary>
    public static int GetTotalUnlockedCount(int level, IReadOnlyList<int> unlockLevels) =>
        unlockLevels.Count == 0 ? 1 : unlockLevels.Count(unlockLevel => unlockLevel <= level);

    /// <summary>What one more copy costs now: <see cref="GetConstructionCost"/> minus the running sale.</summary>
    public Currency GetConstructionPrice(IBuildingProperties building) =>
        GetConstructionCost(building).ApplyDiscount(_sales.FindBuildingSale(building, instant: false));

    /// <inheritdoc cref="GetConstructionPrice"/>
    public Currency GetInstantConstructionPrice(IBuildingProperties building) =>
        GetInstantConstructionCost(building).ApplyDiscount(_sales.FindBuildingSale(building, instant: true));

    /// <summary>The cost of one more copy that needs no construction time, without any sale.</summary>
    public Currency GetInstantConstructionCost(IBuildingProperties building)
    {
        var price = GetConstructionCost(building);
        var gold = price.IsMatchingName(CurrencyType.Gold) ? price.Value : 0;
        return (GetConstructionTimeSpeedupCost(building) + gold).MaxValue(building.ConstructionInstantGoldCost);
    }

    /// <summary>
    /// The cost of one more copy, without any sale. Each level that unlocks the building allows one for cash; all others cost gold, and each
    /// of those raises the cost of the next.
    /// </summary>
    public Currency GetConstructionCost(IBuildingProperties building)
    {
        var price = building.BaseConstructionCost;
        if (building is not BuildingProperties { UnlockLevels: { Count: > 0 } unlockLevels } properties || !price.IsValid
            || building is DecorationBuildingProperties)
            return price;
        var copiesForCash = GetTotalUnlockedCount(_xpLevel.Level, unlockLevels);
        if (!price.IsMatchingName(CurrencyType.Gold)
            && GetTotalBuildingCount(building.BaseKey, BuildingObtainSource.ShopCash) >= copiesForCash)
            price = Currency.GoldCurrency(properties.GoldCostAtMax);
        if (!price.IsMatchingName(CurrencyType.Gold))
            return price;
        var increments = properties.GoldCostIncrement * GetTotalBuildingCount(building.BaseKey, BuildingObtainSource.ShopGold);
        return price + QVBUtilities.Clamp(increments, 0, properties.GoldCostMaxIncrementValue);
    }

    public Currency GetConstructionTimeSpeedupCost(IBuildingProperties building) =>
        Currency.GoldCurrency(_constructionSpeedupGoldCostBuckets.GetGoldCostForSeconds(building.ConstructionDurationSeconds));

    public BuildingUnlockStatus GetBuildingUnlockStatus(BuildingProperties building)
    {
        if (!building.IsUnlocked(_xpLevel.Level) || !CanBeBought(building))
            return CreateLevelLockedStatus(building.GetNextUnlockLevel(_xpLevel.Level));
        return building is RareDecorationBuildingProperties decoration ? GetBuriedStatus(decoration) : UnlockedStatus;
    }

    /// <summary>Finds the next level at which the player can buy another copy. Returns false if there is none.</summary>
    public bool TryGetNextBuildingUnlockStatus(BuildingProperties building, [NotNullWhen(true)] out BuildingUnlockStatus? status)
    {
        var level = building.GetNextUnlockLevel(_xpLevel.Level);
        status = level <= _xpLevel.MaxLevel ? CreateLevelLockedStatus(level) : null;
        return status != null;
    }

    /// <summary>Whether the player may own one more copy. Doesn't check the level that unlocks the building.</summary>
    public bool CanBeBought(BuildingProperties building) =>
        building.BuildingType.IsDecoration() || building.BuildingRarity is not BuildingRarity.Common
        || _featureFlagProperties.CashBuildingsForGoldAfterMaxEnabled
        || GetTotalBuildingCount(building) < GetTotalUnlockedCount(_xpLevel.Level, building.UnlockLevels);

    /// <summary>The number of copies on all islands and in the warehouse.</summary>
    public int GetTotalBuildingCount(BuildingProperties building) =>
        _islandsManager.GetBuildingCount(building.BaseKey)
        + _buildingWarehouseManager.GetBuildingCount(building.BaseKey, includeStored: true, includeNew: true);

    /// <inheritdoc cref="GetTotalBuildingCount(BuildingProperties)"/>
    public int GetTotalBuildingCount(string baseKey, BuildingObtainSource source) =>
        _islandsManager.GetBuildingCount(baseKey, source) + _buildingWarehouseManager.GetBuildingCount(baseKey, source);

    public StorageDictionary Serialize()
    {
        _storage.Set(ViewedBuildingsKey, _viewedBuildings);
        _storage.Set(CurrencyUnlockedBuildingsKey, _currencyUnlockedBuildings);
        return _storage;
    }

    private static BuildingUnlockStatus CreateLevelLockedStatus(int level) =>
        new(BuildingUnlockStatusType.LevelLocked, level, Currency.Invalid);
}
