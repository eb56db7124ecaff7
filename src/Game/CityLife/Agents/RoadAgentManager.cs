namespace Harborside.Game.CityLife;

/// <summary>Manages the people, cars and boats on the roads of an island.</summary>
public sealed class RoadAgentManager(RoadsGrid roadsGrid)
{
    private readonly List<RoadAgent> _roadAgents = [];

    public event Action<RoadAgent>? RoadAgentSpawnedEvent;

    public event Action<RoadAgent>? RoadAgentRemovedEvent;

    public IReadOnlyList<RoadAgent> RoadAgents => _roadAgents;

    /// <inheritdoc cref="RoadsGrid.GetSpawnableIndices"/>
    public IReadOnlyList<World.GridIndex> GetSpawnableIndices(WalkerType walkerType) => roadsGrid.GetSpawnableIndices(walkerType);

    /// <summary>Places an agent on a random road of its type. Returns false if there is none.</summary>
    public bool TrySpawnRoadAgent(RoadAgent roadAgent)
    {
        if (!roadAgent.TryMoveToRandomPath())
            return false;
        roadAgent.RemovedEvent += OnRoadAgentRemoved;
        _roadAgents.Add(roadAgent);
        RoadAgentSpawnedEvent?.Invoke(roadAgent);
        return true;
    }

    private void OnRoadAgentRemoved(RoadAgent roadAgent)
    {
        roadAgent.RemovedEvent -= OnRoadAgentRemoved;
        _roadAgents.Remove(roadAgent);
        RoadAgentRemovedEvent?.Invoke(roadAgent);
    }
}
