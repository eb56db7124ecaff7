using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Whoever moves along the roads of an island, from tile to tile, until a road ends. The view moves it on, once a frame.</summary>
public abstract class RoadAgent(WalkerProperties walkerProperties, Timing timing, RoadsGrid roadsGrid, IslandId islandId)
{
    // Nobody is moved further than this after a time out of sight.
    private const float MaxDeltaTime = 300;
    private const float SmoothTime = 0.2f;

    // Where everybody waits for everybody, the most impatient squeezes past for a moment. After longer frames nobody saw who waited.
    private const float Patience = 2.5f, Impatience = 1.2f, LongestFrame = 0.5f;

    // Seconds on one tile after which it is clear that waiting won't undo the knot.
    private const float LongestWait = 8;

    // How many bends in a row somebody overlooks.
    private const int LongestBend = 8;

    // Between two axes of the grid, so that small bends show no other side.
    private const float AngleOfFirstSide = 55;

    private double _lastPositionUpdateTime = timing.GameTime;
    private double _nextStateChangeTime;
    private float _distanceOnPath;
    private float _waited;
    private float _timeOnTile;
    private Vector2 _velocity;
    private Vector2 _heading;

    /// <summary>It has left the island.</summary>
    public event Action<RoadAgent>? RemovedEvent;

    public event Action? ClickableChangedEvent;

    public WalkerProperties WalkerProperties => walkerProperties;

    public WalkerType WalkerType => walkerProperties.WalkerType;

    /// <summary>What it does now; null for those who only ever go on.</summary>
    public RoadAgentBehaviourState? CurrentBehaviourState { get; private set; } = walkerProperties.Behaviour.GetRandomState();

    /// <summary>In tiles a second.</summary>
    public float Speed => walkerProperties.Speed * (CurrentBehaviourState?.Pace ?? 1) * Pace;

    public IslandId IslandId => islandId;

    public GridPoint Position { get; private set; }

    /// <summary>The way across its tile.</summary>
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

    /// <summary>Where it heads: from 0 to 90 to SW, and on clockwise to NW, NE and SE.</summary>
    public float Angle { get; private set; }

    /// <summary>False for boats below a bridge.</summary>
    public bool IsVisible { get; private set; } = true;

    /// <summary>Whether it fades when it leaves, instead of being gone at once.</summary>
    public virtual bool ShouldPlayRemoveAnimation => true;

    /// <summary>The kind of things to which it belongs for the player's fingers.</summary>
    public virtual string InteractionLayerName => IslandInputLayerMask.GridObjects;

    public abstract bool IsClickable { get; }

    /// <summary>How fast it is now, compared with others of its kind.</summary>
    protected virtual float Pace => 1;

    private bool IsVehicle => WalkerType != WalkerType.Pedestrian;

    // A street has two pavements. Where there are more ways, one crosses it.
    private bool IsAmongCars => Path != null
        && roadsGrid.GetPathsAtIndex(Path.Index, WalkerType.Car).Count > 0 && roadsGrid.GetPathsAtIndex(Path.Index, WalkerType).Count > 2;

    public abstract void OnClicked();

    /// <summary>Puts it on any road of its kind, if there is one.</summary>
    public bool TryMoveToRandomPath()
    {
        var index = roadsGrid.GetSpawnableIndices(WalkerType).PickRandom();
        Path = roadsGrid.GetPathsAtIndex(index, WalkerType).PickRandom();
        if (Path == null)
            return false;
        Position = Path.GetPosition(0);
        if (CurrentBehaviourState is { IsResting: true } rest && IsAmongCars)
            CurrentBehaviourState = walkerProperties.Behaviour.GetNextState(rest);
        return true;
    }

    /// <summary>Moves it on by the time since the last call. At the end of all roads it leaves the island.</summary>
    public void Update()
    {
        var now = timing.GameTime;
        if (CurrentBehaviourState is { } state && now >= _nextStateChangeTime && !IsAmongCars)
        {
            // The first one has just begun.
            if (_nextStateChangeTime > 0)
                CurrentBehaviourState = state = walkerProperties.Behaviour.GetNextState(state);
            _nextStateChangeTime = now + state.Duration.PickRandom();
        }
        var deltaTime = (float)Math.Min(now - _lastPositionUpdateTime, MaxDeltaTime);
        _lastPositionUpdateTime = now;
        if (deltaTime > 0 && !TryMove(deltaTime))
            Remove();
    }

    /// <summary>Takes it off the island.</summary>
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
        var minds = IsVehicle && deltaTime < LongestFrame;
        if (!minds || IsImpatient(deltaTime) || !roadsGrid.Traffic.IsBlocked(this, Path, _heading))
            _distanceOnPath += Speed * deltaTime;
        _timeOnTile += deltaTime;
        while (_distanceOnPath >= Path.TotalDistance)
        {
            var next = roadsGrid.GetPathsFromDirectionAtIndex(Path.ExitIndex, WalkerType, Path.ExitDirection.Opposite()).PickRandom();
            if (next == null)
                return false;
            if (minds && _timeOnTile < LongestWait && !CanEnter(next))
            {
                _distanceOnPath = Path.TotalDistance;
                break;
            }
            _distanceOnPath -= Path.TotalDistance;
            Path = next;

            // On a road that is nothing but bends there is no place to wait.
            if (next.IsStraight || _timeOnTile < LongestWait)
                _timeOnTile = 0;
            IsVisible = WalkerType != WalkerType.Boat || roadsGrid.GetRoad(Path.Index) is not { IsCrossing: true };
        }
        Follow(Path.GetPosition(_distanceOnPath), deltaTime);
        return true;
    }

    // Two who meet between bends would wait for ever. So whoever comes second waits where the road is straight.
    private bool CanEnter(RoadAgentPath next)
    {
        if (!roadsGrid.Traffic.IsFree(next))
            return false;
        for (var bends = 0; bends < LongestBend && !next.IsStraight; bends++)
        {
            if (roadsGrid.Traffic.IsSomebodyComing(next))
                return false;
            if (roadsGrid.GetPathsFromDirectionAtIndex(next.ExitIndex, WalkerType, next.ExitDirection.Opposite()) is not [var onwards])
                return true;
            next = onwards;
        }
        return true;
    }

    private void Follow(GridPoint target, float deltaTime)
    {
        var position = Smoothing.Follow(
            new Vector2(Position.U, Position.V), new Vector2(target.U, target.V), ref _velocity, SmoothTime, deltaTime);
        Position = new GridPoint(position.X, position.Y);
        // Who stands still looks where he went.
        if (_velocity.Length() is not (> 1e-4f and var speed))
            return;
        _heading = _velocity / speed;
        Angle = GetAngle(_velocity);
    }

    private bool IsImpatient(float deltaTime)
    {
        _waited = _waited >= 0 && _velocity.Length() > Speed / 4 ? 0 : _waited + deltaTime;
        if (_waited > Patience)
            _waited = -Impatience;
        return _waited < 0;
    }
}
