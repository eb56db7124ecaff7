using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Simulator;

/// <summary>What the shop had for a player's cash on each level.</summary>
public sealed class ShopReport
{
    private readonly SortedDictionary<int, Level> _levels = [];

    /// <summary>Levels that took no time at all are left out.</summary>
    public IReadOnlyDictionary<int, Level> Levels => _levels;

    /// <summary>Looks over the player's shoulder. He does it at regular intervals.</summary>
    public void Look(GameSession session, TimeSpan interval)
    {
        if (!_levels.TryGetValue(session.XPLevel.Level, out var level))
            _levels.Add(session.XPLevel.Level, level = new Level());
        var offers = session.Properties.BuildingPropertiesList
            .GetBuildings(BuildingAvailability.Shop, BuildingType.AllBuildings | BuildingType.Decoration, session.BuildingsManager.IsForSaleForCash);
        var cash = session.Balance.GetValue(CurrencyType.Cash);
        level.Affordable.UnionWith(offers.Where(offer => offer.BaseConstructionCost.Value <= cash).Select(offer => offer.BaseKey));
        level.Played += interval;
        if (offers.All(offer => offer.BuildingType is BuildingType.Decoration))
            level.SoldOut += interval;
    }

    public sealed class Level
    {
        /// <summary>The keys of everything that the player could pay at some time.</summary>
        public HashSet<string> Affordable { get; } = [];

        /// <summary>Only the time in which he played.</summary>
        public TimeSpan Played { get; set; }

        /// <summary>How long there was nothing but decorations, however rich he was.</summary>
        public TimeSpan SoldOut { get; set; }
    }
}
