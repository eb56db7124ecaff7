using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>
/// Buys any building that is affordable, places it anywhere, often without a road, demolishes at random, and wastes gold. The game must
/// always allow such a player to go on.
/// </summary>
public sealed class CarelessPlayer(SimulatedGame game, ActionLog log) : Player(game, log)
{
    private const int Choices = 12;

    protected override void Spend()
    {
        switch (GameRandom.Shared.Next(0, Choices))
        {
            case 0:
                Demolish();
                break;
            case 1:
                BuyLand();
                TravelToIsland();
                break;
            case 2:
                SpeedUp();
                break;
            case 3 or 4:
                if (PickBuilding(building => building.CanUpgrade) is { } upgraded)
                    TryUpgrade(upgraded);
                break;
            default:
                Build();
                break;
        }
    }

    protected override void Answer(PopupRequest request)
    {
        if (request is CraneHireBuyPopupRequest hire && Session.Balance.CanAfford(Session.Properties.CranesProperties.HireCost))
            hire.Accept(Session.Properties.CranesProperties.HireCost);
        else
            base.Answer(request);
    }

    private void Build()
    {
        var affordable = Buildings.GetBuildings(BuildingAvailability.Shop, BuildingType.AllBuildings, building =>
            Session.BuildingsManager.GetBuildingUnlockStatus(building).UnlockStatusType is BuildingUnlockStatusType.Unlocked
            && Session.Balance.CanAfford(Session.BuildingsManager.GetConstructionPrice(building)));
        if (affordable.PickRandom() is not { } building || Islands.ToList().PickRandom() is not { } island)
            return;
        var remembersRoad = QVBUtilities.RandomBool();
        var tile = new GridIndex(
            GameRandom.Shared.Next(0, island.IsometricGrid.Size.U), GameRandom.Shared.Next(0, island.IsometricGrid.Size.V));
        if (remembersRoad)
            TryBuild(island, building);
        else
            TryBuild(island, building, tile);
    }

    private void Demolish()
    {
        if (PickBuilding(building => building.Destructible) is { } building && building.StartDemolishing(instant: true))
            Note("demolition", $" of {building.BuildingProperties.BaseKey}");
    }

    private void BuyLand()
    {
        if (Islands.SelectMany(island => island.ExpansionManager.AllExpansionBlocks).Where(block => block.IsPlayerUnlockable).ToList()
            .PickRandom() is not { } block || !Session.Balance.CanAfford(block.SaleCashPrice))
            return;
        block.OnPressed();
        AnswerPopups();
        Note("land");
    }

    private void TravelToIsland()
    {
        var portals = Islands.SelectMany(island => island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>()).ToList();
        if (portals.PickRandom() is { } portal
            && Session.Balance.CanAfford(Session.IslandsManager.GetIsland(portal.UnlocksIslandId)!.SaleTimedPrice))
            portal.OnPressed();
    }

    private void SpeedUp() =>
        PickBuilding(building => building.State is BuildingState.Constructing)?.ConstructionUpspeedableProcess?.PaidSpeedup();

    private Building? PickBuilding(Func<Building, bool> predicate) =>
        Islands.SelectMany(island => island.GridObjectCollection.FindBuildings(predicate)).ToList().PickRandom();
}
