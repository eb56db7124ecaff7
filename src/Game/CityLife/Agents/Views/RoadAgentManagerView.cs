using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Adds special parts to the view of one class of road agents. Implementations are found by reflection.</summary>
public interface IRoadAgentExtras<TAgent> : IRoadAgentExtras
    where TAgent : RoadAgent;

/// <inheritdoc cref="IRoadAgentExtras{TAgent}"/>
public interface IRoadAgentExtras
{
    static abstract void Add(RoadAgentView view, RoadAgent agent, OverlayManager overlayManager);
}

/// <summary>Shows all people, cars and boats on the roads of an island.</summary>
public sealed class RoadAgentManagerView : Component
{
    private static readonly Dictionary<Type, Action<RoadAgentView, RoadAgent, OverlayManager>> Extras = new(
        from type in TypeDiscovery.FindTypes(typeof(IRoadAgentExtras))
        let add = TypeDiscovery.GetMethod<Action<RoadAgentView, RoadAgent, OverlayManager>>(type, nameof(IRoadAgentExtras.Add))
        from role in type.GetInterfaces()
        where role.IsGenericType && role.GetGenericTypeDefinition() == typeof(IRoadAgentExtras<>)
        select KeyValuePair.Create(role.GenericTypeArguments[0], add));

    private readonly OverlayManager _overlayManager;
    private readonly SceneObject _grid;

    public RoadAgentManagerView(RoadAgentManager roadAgentManager, IsometricGridView gridView, OverlayManager overlayManager)
    {
        (_overlayManager, _grid) = (overlayManager, gridView.Object);
        foreach (var agent in roadAgentManager.RoadAgents.ToArray())
            OnRoadAgentSpawned(agent);
        Listen(OnRoadAgentSpawned, on => roadAgentManager.RoadAgentSpawnedEvent += on, on => roadAgentManager.RoadAgentSpawnedEvent -= on);
    }

    public event Action<RoadAgentView>? RoadAgentSpawnedEvent;

    private void OnRoadAgentSpawned(RoadAgent agent)
    {
        var view = new RoadAgentView(_grid, agent);
        if (Extras.TryGetValue(agent.GetType(), out var add))
            add(view, agent, _overlayManager);
        RoadAgentSpawnedEvent?.Invoke(view);
    }
}
