using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.EventIsland;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>A simulated player who only plays on an event island: places all available buildings, then buys land.</summary>
public sealed class EventIslandPlayer(SimulatedGame game, ActionLog log) : Player(game, log)
{
    protected override IEnumerable<TownIsland> Towns => Event is { EventIsland: { } island } ? [island] : [];

    protected override bool IsBeginner => false;

    private EventIslandEvent? Event => Session.EventIslandEventManager.CurrentEvent;

    protected override void Spend()
    {
        if (Event is not { EventIsland: { } island, BuildingWarehouseManager: { } warehouse } current)
            return;
        current.OpenEventIsland();
        while (current.CraneManager!.AvailableCranes > 0 && warehouse.NewBuildings.Any(building => TryPlace(island, warehouse, building)))
        {
        }
        BuyLand(island);
    }

    private bool TryPlace(
        TownIsland island, EventIslandBuildingWarehouseManager warehouse, StoredBuilding<EventIslandBuildingProperties> building)
    {
        if (new TownPlan(island).FindPlace(building.BuildingProperties) is not var (place, road))
            return false;
        island.BuildingBuilder.StartBuilding(
            new WarehouseBuildingBuilderRequest<EventIslandBuildingProperties>(
                warehouse, building, Currency.Invalid, building.BuildingProperties.ConstructionDurationSeconds, isNewBuilding: true),
            place, moveCameraToTarget: true);
        IBuilding? built = null;
        island.BuildingBuilder.FinishProcess(finished => built = finished);
        AnswerPopups();
        island.BuildingBuilder.CancelProcess();
        if (built == null)
            return false;
        BuildRoad(island, road);
        Note(building.Name, " ");
        return true;
    }

    private void BuyLand(EventIsland island)
    {
        foreach (var block in island.ExpansionManager.AllExpansionBlocks.Where(block => block.IsPlayerUnlockable).ToList())
        {
            if (!Session.Balance.CanAfford(block.SaleCashPrice))
                continue;
            var chest = block.IslandSetupExpansion.ExpansionChestType;
            block.TryPurchase(block.SaleCashPrice);
            var reward = chest is ExpansionChestType.EarlyReward or ExpansionChestType.MidReward or ExpansionChestType.EndReward
                ? $" {chest}"
                : "";
            Note($"land {island.ExpansionManager.NumberOfUnlockedExpansions - 1} ({block.SaleCashPrice.Value})", reward);
        }
    }
}
