using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>What the shops of a town earn. Prizes in cash are measured by it.</summary>
internal static class TownIncome
{
    // Somebody who looks in five times a day and stays ten minutes. Nobody takes more than three quarters of all profits.
    private const double VisitsPerDay = 5;
    private const double MinutesPerDay = 50;
    private const double LargestShare = 0.75;
    private const int MinutesOfDay = 24 * 60;

    /// <summary>The cash of a whole day.</summary>
    public static double GetPerDay(IEnumerable<Island> islands) => islands
        .Where(island => island.IsActive)
        .SelectMany(island => island.GridObjectCollection.Buildings.OfType<CommercialBuilding>())
        .Sum(GetPerDay);

    private static double GetPerDay(CommercialBuilding shop)
    {
        if (shop.MaxEmployees == 0 || shop.BuildingProperties is not ICommercialBuildingProperties properties)
            return 0;
        var cycle = properties.ProfitDurationSeconds / 60.0;
        var profits = Math.Min(VisitsPerDay + (MinutesPerDay / cycle), LargestShare * MinutesOfDay / cycle);
        return shop.CurrentProfit.GetValue(CurrencyType.Cash) * profits * shop.Employees / shop.MaxEmployees;
    }
}
