using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The parts of the running game that the views of tiles need.</summary>
public sealed class GridTileViewDependencies(Game game)
{
    public Timing Timing => game.Timing;

    public RoutineRunner RoutineRunner => game.GameRoutineRunner;

    public ISales Sales => game.Sales;

    public Balance Balance => game.Balance;

    public XPLevel XPLevel => game.XPLevel;

    public IslandsManager IslandsManager => game.IslandsManager;

    public CurrenciesTrader CurrenciesTrader => game.CurrenciesTrader;

    /// <summary>Returns a feature that shows something at buildings.</summary>
    public T Get<T>()
        where T : class, IGameFeature<T> =>
        game.Get<T>();
}
