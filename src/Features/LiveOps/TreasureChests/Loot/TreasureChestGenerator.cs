using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using static Harborside.Game.LiveOps.TreasureChestBuildingsManager;

namespace Harborside.Game.LiveOps;

/// <summary>
/// Decides what is in a chest: first the guaranteed items, then those that come with a certain probability. The chest's budget of keys buys
/// the minimum number of buildings, and random items with the rest.
/// </summary>
public sealed class TreasureChestGenerator(Balance balance, XPLevel level, TreasureChestBuildingsManager buildingsManager)
{
    private const int BuildingAttempts = 8;

    private static readonly CurrencyType[] ChanceCurrencies =
    [
        CurrencyType.LevelUp, CurrencyType.Crane, CurrencyType.Crane12h, CurrencyType.Crane18h, CurrencyType.Crane24h, CurrencyType.Crane48h,
    ];

    private static readonly CurrencyType[] LootCurrencies =
    [
        CurrencyType.SilverKey, CurrencyType.GoldKey, CurrencyType.Gold, CurrencyType.Cash, CurrencyType.Token, CurrencyType.Present,
        CurrencyType.Ticket, CurrencyType.DiamondKey,
    ];

    // In the order in which guaranteed buildings are added, with the keys of their items in the game data.
    private static readonly (BuildingRarity Rarity, string Key)[] Rarities =
    [
        (BuildingRarity.Legendary, BuildingLandmarkKey), (BuildingRarity.Rare, BuildingRareKey), (BuildingRarity.Common, BuildingCommonKey),
    ];

    public TreasureChestRewards GenerateTreasureChest(TreasureChestProperties chest)
    {
        var rewards = new TreasureChestRewards(chest.TreasureChestType);
        var reward = rewards.Reward;
        var budget = new KeyBudget(chest.Value);
        var buildings = buildingsManager.GetBuildingsForChest(chest);
        AddGuaranteedRewards(chest, buildings, reward);
        AddChanceCurrencies(chest, budget, reward);
        AddMinimumGuaranteedBuildings(chest, buildings, budget, reward);
        CreateLootTable(chest, buildings).GenerateRewards(reward, budget);
        if (budget.Left > 0 && chest.GetRandomFallbackCurrencyProperties() is { ConversionRate: > 0 } fallback)
            reward.AddCurrency(new Currency(fallback.Key, Currency.Multiply(budget.Left, fallback.ConversionRate, RoundingMethod.Floor)));
        return rewards;
    }

    private static bool IsLucky(float chance) => chance > 0 && GameRandom.Shared.NextFloat(0, 1) <= chance;

    private void AddGuaranteedRewards(TreasureChestProperties chest, BuildingsCollection buildings, Reward reward)
    {
        reward.AddCurrencies(chest.GetGuaranteedCurrencies(balance));
        foreach (var (rarity, key) in Rarities)
        {
            for (var left = chest.GetGuaranteedBuildingAmount(key); left > 0 && buildings.Pop(rarity) is { } building; left--)
                reward.AddBuilding(building);
        }
    }

    private void AddChanceCurrencies(TreasureChestProperties chest, KeyBudget budget, Reward reward)
    {
        foreach (var type in ChanceCurrencies)
        {
            var isUseful = type is not CurrencyType.LevelUp || level.Level + reward.Currencies.GetValue(type) < level.MaxLevel;
            if (!isUseful || chest.TryGetChanceItemProperties(type) is not { } item || !IsLucky(item.Chance))
                continue;
            budget.Left -= item.Cost;
            reward.AddCurrency(new Currency(type, 1));
        }
    }

    // If the budget isn't enough for all buildings, the most expensive one is returned and another attempt is made. The last attempt
    // ignores the prices.
    private static void AddMinimumGuaranteedBuildings(
        TreasureChestProperties chest, BuildingsCollection buildings, KeyBudget budget, Reward reward)
    {
        var (commonItem, rareItem) = (chest.TryGetBuildingItemProperties(BuildingCommonKey), chest.TryGetBuildingItemProperties(BuildingRareKey));
        var (common, rare) = (commonItem?.MinAmount ?? 0, rareItem?.MinAmount ?? 0);
        List<(BuildingProperties Building, long Cost)> selected = [];
        for (var attempt = 1; attempt <= BuildingAttempts && common + rare > 0; attempt++)
        {
            while (common + rare > 0)
            {
                if (rare > 0 && TrySelect(BuildingRarity.Rare, rareItem!, attempt))
                    rare--;
                else if (common > 0 && TrySelect(BuildingRarity.Common, commonItem!, attempt))
                    common--;
                else
                    break;
            }
            if (common + rare > 0 && selected.Count > 0)
                TakeBack(selected.MaxElement(choice => choice.Cost));
        }
        if (common + rare > 0)
        {
            Log.Error($"Failed to generate minimum required buildings for {chest.TreasureChestType} chest ({common}/{commonItem?.MinAmount ?? 0} "
                + $"missing common buildings, {rare}/{rareItem?.MinAmount ?? 0} missing rare buildings).");
        }
        reward.AddBuildings(selected.Select(choice => choice.Building));

        bool TrySelect(BuildingRarity rarity, TreasureChestBuildingItemProperties item, int attempt)
        {
            while (buildings.Pop(rarity) is { } building)
            {
                var cost = budget.GetCost(building, item, rarity);
                if (cost > budget.Left && attempt < BuildingAttempts)
                    continue;
                selected.Add((building, cost));
                budget.Left = Math.Max(0, budget.Left - cost);
                return true;
            }
            return false;
        }

        void TakeBack((BuildingProperties Building, long Cost) choice)
        {
            selected.Remove(choice);
            buildings.Push(choice.Building);
            budget.Left += choice.Cost;
            if (choice.Building.BuildingRarity is BuildingRarity.Rare)
                rare++;
            else
                common++;
        }
    }

    private LootTable CreateLootTable(TreasureChestProperties chest, BuildingsCollection buildings)
    {
        var table = new LootTable();
        foreach (var type in LootCurrencies)
        {
            if (balance.IsCurrencyRegistered(type) && chest.TryGetCurrencyItemProperties(type) is { ConversionRate: > 0 } item)
                table.AddItem(new CurrencyLootItem(item));
        }
        ReadOnlySpan<(BuildingRarity, string)> rarities = [(BuildingRarity.Common, BuildingCommonKey), (BuildingRarity.Rare, BuildingRareKey)];
        foreach (var (rarity, key) in rarities)
        {
            if (chest.TryGetBuildingItemProperties(key) is { MaxAmount: > 0 } item && item.MinAmount < item.MaxAmount)
                table.AddItem(new BuildingLootItem(item, buildings, rarity));
        }
        return table;
    }
}
