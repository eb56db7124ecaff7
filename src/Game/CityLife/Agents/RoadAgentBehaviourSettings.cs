using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>The states of one type of walker, and the transitions between them. Types without states always move.</summary>
public sealed class RoadAgentBehaviourSettings
{
    private readonly Dictionary<State, IReadOnlyList<State>> _transitions;

    public RoadAgentBehaviourSettings(IPropertyDictionary walker)
    {
        States = walker.GetAllNestedPropertyDictionariesWithType("walkerState", static node => new State(node));
        _transitions = States.ToDictionary(state => state, FindNext);

        IReadOnlyList<State> FindNext(State state) => state.Next.Count > 0
            ? [.. state.Next.Select(key => States.FirstOrDefault(next => next.BaseKey == key)
                ?? throw new KeyNotFoundException($"There is no state '{key}' (property '{walker.GetFullKey($"{state.BaseKey}.next")}')"))]
            : [.. States.Where(next => next != state)];
    }

    public IReadOnlyList<State> States { get; }

    public bool HasMultipleStates => States.Count > 1;

    public State? GetRandomState() => States.PickRandom();

    public State GetNextState(State state) => _transitions[state].PickRandom() ?? state;

    /// <summary>
    /// A state of walkers, such as resting or walking slowly. Resting states have their own pictures, named after the key of the state.
    /// </summary>
    [BalancePropertyClass("walkerState")]
    public sealed class State(IPropertyDictionary node)
    {
        public string BaseKey { get; } = node.BaseKey;

        /// <summary>The speed relative to the usual speed; 0 for standing still.</summary>
        [BalanceProperty("pace", RequiredKey = false)]
        public float SpeedFactor { get; } = node.GetOptionalProperty("pace", 0f);

        /// <summary>The frame rate of the pictures in a resting state. In other states it depends on the speed.</summary>
        [BalanceProperty("picturesPerSecond", RequiredKey = false)]
        public float PicturesPerSecond { get; } = node.GetOptionalProperty("picturesPerSecond", 0f);

        /// <summary>In seconds.</summary>
        [BalanceProperty("duration")]
        public Range<float> Duration { get; } = node.GetProperty<Range<float>>("duration");

        /// <summary>The keys of the possible next states; if empty, any other state can follow.</summary>
        [BalanceProperty("next", RequiredKey = false)]
        public IReadOnlyList<string> Next { get; } = node.GetOptionalPropertyList<string>("next");

        public bool IsResting => SpeedFactor == 0;
    }
}
