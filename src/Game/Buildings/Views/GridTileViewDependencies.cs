using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>What the views of tiles need of the running game.</summary>
public sealed class GridTileViewDependencies(Core.Game game)
{
    public Timing Timing => game.Timing;

    public RoutineRunner RoutineRunner => game.GameRoutineRunner;

    public ISales Sales => game.Sales;

    public Balance Balance => game.Balance;

    public XPLevel XPLevel => game.XPLevel;

    public IslandsManager IslandsManager => game.IslandsManager;

    public CurrenciesTrader CurrenciesTrader => game.CurrenciesTrader;

    /// <summary>A feature that has something to show at a building.</summary>
    public T Get<T>()
        where T : class, IGameFeature<T> =>
        game.Get<T>();
}
