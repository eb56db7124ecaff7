using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>
/// Tries everything new, and else builds what the city lacks, as its bars tell everybody: smiles, beds or jobs. Among all that he can
/// afford he takes what gives most for its price, its land and its time. He keeps his gold.
/// </summary>
public partial class SensiblePlayer(SimulatedGame game, Diary diary) : Player(game, diary)
{
    // What a second of waiting is worth to him, in cash.
    private const double Impatience = 0.05;

    private const BuildingType Useful = BuildingType.Residential | BuildingType.Commercial | BuildingType.Community;

    private readonly HashSet<string> _owned = [];
    private (int Cranes, int Level, long Cash) _lastFruitlessLook;

    protected override void Spend()
    {
        DigUp();
        TryLuck();
        SaveUp();
        var (cranes, level, budget) = (Session.CraneManager.AvailableCraneCount, Session.XPLevel.Level, Cash - _jar);
        // Nobody looks at the same prices again and again.
        if ((cranes, level) == (_lastFruitlessLook.Cranes, _lastFruitlessLook.Level) && budget < _lastFruitlessLook.Cash * 1.1)
            return;
        var needs = new CityNeeds(Session);
        var isContent = !TryFulfil(FindNewBuildings(BuildingType.AllBuildings, needs, budget).Where(wish => wish.IsNew))
            && !TryPlaceWon(BuildingType.Landmark, needs)
            && !needs.Kinds.Any(kind =>
                TryPlaceWon(kind, needs) || TryMakeRoomForWon(kind) || TryFulfil(FindNewBuildings(kind, needs, budget).Concat(FindUpgrades(kind, budget))))
            && !TryFulfil(FindNewBuildings(Useful, needs, budget / 4).Concat(FindUpgrades(Useful, budget / 4)));
        _lastFruitlessLook = isContent ? (cranes, level, budget) : default;
    }

    private void DigUp()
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
            if (price.Value > budget || !price.IsMatchingName(CurrencyType.Cash) || _homeless.Contains(building)
                || (building.ConstructionDurationSeconds > 0 && building.ConstructionCranes > cranes)
                || Session.BuildingsManager.GetBuildingUnlockStatus(building).UnlockStatusType is not BuildingUnlockStatusType.Unlocked
                || !Session.BuildingsManager.GetConstructionCost(building).IsMatchingName(CurrencyType.Cash))
                continue;
            Session.BuildingsManager.AddViewedShopBuilding(building);
            var cost = price.Value + (_landPrice * building.Size.Magnitude / 64.0) + (building.ConstructionDurationSeconds * Impatience);
            var worth = GetEffect(building, 0) / cost;
            // A town is no flower bed.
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
            if (!building.CanUpgrade || !kinds.Contains(properties.BuildingType) || building.TimedUpgradeCost.Value > budget)
                continue;
            var gain = GetEffect(properties, building.CurrentLevel + 1) - GetEffect(properties, building.CurrentLevel);
            var cost = building.TimedUpgradeCost.Value + (building.TimedUpgradeDuration * Impatience);
            yield return new Wish(gain / cost, IsNew: false, () => TryUpgrade(building));
        }
    }

    /// <param name="createRequest">For a building that isn't bought in the shop.</param>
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
        _homeless.Add(building);
        _wantedLand |= building.SurfaceType;
        return false;
    }

    private sealed record Wish(double Worth, bool IsNew, Func<bool> TryFulfil);
}
