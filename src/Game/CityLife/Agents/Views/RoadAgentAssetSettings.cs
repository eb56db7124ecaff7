namespace Harborside.Game.CityLife;

/// <summary>The looks of one kind of walker: on the way, and in each of its rests.</summary>
public sealed class RoadAgentAssetSettings(WalkerProperties walker)
{
    private readonly RoadAgentAnimationDefinition _onTheWay = new(walker.BaseKey);

    private readonly Dictionary<RoadAgentBehaviourState, RoadAgentAnimationDefinition> _rests = walker.Behaviour.States
        .Where(static state => state.IsResting).ToDictionary(static state => state, state => new RoadAgentAnimationDefinition(walker.BaseKey, state));

    public RoadAgentAnimationDefinition GetAnimationDefinition(RoadAgentBehaviourState? state) =>
        state is { IsResting: true } ? _rests[state] : _onTheWay;
}
