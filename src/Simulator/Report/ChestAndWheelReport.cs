using Harborside.Game;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>
/// Reports how many keys and tokens were earned and spent in each week, and which chests were opened. Keys and tokens shouldn't accumulate.
/// </summary>
public sealed class ChestAndWheelReport(SimulatedGame game, ActionLog log)
{
    private static readonly CurrencyType[] Kinds = [CurrencyType.SilverKey, CurrencyType.GoldKey, CurrencyType.DiamondKey, CurrencyType.Token];

    private readonly Dictionary<CurrencyType, (long Gained, long Spent)> _before = [];
    private int _entriesBefore;

    /// <summary>Lists how many of each building came from chests so far. No building should be won too often.</summary>
    public string DescribeBuildings()
    {
        var (list, manager) = (game.Session.Properties.BuildingPropertiesList, game.Session.BuildingsManager);
        return string.Join(", ", list.GetBuildings(BuildingAvailability.Chest, BuildingType.AllBuildings)
            .Select(building => (building.BaseKey, Count: manager.GetTotalBuildingCount(building.BaseKey, BuildingObtainSource.Chest)))
            .OrderByDescending(won => won.Count).Select(won => $"{won.Count} {won.BaseKey}"));
    }

    /// <summary>Returns everything since the last call.</summary>
    public string Describe()
    {
        var balance = game.Session.Balance;
        List<string> parts = [];
        foreach (var kind in Kinds)
        {
            var (held, spent) = (balance.GetValue(kind), balance.GetTotalSpent(kind));
            var (gainedBefore, spentBefore) = _before.GetValueOrDefault(kind);
            parts.Add($"{kind} +{held + spent - gainedBefore} -{spent - spentBefore} = {held}");
            _before[kind] = (held + spent, spent);
        }
        var chests = log.Entries.Skip(_entriesBefore).Select(entry => entry.What)
            .Where(what => Enum.GetNames<TreasureChestType>().Any(type => what == $"{type} chest"));
        parts.Add(DayTable.Count(chests));
        _entriesBefore = log.Entries.Count;
        return string.Join(", ", parts);
    }
}
