using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>The states of one type of walker, and the transitions between them. Types without states always move.</summary>
public sealed class RoadAgentBehaviourSettings
{
    private readonly Dictionary<RoadAgentBehaviourState, IReadOnlyList<RoadAgentBehaviourState>> _transitions;

    public RoadAgentBehaviourSettings(IPropertyDictionary walker)
    {
        States = walker.GetAllNestedPropertyDictionariesWithType("walkerState", static node => new RoadAgentBehaviourState(node));
        _transitions = States.ToDictionary(state => state, FindNext);

        IReadOnlyList<RoadAgentBehaviourState> FindNext(RoadAgentBehaviourState state) => state.Next.Count > 0
            ? [.. state.Next.Select(key => States.FirstOrDefault(next => next.BaseKey == key)
                ?? throw new KeyNotFoundException($"There is no state '{key}' (property '{walker.GetFullKey($"{state.BaseKey}.next")}')"))]
            : [.. States.Where(next => next != state)];
    }

    public IReadOnlyList<RoadAgentBehaviourState> States { get; }

    public RoadAgentBehaviourState? GetRandomState() => States.PickRandom();

    public RoadAgentBehaviourState GetNextState(RoadAgentBehaviourState state) => _transitions[state].PickRandom() ?? state;
}
