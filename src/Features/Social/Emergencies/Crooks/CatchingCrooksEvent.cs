using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Thieves run through a friend's town with stolen clock hands. The player catches them by clicking them.</summary>
public sealed class CatchingCrooksEvent : TimedFriendEmergencyEvent
{
    private readonly CatchingCrooksProperties _properties;
    private readonly List<RoadAgent> _agents = [];
    private readonly List<Robber> _spawnedRobbers = [];

    public CatchingCrooksEvent(CatchingCrooksProperties properties, Game game, Friend otherPlayer, VisitingIsland island)
        : base(properties, game, otherPlayer, island)
    {
        _properties = properties;
        TrySpawn(WalkerType.Car, kind => PoliceCar = new PoliceCar(this, kind, Game.Timing, Island.RoadsGrid, Island.IslandId));
    }

    /// <summary>A police car that drives through the town and comments on the chase. It catches nobody.</summary>
    public PoliceCar? PoliceCar { get; private set; }

    /// <summary>All thieves, including those that were caught or got away.</summary>
    public IReadOnlyList<Robber> SpawnedRobbers => _spawnedRobbers;

    public override bool CompletedSuccessfully => CaughtCount > 0;

    protected override bool IsComplete => CaughtCount == _spawnedRobbers.Count;

    private int CaughtCount => _spawnedRobbers.Count(static robber => robber.IsCaught);

    public override Currencies GetRewards() => _properties.RewardPerCaughtCrook * CaughtCount;

    protected override void OnStartPlaying()
    {
        for (var left = _properties.CrooksAmountRange.PickRandom(); left > 0; left--)
            TrySpawn(WalkerType.Pedestrian, kind => new Robber(kind, Game.Timing, Island.RoadsGrid, Island.IslandId));
        base.OnStartPlaying();
    }

    protected override void OnStopEvent()
    {
        base.OnStopEvent();
        foreach (var agent in _agents)
        {
            agent.RemovedEvent -= OnRemoved;
            agent.Remove();
        }
        _agents.Clear();
    }

    private void TrySpawn(WalkerType type, Func<WalkerProperties, RoadAgent> create)
    {
        var kinds = Game.Properties.WalkerPropertiesList.GetWalkerPropertiesList(
            walker => walker.WalkerType == type && walker.Availability is WalkerAvailability.CatchingCrooks);
        var kind = type is WalkerType.Car ? kinds.First() : kinds.PickRandom();
        if (kind == null || create(kind) is not { } agent || !Island.RoadAgentManager.TrySpawnRoadAgent(agent))
            return;
        agent.RemovedEvent += OnRemoved;
        _agents.Add(agent);
        if (agent is Robber robber)
            _spawnedRobbers.Add(robber);
    }

    // A thief disappears when they are caught, or at the end of a road. The game ends when none is left.
    private void OnRemoved(RoadAgent agent)
    {
        agent.RemovedEvent -= OnRemoved;
        _agents.Remove(agent);
        if (agent is not Robber || _agents.Exists(static other => other is Robber))
            return;
        if (CaughtCount == _spawnedRobbers.Count)
            AudioManager.PlayClip(Clip.SuccesPling);
        StopEvent(showEndDialog: true);
    }
}
