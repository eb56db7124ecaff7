using Harborside.Game;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>Records what the player could buy with cash on each level.</summary>
public sealed class ShopReport
{
    private readonly SortedDictionary<int, Level> _levels = [];

    /// <summary>Without levels that took no time at all.</summary>
    public IReadOnlyDictionary<int, Level> Levels => _levels;

    /// <summary>Records what the shop offers. Call it at regular intervals, while the player is playing.</summary>
    public void Look(GameSession session, TimeSpan interval)
    {
        if (!_levels.TryGetValue(session.XPLevel.Level, out var level))
            _levels.Add(session.XPLevel.Level, level = new Level());
        var offers = session.Properties.BuildingPropertiesList.GetBuildings(
            BuildingAvailability.Shop, BuildingType.AllBuildings, building => IsForSaleForCash(session, building));
        var cash = session.Balance.GetValue(CurrencyType.Cash);
        level.Affordable.UnionWith(offers.Where(offer => offer.BaseConstructionCost.Value <= cash).Select(offer => offer.BaseKey));
        level.Played += interval;
        if (offers.All(offer => offer.BuildingType is BuildingType.Decoration))
            level.SoldOut += interval;
    }

    /// <summary>Whether the shop would sell one more copy for cash now.</summary>
    private static bool IsForSaleForCash(GameSession session, BuildingProperties building) =>
        session.IslandsManager.HasGround(building)
        && session.BuildingsManager.GetBuildingUnlockStatus(building).UnlockStatusType is BuildingUnlockStatusType.Unlocked
        && session.BuildingsManager.GetConstructionCost(building).IsMatchingName(CurrencyType.Cash);

    public sealed class Level
    {
        /// <summary>The keys of all buildings that the player could afford at some time.</summary>
        public HashSet<string> Affordable { get; } = [];

        /// <summary>The time in which the player was playing.</summary>
        public TimeSpan Played { get; set; }

        /// <summary>How long the shop had only decorations left, at any price.</summary>
        public TimeSpan SoldOut { get; set; }
    }
}
