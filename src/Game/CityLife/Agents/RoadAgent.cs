using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>
/// A person, car or boat that moves along the roads of an island from tile to tile, until a road ends. Its view updates it once per frame.
/// </summary>
public abstract class RoadAgent(WalkerProperties walkerProperties, Timing timing, RoadsGrid roadsGrid, IslandId islandId)
{
    // In seconds: after a longer time without updates, an agent moves only this far.
    private const float MaxDeltaTime = 300;
    private const float SmoothTime = 0.2f;

    // In seconds. If vehicles block each other, one that has waited for MaxWaitTime ignores the others for IgnoreTrafficTime. After frames
    // that are longer than MaxFrameTime, vehicles don't check the traffic.
    private const float MaxWaitTime = 2.5f, IgnoreTrafficTime = 1.2f, MaxFrameTime = 0.5f;

    // In seconds. A vehicle that has been on its tile for so long enters the next one even if it is occupied, to resolve a traffic jam.
    private const float MaxTimeOnTile = 8;

    // How many consecutive bends a vehicle checks for oncoming traffic.
    private const int MaxBends = 8;

    // In degrees. Between two axes of the grid, so that small changes of direction don't switch to the picture of another side.
    private const float AngleOfFirstSide = 55;

    private double _lastPositionUpdateTime = timing.GameTime;
    private double _nextStateChangeTime;
    private float _distanceOnPath;
    private float _waitTime;
    private float _timeOnTile;
    private Vector2 _velocity;
    private Vector2 _heading;

    /// <summary>Raised when the agent has left the island.</summary>
    public event Action<RoadAgent>? RemovedEvent;

    public event Action? ClickableChangedEvent;

    public WalkerProperties WalkerProperties => walkerProperties;

    public WalkerType WalkerType => walkerProperties.WalkerType;

    /// <summary>What the agent does now; null for types without states, which always move.</summary>
    public RoadAgentBehaviourSettings.State? CurrentBehaviourState { get; private set; } = walkerProperties.Behaviour.GetRandomState();

    /// <summary>In tiles per second.</summary>
    public float Speed => walkerProperties.Speed * (CurrentBehaviourState?.SpeedFactor ?? 1);

    public IslandId IslandId => islandId;

    public GridPoint Position { get; private set; }

    /// <summary>The path across the current tile.</summary>
    public RoadAgentPath? Path
    {
        get;
        private set
        {
            if (IsVehicle && field != null)
                roadsGrid.Traffic.Leave(this, field.Index);
            field = value;
            if (IsVehicle && value != null)
                roadsGrid.Traffic.Enter(this, value.Index);
        }
    }

    /// <summary>The direction of movement in degrees: from 0 to 90 SW, and on clockwise NW, NE and SE.</summary>
    public float Angle { get; private set; }

    /// <summary>False for boats below a bridge.</summary>
    public bool IsVisible { get; private set; } = true;

    /// <summary>Whether the effect for agents of this type that leave is shown, if there is one.</summary>
    public virtual bool ShouldPlayRemoveAnimation => true;

    /// <summary>The layer of the input mask on which the agent can be clicked.</summary>
    public virtual string InteractionLayerName => QVBGameConstants.GridObjectsLayer;

    public abstract bool IsClickable { get; }

    private bool IsVehicle => WalkerType != WalkerType.Pedestrian;

    // Whether a pedestrian may be crossing a street. Streets without a crossing have exactly two paths for pedestrians, the pavements.
    private bool IsAmongCars => Path != null
        && roadsGrid.GetPathsAtIndex(Path.Index, WalkerType.Car).Count > 0 && roadsGrid.GetPathsAtIndex(Path.Index, WalkerType).Count > 2;

    public abstract void OnClicked();

    /// <summary>Places the agent on a random road of its type. Returns false if there is none.</summary>
    public bool TryMoveToRandomPath()
    {
        var index = roadsGrid.GetSpawnableIndices(WalkerType).PickRandom();
        Path = roadsGrid.GetPathsAtIndex(index, WalkerType).PickRandom();
        if (Path == null)
            return false;
        Position = Path.Position(0);
        if (CurrentBehaviourState is { IsResting: true } rest && IsAmongCars)
            CurrentBehaviourState = walkerProperties.Behaviour.GetNextState(rest);
        return true;
    }

    /// <summary>Moves the agent by the time since the last call. At the end of the road, the agent leaves the island.</summary>
    public void Update()
    {
        var now = timing.GameTime;
        if (CurrentBehaviourState is { } state && now >= _nextStateChangeTime && (state.IsResting || !IsAmongCars))
        {
            // At the first update, the initial state has only just begun.
            if (_nextStateChangeTime > 0)
                CurrentBehaviourState = state = walkerProperties.Behaviour.GetNextState(state);
            _nextStateChangeTime = now + state.Duration.PickRandom();
        }
        var deltaTime = (float)Math.Min(now - _lastPositionUpdateTime, MaxDeltaTime);
        _lastPositionUpdateTime = now;
        if (deltaTime > 0 && !TryMove(deltaTime))
            Remove();
    }

    /// <summary>Removes the agent from the island.</summary>
    public void Remove()
    {
        Path = null;
        OnRemoved();
        RemovedEvent?.Invoke(this);
    }

    protected virtual void OnRemoved()
    {
    }

    protected void FireClickableChangedEvent() => ClickableChangedEvent?.Invoke();

    private static float GetAngle(Vector2 direction)
    {
        var turn = (MathF.Atan2(direction.Y, direction.X) / MathF.Tau) - (AngleOfFirstSide / 360);
        return (turn - MathF.Floor(turn)) * 360;
    }

    private bool TryMove(float deltaTime)
    {
        if (Path == null)
            return false;
        if (CurrentBehaviourState is { IsResting: true })
            return true;
        var checksTraffic = IsVehicle && deltaTime < MaxFrameTime;
        if (!checksTraffic || IgnoresTraffic(deltaTime) || !roadsGrid.Traffic.IsBlocked(this, Path, _heading))
            _distanceOnPath += Speed * deltaTime;
        _timeOnTile += deltaTime;
        while (_distanceOnPath >= Path.TotalDistance)
        {
            var next = roadsGrid.GetPathsFromDirectionAtIndex(Path.ExitIndex, WalkerType, Path.ExitDirection.Opposite()).PickRandom();
            if (next == null)
                return false;
            if (checksTraffic && _timeOnTile < MaxTimeOnTile && !CanEnter(next))
            {
                _distanceOnPath = Path.TotalDistance;
                break;
            }
            _distanceOnPath -= Path.TotalDistance;
            Path = next;

            // A vehicle that has entered an occupied bend doesn't wait again before the road is straight.
            if (next.IsStraight || _timeOnTile < MaxTimeOnTile)
                _timeOnTile = 0;
            IsVisible = WalkerType != WalkerType.Boat || roadsGrid.GetRoad(Path.Index) is not { IsCrossing: true };
        }
        Follow(Path.Position(_distanceOnPath), deltaTime);
        return true;
    }

    // Two vehicles that meet between bends would block each other for ever. Therefore a vehicle waits on the straight road before the bends
    // while another one is coming.
    private bool CanEnter(RoadAgentPath next)
    {
        if (!roadsGrid.Traffic.IsFree(next))
            return false;
        for (var bends = 0; bends < MaxBends && !next.IsStraight; bends++)
        {
            if (roadsGrid.Traffic.IsVehicleComing(next))
                return false;
            if (roadsGrid.GetPathsFromDirectionAtIndex(next.ExitIndex, WalkerType, next.ExitDirection.Opposite()) is not [var onwards])
                return true;
            next = onwards;
        }
        return true;
    }

    private void Follow(GridPoint target, float deltaTime)
    {
        Position = new GridPoint(Smoothing.Follow(Position.ToVector2(), target.ToVector2(), ref _velocity, SmoothTime, deltaTime));
        // An agent that stands still keeps its direction.
        if (_velocity.Length() is not (> 1e-4f and var speed))
            return;
        _heading = _velocity / speed;
        Angle = GetAngle(_velocity);
    }

    private bool IgnoresTraffic(float deltaTime)
    {
        _waitTime = _waitTime >= 0 && _velocity.Length() > Speed / 4 ? 0 : _waitTime + deltaTime;
        if (_waitTime > MaxWaitTime)
            _waitTime = -IgnoreTrafficTime;
        return _waitTime < 0;
    }
}
