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
    }

    public IReadOnlyList<RoadAgentBehaviourState> States { get; }

    public RoadAgentBehaviourState? GetRandomState() => States.PickRandom();

    public RoadAgentBehaviourState GetNextState(RoadAgentBehaviourState state) => _transitions[state].PickRandom() ?? state;

    private IReadOnlyList<RoadAgentBehaviourState> FindNext(RoadAgentBehaviourState state) => state.Next.Count > 0
        ? [.. state.Next.Select(key => States.Single(next => next.BaseKey == key))]
        : [.. States.Where(next => next != state)];
}
