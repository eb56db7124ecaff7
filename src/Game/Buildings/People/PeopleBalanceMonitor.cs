using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Looks at the totals of each island once a frame, on behalf of all the buildings in which nobody wants to move at the moment.
/// </summary>
internal sealed class PeopleBalanceMonitor
{
    private readonly Dictionary<TownIsland, Sleepers> _islands = [];

    public PeopleBalanceMonitor(RoutineRunner routineRunner) => routineRunner.BeginRoutine(Watch());

    internal void WakeWhenBalanceTips(TownIsland island, PeopleMover mover)
    {
        if (!_islands.TryGetValue(island, out var sleepers))
            _islands.Add(island, sleepers = new Sleepers(island));
        sleepers.Add(mover);
    }

    private IEnumerator Watch()
    {
        while (true)
        {
            foreach (var sleepers in _islands.Values)
                sleepers.WakeIfBalanceTipped();
            yield return null;
        }
    }

    private sealed class Sleepers(TownIsland island)
    {
        private readonly HashSet<PeopleMover> _movers = [];
        private (int Homes, int Jobs, bool IsActive) _balance;

        public void Add(PeopleMover mover)
        {
            // Everybody here fell asleep under the same balance.
            WakeIfBalanceTipped();
            _movers.Add(mover);
        }

        public void WakeIfBalanceTipped()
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
