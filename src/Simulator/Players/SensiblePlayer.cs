using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>
/// Tries every new building, and otherwise builds what the city lacks: happiness, housing or jobs. Of everything affordable, this player
/// chooses what has the greatest effect for its price, land and time. Gold isn't spent.
/// </summary>
public partial class SensiblePlayer(SimulatedGame game, ActionLog log) : Player(game, log)
{
    // What a second of construction time costs the player, compared with cash.
    private const double CostPerSecond = 0.05;

    private const BuildingType Useful = BuildingType.Residential | BuildingType.Commercial | BuildingType.Community;

    private readonly HashSet<string> _owned = [];
    private (int Cranes, int Level, long Cash) _lastFailedSearch;

    protected override void Spend()
    {
        UnlockDecoration();
        UseChestsAndWheel();
        SaveForLand();
        var cranes = Session.CraneManager.AvailableCraneCount;
        var level = Session.XPLevel.Level;
        var budget = Cash - _savings;
        // The result would be the same as long as hardly anything has changed.
        if ((cranes, level) == (_lastFailedSearch.Cranes, _lastFailedSearch.Level) && budget < _lastFailedSearch.Cash * 1.1)
            return;
        var needs = new CityNeeds(Session);
        var hasFoundNothing = !TryFulfil(FindNewBuildings(BuildingType.AllBuildings, needs, budget).Where(wish => wish.IsNew))
            && !TryPlaceWon(BuildingType.Landmark, needs)
            && !needs.Kinds.Any(kind =>
                TryPlaceWon(kind, needs) || TryMakeRoomForWon(kind) || TryFulfil(FindNewBuildings(kind, needs, budget).Concat(FindUpgrades(kind, budget))))
            && !TryFulfil(FindNewBuildings(Useful, needs, budget / 4).Concat(FindUpgrades(Useful, budget / 4)));
        _lastFailedSearch = hasFoundNothing ? (cranes, level, budget) : default;
    }

    private void UnlockDecoration()
    {
        if (!Session.BuildingsManager.TryGetFirstLockedRareDecoration(out var decoration)
            || !Session.Balance.CanAfford(decoration.UnlockCurrency))
            return;
        Session.BuildingsManager.SpendCurrencyToUnlockRareDecoration(decoration, decoration.UnlockCurrency);
        Note($"digging up {decoration.BaseKey}");
    }

    private static bool TryFulfil(IEnumerable<Wish> wishes) => wishes.OrderByDescending(wish => wish.Worth).Any(wish => wish.TryFulfil());

    private static double GetEffect(IBuildingProperties building, int level) => building switch
    {
        ResidentialBuildingProperties home => home.PeoplePerLevel[level],
        HappinessBuildingProperties park => park.HappinessPerLevel[level],
        CommercialBuildingProperties shop =>
            shop.ProfitPerLevel[level].GetValue(shop.ProfitCurrencyType) * TownIncome.GetProfitsPerDay(shop.ProfitDurationSeconds),
        _ => 0,
    };

    private IEnumerable<Wish> FindNewBuildings(BuildingType kinds, CityNeeds needs, long budget)
    {
        var cranes = Session.CraneManager.AvailableCraneCount;
        foreach (var building in Buildings.GetBuildings(BuildingAvailability.Shop, kinds))
        {
            var price = building.BaseConstructionCost;
            if (price.Value > budget || !price.IsMatchingName(CurrencyType.Cash) || _withoutRoom.Contains(building)
                || (building.ConstructionDurationSeconds > 0 && building.ConstructionCranes > cranes)
                || Session.BuildingsManager.GetBuildingUnlockStatus(building).UnlockStatusType is not BuildingUnlockStatusType.Unlocked
                || !Session.BuildingsManager.GetConstructionPrice(building).IsMatchingName(CurrencyType.Cash))
                continue;
            Session.BuildingsManager.AddViewedShopBuilding(building);
            var cost = price.Value + (_landPrice * building.Size.Magnitude / 64.0) + (building.ConstructionDurationSeconds * CostPerSecond);
            var worth = GetEffect(building, 0) / cost;
            // Each further decoration of the same kind is worth less.
            if (building is DecorationBuildingProperties)
                worth /= 1 + Session.IslandsManager.GetBuildingCount(building.BaseKey);
            yield return new Wish(worth, !_owned.Contains(building.BaseKey), () => TryBuildAnywhere(building, needs));
        }
    }

    private IEnumerable<Wish> FindUpgrades(BuildingType kinds, long budget)
    {
        if (Session.CraneManager.AvailableCraneCount < 1)
            yield break;
        foreach (var building in Islands.SelectMany(island => island.GridObjectCollection.Buildings).OfType<Building>())
        {
            var properties = building.BuildingProperties;
            if (!building.CanUpgrade || !kinds.Contains(properties.BuildingType) || building.TimedUpgradePrice.Value > budget)
                continue;
            var gain = GetEffect(properties, building.CurrentLevel + 1) - GetEffect(properties, building.CurrentLevel);
            var cost = building.TimedUpgradePrice.Value + (building.TimedUpgradeDuration * CostPerSecond);
            yield return new Wish(gain / cost, IsNew: false, () => TryUpgrade(building));
        }
    }

    /// <param name="createRequest">Creates the request for a building that isn't bought in the shop.</param>
    private bool TryBuildAnywhere(BuildingProperties building, CityNeeds needs, Func<BuildingBuilderRequest>? createRequest = null)
    {
        foreach (var island in Islands.Where(island => island.ExpansionManager.HasUnlockedSurfaceType(building.SurfaceType)))
        {
            if ((building is ResidentialBuildingProperties && !needs.HasRoomForPeople(island))
                || !(createRequest == null ? TryBuild(island, building) : TryBuild(island, building, createRequest())))
                continue;
            _owned.Add(building.BaseKey);
            return true;
        }
        _withoutRoom.Add(building);
        _wantedLand |= building.SurfaceType;
        return false;
    }

    private sealed record Wish(double Worth, bool IsNew, Func<bool> TryFulfil);
}
