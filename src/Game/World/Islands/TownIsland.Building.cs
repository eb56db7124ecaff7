using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>Placing, buying and moving buildings and roads.</summary>
public abstract partial class TownIsland
{
    public bool CanPlaceBuilding(IBuildingProperties properties, GridArea area, SurfaceType surfaceType, IGridObject? ignoreObject) =>
        SupportsBuilding(properties) && CanPlaceGridObject(area, surfaceType, ignoreBuildable: false, ignoreObject);

    public void BuyBuilding(
        IBuildingProperties properties, GridArea area, Currency cost, bool instant, bool isNewBuilding, bool isFlipped,
        BuildingObtainSource obtainSource, Action<IBuilding?> callback, Func<bool>? isForSale = null)
    {
        ThrowIfUnsupported(properties, $"{nameof(BuyBuilding)}] buildingProperties", properties);
        if (instant)
            Buy(hireCost: Currency.Invalid);
        else
            Services.CraneManager.CheckCraneAvailable(Buy, onCancel: null, properties.ConstructionCranes);

        void Buy(Currency hireCost)
        {
            var useTemporaryCrane = hireCost.IsValid || Services.CraneManager.HasTemporaryCraneAvailable;
            List<(Currencies Cost, CurrenciesSpentReason Reason)> costs = [];
            if (cost is { IsValid: true, Value: > 0 })
                costs.Add((new Currencies(cost), GetSpentReason(properties, cost, instant)));
            if (hireCost is { IsValid: true, Value: > 0 })
                costs.Add((new Currencies(hireCost), Services.Reasons.CraneHire));
            if (costs.Count == 0)
                OnPaid(IsForSale());
            else
                Services.Balance.SpendMultipleCurrencies(costs, OnPaid, IsForSale, properties.GoldCostAtMax);

            void OnPaid(bool isPaid) => callback(
                isPaid ? PlaceBuilding(properties, area, instant, isNewBuilding, isFlipped, obtainSource, useTemporaryCrane) : null);
        }

        bool IsForSale() => isForSale?.Invoke() != false;
    }

    public override IBuilding MoveBuilding(IBuilding building, GridIndex newIndex, bool flipped)
    {
        ThrowIfUnsupported(building.BuildingProperties, $"{nameof(MoveBuilding)}] building", building);
        return base.MoveBuilding(building, newIndex, flipped);
    }

    public void PlaceRoad(RoadProperties roadProperties, GridIndex index, IReadOnlyList<RoadLayer> roadLayers)
    {
        if (_tiles.PlaceRoad(roadProperties, index, roadLayers) is { } road)
            FireRoadAddedEvent(road);
    }

    public void ChangeRoads(Action change)
    {
        var neighbours = _neighboursToUpdate = [];
        try
        {
            change();
        }
        finally
        {
            _neighboursToUpdate = null;
        }
        foreach (var neighbour in neighbours)
        {
            if (IsometricGrid.GetGridObject(neighbour.Area.Index) == neighbour)
                neighbour.UpdateWithNeighbours();
        }
    }

    public IGridObject? CreateAutoPlacedGridTile(IAutoPlacedGridTileProperties properties, GridIndex index) => _tiles.Place(properties, index);

    /// <summary>Whether buildings of this class can stand on this kind of island.</summary>
    public abstract bool SupportsBuilding(IBuildingProperties properties);

    private void ThrowIfUnsupported(IBuildingProperties properties, string what, object value)
    {
        if (!SupportsBuilding(properties))
            throw new NotSupportedException($"[{GetType().Name}.{what} of the type {value.GetType().FullName} is not supported.");
    }

    private CurrenciesSpentReason GetSpentReason(IBuildingProperties properties, Currency cost, bool instant)
    {
        if (cost.ToCurrencyType() is CurrencyType.SilverKey or CurrencyType.GoldKey)
            return CurrenciesSpentReason.KeyDeals;
        return (properties.BuildingRarity, instant) switch
        {
            (BuildingRarity.Common, false) => Services.Reasons.CashBuilding,
            (BuildingRarity.Common, true) => Services.Reasons.CashBuildingInstant,
            (_, false) => Services.Reasons.GoldBuilding,
            (_, true) => Services.Reasons.GoldBuildingInstant,
        };
    }

    private Building? PlaceBuilding(
        IBuildingProperties properties, GridArea area, bool instant, bool isNewBuilding, bool isFlipped, BuildingObtainSource obtainSource,
        bool useTemporaryCrane)
    {
        if (_gridTileFactory.DeserializeBuilding(new StorageDictionary(), properties, area.Index, obtainSource) is not { } building)
            return null;
        building.Flip(isFlipped);
        building.StartConstructing(instant, useTemporaryCrane);
        _tiles.Add(building);
        if (isNewBuilding)
            Services.GameStats?.BuildingAdded(properties, [.. area.Indices.Select(IsometricGrid.GetSurfaceType).Distinct()]);
        FireBuildingAddedEvent(building);
        return building;
    }
}
