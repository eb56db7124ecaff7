using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Buildings of one rarity that a chest can buy with its budget.</summary>
public sealed class BuildingLootItem(TreasureChestBuildingItemProperties item, BuildingsCollection buildings, BuildingRarity rarity)
    : LootItem
{
    private int _left = item.MaxAmount - item.MinAmount;

    public override bool IsItemStillValid => _left > 0 && buildings.HasBuildings(rarity);

    public override bool GenerateReward(Reward reward, KeyBudget budget)
    {
        while (buildings.Pop(rarity) is { } building)
        {
            var cost = budget.GetCost(building, item, rarity);
            if (cost > budget.Left)
                continue;
            reward.AddBuilding(building);
            budget.Left -= cost;
            _left--;
            return true;
        }
        return false;
    }
}
