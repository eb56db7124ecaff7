using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>
/// Builds what the city lacks, as its bars tell everybody: smiles, beds or jobs. Among all that he can afford he takes what gives most for
/// its price, its land and its time, and rather something that he doesn't have yet. He keeps his gold.
/// </summary>
public sealed class SensiblePlayer(SimulatedGame game, Diary diary) : Player(game, diary)
{
    private const int VisitsPerDay = 5;
    private const int MinutesPerDay = 50;

    // Land is worth it when there is room for a street of houses.
    private const int SmallestLand = 20;

    private readonly HashSet<string> _owned = [];
    private readonly HashSet<BuildingProperties> _tooLarge = [];
    private long _landPrice = 300;
    private SurfaceType _wantedLand;

    protected override void Spend()
    {
        var budget = Cash - SaveUp();
        var needs = new CityNeeds(Session);
        foreach (var kind in needs.Kinds)
        {
            foreach (var wish in FindWishes(kind, needs, budget).OrderByDescending(wish => wish.Worth).Take(4))
            {
                if (wish.TryFulfil())
                    return;
            }
        }
    }

    private static double GetEffect(BuildingProperties building, int level) => building switch
    {
        ResidentialBuildingProperties home => home.PeoplePerLevel[level],
        HappinessBuildingProperties park => park.HappinessPerLevel[level],
        CommercialBuildingProperties shop =>
            shop.ProfitPerLevel[level].GetValue(shop.ProfitCurrencyType) * GetProfitsPerDay(shop.ProfitDurationSeconds / 60.0),
        _ => 0,
    };

    private static double GetProfitsPerDay(double minutes) =>
        Math.Min(VisitsPerDay + (MinutesPerDay / minutes), 0.75 * 24 * 60 / minutes);

    /// <summary>Buys the next island or land as soon as he can, and tells how much he keeps for it.</summary>
    private long SaveUp()
    {
        if (FindNextIsland() is var (portal, island) && island.TimedPrice.Value < DailyIncome)
        {
            if (Cash < island.TimedPrice.Value)
                return Cash * 2 / 3;
            portal.OnPressed();
            AnswerPopups();
            Note($"unlocking {island.IslandId}");
        }
        if (FindLand() is not { } land || land.CashPrice.Value > DailyIncome / 2)
            return 0;
        _landPrice = land.CashPrice.Value;
        if (Cash < _landPrice)
            return Cash * 2 / 3;
        land.OnPressed();
        AnswerPopups();
        _wantedLand = SurfaceType.None;
        _tooLarge.Clear();
        Note($"land {Islands.Sum(home => home.ExpansionManager.NumberOfBoughtExpansions)}");
        return 0;
    }

    private (PortalBuilding Portal, Island Island)? FindNextIsland()
    {
        foreach (var portal in Islands.SelectMany(home => home.GridObjectCollection.FindSpecialBuildings<PortalBuilding>()))
        {
            if (portal.IsOnUnlockedExpansion
                && Session.IslandsManager.GetIsland(portal.UnlocksIslandId) is { LockState: IslandLockState.Locked } island)
                return (portal, island);
        }
        return null;
    }

    /// <summary>The way to the next island comes first, then land for what found no room.</summary>
    private ExpansionBlock? FindLand()
    {
        var land = Islands.SelectMany(island => island.ExpansionManager.AllExpansionBlocks, (island, block) => (Island: island, Block: block))
            .Where(land => land.Block.IsPlayerUnlockable).ToList();
        if (FindNextIsland() == null && FindNextPortal() is { } portal)
        {
            var target = ExpansionUtilities.GetExpansionIndex(portal.Area.Index);
            return land.Where(land => land.Island == portal.Island).Select(land => land.Block).MinBy(block => GetDistance(block, target));
        }
        if (_wantedLand is SurfaceType.None)
            return null;
        var found = land
            .Where(land => land.Block.BuildableIndices.Count(index => land.Island.IsometricGrid.IsSurfaceType(index, _wantedLand)) >= SmallestLand)
            .Select(land => land.Block)
            .MinBy(block => GetDistance(block, new GridIndex(4, 4)));
        if (found == null)
            _wantedLand = SurfaceType.None;
        return found;
    }

    private PortalBuilding? FindNextPortal() => Islands
        .SelectMany(island => island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>())
        .Where(portal => Session.IslandsManager.GetIsland(portal.UnlocksIslandId) is { LockState: IslandLockState.Locked })
        .MinBy(portal => portal.UnlocksIslandId);

    private static int GetDistance(ExpansionBlock block, GridIndex target) =>
        Math.Abs(block.ExpansionIndex.U - target.U) + Math.Abs(block.ExpansionIndex.V - target.V);

    private IEnumerable<Wish> FindWishes(BuildingType kind, CityNeeds needs, long budget)
    {
        var cranes = Session.CraneManager.AvailableCraneCount;
        foreach (var building in Buildings.GetBuildings(BuildingAvailability.Shop, kind))
        {
            if (_tooLarge.Contains(building)
                || Session.BuildingsManager.GetBuildingUnlockStatus(building).UnlockStatusType is not BuildingUnlockStatusType.Unlocked
                || (building.ConstructionDurationSeconds > 0 && building.ConstructionCranes > cranes)
                || building.BaseConstructionCost.Value > budget || !building.BaseConstructionCost.IsMatchingName(CurrencyType.Cash)
                || !Session.BuildingsManager.GetConstructionCost(building).IsMatchingName(CurrencyType.Cash))
                continue;
            var cost = building.BaseConstructionCost.Value + (_landPrice * building.Size.Magnitude / 64.0)
                + (building.ConstructionDurationSeconds * 0.05);
            var worth = GetEffect(building, 0) / cost * (_owned.Contains(building.BaseKey) ? 1 : 2);
            // A town is no flower bed.
            if (building is DecorationBuildingProperties)
                worth /= 1 + Session.IslandsManager.GetBuildingCount(building.BaseKey);
            yield return new Wish(worth, () => TryBuildAnywhere(building, needs));
        }
        if (cranes < 1)
            yield break;
        foreach (var building in Islands.SelectMany(island => island.GridObjectCollection.Buildings).OfType<Building>())
        {
            if (!building.CanUpgrade || !kind.Contains(building.BuildingProperties.BuildingType) || building.TimedUpgradeCost.Value > budget)
                continue;
            var gain = GetEffect(building.BuildingProperties, building.CurrentLevel + 1) - GetEffect(building.BuildingProperties, building.CurrentLevel);
            yield return new Wish(gain / (building.TimedUpgradeCost.Value + (building.TimedUpgradeDuration * 0.05)), () => TryUpgrade(building));
        }
    }

    private bool TryUpgrade(Building building)
    {
        building.StartUpgrade(building.TimedUpgradeCost, instant: false);
        AnswerPopups();
        if (building.IsUpgrading)
            Note($"{building.BuildingProperties.BaseKey} {building.CurrentLevel + 1}");
        return building.IsUpgrading;
    }

    private bool TryBuildAnywhere(BuildingProperties building, CityNeeds needs)
    {
        foreach (var island in Islands.Where(island => island.ExpansionManager.HasUnlockedSurfaceType(building.SurfaceType)))
        {
            if (building is ResidentialBuildingProperties && !needs.HasRoomForPeople(island))
                continue;
            if (!TryBuild(island, building))
                continue;
            _owned.Add(building.BaseKey);
            return true;
        }
        _tooLarge.Add(building);
        _wantedLand = building.SurfaceType;
        return false;
    }

    private sealed record Wish(double Worth, Func<bool> TryFulfil);
}
