using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Checks the totals of each island once per frame, for all buildings in which nobody wants to move at the moment.</summary>
internal sealed class PeopleBalanceMonitor
{
    private readonly Dictionary<TownIsland, PausedMovers> _islands = [];

    public PeopleBalanceMonitor(RoutineRunner routineRunner) => routineRunner.BeginRoutine(Watch());

    internal void WakeWhenBalanceChanges(TownIsland island, PeopleMover mover)
    {
        if (!_islands.TryGetValue(island, out var movers))
            _islands.Add(island, movers = new PausedMovers(island));
        movers.Add(mover);
    }

    private IEnumerator Watch()
    {
        while (true)
        {
            foreach (var movers in _islands.Values)
                movers.WakeIfBalanceChanged();
            yield return null;
        }
    }

    private sealed class PausedMovers(TownIsland island)
    {
        private readonly HashSet<PeopleMover> _movers = [];
        private (int Homes, int Jobs, bool IsActive) _balance;

        public void Add(PeopleMover mover)
        {
            // All movers in the list must have paused at the same balance.
            WakeIfBalanceChanged();
            _movers.Add(mover);
        }

        public void WakeIfBalanceChanged()
        {
            var state = island.IslandState;
            var homes = Math.Sign(state.TotalHappiness - state.Population);
            var jobs = Math.Sign(state.TotalPopulation - state.TotalEmployees);
            var balance = (homes, jobs, island.IsActive);
            if (balance == _balance)
                return;
            _balance = balance;
            foreach (var mover in _movers)
                mover.Wake();
            _movers.Clear();
        }
    }
}
