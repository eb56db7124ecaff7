using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>What the player builds on an island.</summary>
public sealed partial class Island
{
    public bool CanPlaceBuilding(IBuildingProperties properties, GridArea area, SurfaceType surfaceType, IGridObject? ignoreObject) =>
        properties is BuildingProperties && CanPlaceGridObject(area, surfaceType, ignoreBuildable: false, ignoreObject);

    public void BuyBuilding(
        IBuildingProperties properties, GridArea area, Currency cost, bool instant, bool isNewBuilding, bool isFlipped,
        BuildingObtainSource obtainSource, Action<IBuilding?> callback)
    {
        if (properties is not BuildingProperties buildingProperties)
            throw new NotSupportedException(
                $"[Island.BuyBuilding] buildingProperties of the type {properties.GetType().FullName} is not supported.");
        if (instant)
            Buy(hireCost: Currency.Invalid);
        else
            _dependencies.CraneManager.CheckCraneAvailable(Buy, onCancel: null, buildingProperties.ConstructionCranes);

        void Buy(Currency hireCost)
        {
            var useTemporaryCrane = hireCost.IsValid || _dependencies.CraneManager.HasTemporaryCraneAvailable;
            List<(Currencies Cost, CurrenciesSpentReason Reason)> costs = [];
            if (cost is { IsValid: true, Value: > 0 })
                costs.Add((new Currencies(cost), GetSpentReason(buildingProperties, cost, instant)));
            if (hireCost is { IsValid: true, Value: > 0 })
                costs.Add((new Currencies(hireCost), CurrenciesSpentReason.CraneHire));
            if (costs.Count == 0)
                OnPaid(isPaid: true);
            else
                _dependencies.Balance.SpendMultipleCurrencies(costs, OnPaid, buildingProperties.GoldCostAtMax);

            void OnPaid(bool isPaid) => callback(
                isPaid
                    ? PlaceBuilding(buildingProperties, area, instant, isNewBuilding, isFlipped, obtainSource, useTemporaryCrane)
                    : null);
        }
    }

    public IBuilding MoveBuilding(IBuilding building, GridIndex newIndex, bool flipped)
    {
        if (building is not Building)
            throw new NotSupportedException($"[Island.MoveBuilding] building of the type {building.GetType().FullName} is not supported.");
        MoveGridBuilding(building, newIndex, flipped);
        return building;
    }

    public void PlaceRoad(RoadProperties roadProperties, GridIndex index, IReadOnlyList<RoadLayer> roadLayers)
    {
        if (CreateGridTile(new StorageDictionary(), roadProperties, index, BuildingObtainSource.Road)
            is not (Road road and IGridObject<Island> gridObject))
            return;
        road.SetRoadLayers(roadLayers);
        AddGridTile(gridObject);
        _dependencies.GameStats.RoadAdded(road);
    }

    private static CurrenciesSpentReason GetSpentReason(BuildingProperties properties, Currency cost, bool instant)
    {
        if (cost.ToCurrencyType() is CurrencyType.SilverKey or CurrencyType.GoldKey)
            return CurrenciesSpentReason.KeyDeals;
        return (properties.BuildingRarity, instant) switch
        {
            (BuildingRarity.Common, false) => CurrenciesSpentReason.CashBuilding,
            (BuildingRarity.Common, true) => CurrenciesSpentReason.CashBuildingInstant,
            (_, false) => CurrenciesSpentReason.GoldBuilding,
            (_, true) => CurrenciesSpentReason.GoldBuildingInstant,
        };
    }

    private Building? PlaceBuilding(
        BuildingProperties properties, GridArea area, bool instant, bool isNewBuilding, bool isFlipped, BuildingObtainSource obtainSource,
        bool useTemporaryCrane)
    {
        var building = _dependencies.IslandGridTileFactory.DeserializeBuilding(
            new StorageDictionary(), properties, area.Index, obtainSource);
        if (building == null)
            return null;
        building.Flip(isFlipped);
        building.StartConstructing(instant, useTemporaryCrane);
        AddGridTile(building);
        if (isNewBuilding)
        {
            var surfaceTypes = area.Indices.Select(IsometricGrid.GetSurfaceType).Distinct();
            _dependencies.GameStats.BuildingAdded(building.BuildingProperties, [.. surfaceTypes]);
        }
        FireBuildingAddedEvent(building);
        return building;
    }
}
