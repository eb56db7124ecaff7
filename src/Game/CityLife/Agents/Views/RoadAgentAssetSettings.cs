namespace Harborside.Game.CityLife;

/// <summary>The animations of one type of walker: while moving, and in each resting state.</summary>
public sealed class RoadAgentAssetSettings(WalkerProperties walker)
{
    private readonly RoadAgentAnimationDefinition _moving = new(walker.BaseKey);

    private readonly Dictionary<RoadAgentBehaviourState, RoadAgentAnimationDefinition> _resting = walker.Behaviour.States
        .Where(static state => state.IsResting).ToDictionary(static state => state, state => new RoadAgentAnimationDefinition(walker.BaseKey, state));

    public RoadAgentAnimationDefinition GetAnimationDefinition(RoadAgentBehaviourState? state) =>
        state is { IsResting: true } ? _resting[state] : _moving;
}
