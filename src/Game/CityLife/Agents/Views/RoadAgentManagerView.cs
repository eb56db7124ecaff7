using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Shows everybody who is on the roads of an island, and whoever comes.</summary>
public sealed class RoadAgentManagerView : Component
{
    private RoadAgentManager? _roadAgentManager;
    private OverlayManager _overlayManager = null!;
    private SceneObject _grid = null!;

    public void Initialize(RoadAgentManager roadAgentManager, IsometricGridView gridView, OverlayManager overlayManager)
    {
        (_roadAgentManager, _overlayManager, _grid) = (roadAgentManager, overlayManager, gridView.Object);
        foreach (var agent in roadAgentManager.RoadAgents.ToArray())
            OnRoadAgentSpawned(agent);
        roadAgentManager.RoadAgentSpawnedEvent += OnRoadAgentSpawned;
    }

    protected override void OnDestroyed()
    {
        if (_roadAgentManager != null)
            _roadAgentManager.RoadAgentSpawnedEvent -= OnRoadAgentSpawned;
    }

    private void OnRoadAgentSpawned(RoadAgent agent)
    {
        var view = RoadAgentView.Create(_grid, agent);
        if (agent is Walker walker)
            view.Object.Add(new WalkerView { RoadAgentView = view }).Initialize(walker, _overlayManager);
    }
}
