using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Puts signs before the buildings of an island that the player can let grow now.
/// </summary>
public sealed class UpgradeSigns : Component
{
    private const int MinLevel = 10;
    private const double SecondsBetween = 1;

    private readonly TownIsland _island;
    private readonly IsometricGridView _grid;
    private readonly List<Building> _recommended = [];
    private double _choosesAt;

    public UpgradeSigns(TownIsland island, IsometricGridView grid)
    {
        (_island, _grid) = (island, grid);
        var (balance, level) = (grid.Dependencies.Balance, grid.Dependencies.XPLevel);
        Listen<Action<Currencies, Currencies, FlyingCurrenciesData>>(
            (_, _, _) => ChooseSoon(), on => balance.BalanceChangedEvent += on, on => balance.BalanceChangedEvent -= on);
        Listen<Action<BuildingState>>(_ => ChooseSoon(), on => Building.AnyStateChangedEvent += on, on => Building.AnyStateChangedEvent -= on);
        Listen<Action<int>>(_ => ChooseSoon(), on => level.LevelUpEvent += on, on => level.LevelUpEvent -= on);
    }

    /// <summary>Some stand on an island where there were none.</summary>
    public static event Action? AppearedEvent
    {
        add => Application.Current.Own<Watchers>().Appeared += value;
        remove => Application.Current.Own<Watchers>().Appeared -= value;
    }

    protected override void OnUpdate()
    {
        if (Application.Current.Clock.RealTime < _choosesAt)
            return;
        _choosesAt = double.PositiveInfinity;
        Choose();
    }

    // Whoever collects coins changes his balance many times.
    private void ChooseSoon() => _choosesAt = Math.Min(_choosesAt, Application.Current.Clock.RealTime + SecondsBetween);

    private void Choose()
    {
        var balance = _grid.Dependencies.Balance;
        List<Building> best = _grid.Dependencies.XPLevel.LastRewardedLevel < MinLevel ? [] :
            [.. _island.GridObjectCollection.FindBuildings<Building>(building => building.CanUpgrade && balance.CanAfford(building.TimedUpgradeCost))];
        foreach (var building in _recommended.Except(best))
            Recommend(building, isRecommended: false);
        foreach (var building in best.Except(_recommended))
            Recommend(building, isRecommended: true);
        if (_recommended.Count == 0 && best.Count > 0)
            Application.Current.Own<Watchers>().Appeared?.Invoke();
        _recommended.Clear();
        _recommended.AddRange(best);
    }

    private void Recommend(Building building, bool isRecommended)
    {
        if (_grid.GetGridObjectView(building) is BuildingView view)
            view.IsRecommended = isRecommended;
    }

    private sealed class Watchers
    {
        public Action? Appeared { get; set; }
    }
}
