using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>
/// Plays like a <see cref="SensiblePlayer"/>, but spends gold as soon as possible: on the way to the next island, on land, or otherwise on
/// the most expensive building.
/// </summary>
public sealed class GenerousPlayer(SimulatedGame game, ActionLog log) : SensiblePlayer(game, log)
{
    protected override void Spend()
    {
        if (!TryBuyIsland() && !TryBuyLand())
            TryBuyBuilding();
        base.Spend();
    }

    private bool TryBuyIsland()
    {
        if (FindNextIsland() is not var (_, island) || !Session.Balance.CanAfford(island.SaleInstantPrice))
            return false;
        island.StartUnlocking(island.SaleInstantPrice, instant: true);
        AnswerPopups();
        Note($"the way to {island.IslandId}", " for gold");
        return true;
    }

    private bool TryBuyLand()
    {
        var land = Islands.SelectMany(island => island.ExpansionManager.AllExpansionBlocks).FirstOrDefault(block => block.IsPlayerUnlockable);
        if (land == null || !Session.Balance.CanAfford(land.SaleGoldPrice))
            return false;
        land.TryPurchase(land.SaleGoldPrice);
        AnswerPopups();
        Note($"land {Islands.Sum(home => home.ExpansionManager.NumberOfBoughtExpansions)}", " for gold");
        return true;
    }

    private void TryBuyBuilding()
    {
        var offers = Buildings.GetBuildings(
            BuildingAvailability.Shop, BuildingType.AllBuildings | BuildingType.Decoration, building =>
                building.BaseConstructionCost.IsMatchingName(CurrencyType.Gold)
                && Session.BuildingsManager.GetBuildingUnlockStatus(building).UnlockStatusType is BuildingUnlockStatusType.Unlocked
                && Session.Balance.CanAfford(Session.BuildingsManager.GetConstructionPrice(building)));
        foreach (var building in offers.OrderByDescending(building => building.BaseConstructionCost.Value))
        {
            if (Session.CraneManager.AvailableCraneCount >= building.ConstructionCranes && Islands.Any(island => TryBuild(island, building)))
                return;
        }
    }
}
