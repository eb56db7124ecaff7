using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Whoever moves along the roads of an island, from tile to tile, until a road ends. The view moves it on, once a frame.</summary>
public abstract class RoadAgent(WalkerProperties walkerProperties, Timing timing, RoadsGrid roadsGrid, IslandId islandId)
{
    // Nobody is moved further than this after a time out of sight.
    private const float MaxDeltaTime = 300;
    private const float SmoothTime = 0.2f;

    // Between two axes of the grid, so that small bends show no other side.
    private const float AngleOfFirstSide = 55;

    private double _lastPositionUpdateTime = timing.GameTime;
    private double _nextStateChangeTime = timing.GameTime + (walkerProperties.WalkDuration?.PickRandom() ?? double.PositiveInfinity);
    private RoadAgentPath? _path;
    private float _distanceOnPath;
    private Vector2 _velocity;

    /// <summary>It has left the island.</summary>
    public event Action<RoadAgent>? RemovedEvent;

    public event Action? ClickableChangedEvent;

    public WalkerProperties WalkerProperties => walkerProperties;

    public WalkerType WalkerType => walkerProperties.WalkerType;

    public IslandId IslandId => islandId;

    public GridPoint Position { get; private set; }

    /// <summary>Where it heads: from 0 to 90 to SW, and on clockwise to NW, NE and SE.</summary>
    public float Angle { get; private set; }

    /// <summary>It stands still for a while.</summary>
    public bool IsResting { get; private set; }

    /// <summary>False for boats below a bridge.</summary>
    public bool IsVisible { get; private set; } = true;

    public virtual bool ShouldPlayRemoveAnimation => true;

    public abstract bool IsClickable { get; }

    public abstract void OnClicked();

    /// <summary>Puts it on any road of its kind, if there is one.</summary>
    public bool TryMoveToRandomPath()
    {
        var index = roadsGrid.GetSpawnableIndices(WalkerType).PickRandom();
        _path = roadsGrid.GetPathsAtIndex(index, WalkerType).PickRandom();
        if (_path == null)
            return false;
        Position = _path.GetPosition(0);
        return true;
    }

    /// <summary>Moves it on by the time since the last call. At the end of all roads it leaves the island.</summary>
    public void Update()
    {
        var now = timing.GameTime;
        if (now >= _nextStateChangeTime)
            ChangeState(now);
        var deltaTime = (float)Math.Min(now - _lastPositionUpdateTime, MaxDeltaTime);
        _lastPositionUpdateTime = now;
        if (deltaTime > 0 && !TryMove(deltaTime))
            Remove();
    }

    /// <summary>Takes it off the island.</summary>
    public void Remove()
    {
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

    private void ChangeState(double now)
    {
        IsResting = !IsResting;
        _nextStateChangeTime = now + (IsResting ? walkerProperties.RestDuration : walkerProperties.WalkDuration!.Value).PickRandom();
    }

    private bool TryMove(float deltaTime)
    {
        if (_path == null)
            return false;
        if (IsResting)
            return true;
        _distanceOnPath += walkerProperties.Speed * deltaTime;
        while (_distanceOnPath >= _path.TotalDistance)
        {
            _distanceOnPath -= _path.TotalDistance;
            if (!TryFindNextPath(_path))
                return false;
        }
        var target = _path.GetPosition(_distanceOnPath);
        var position = Smoothing.Follow(
            new Vector2(Position.U, Position.V), new Vector2(target.U, target.V), ref _velocity, SmoothTime, deltaTime);
        Position = new GridPoint(position.X, position.Y);
        Angle = GetAngle(_velocity);
        return true;
    }

    private bool TryFindNextPath(RoadAgentPath path)
    {
        _path = roadsGrid.GetPathsFromDirectionAtIndex(path.ExitIndex, WalkerType, path.ExitDirection.Opposite()).PickRandom();
        IsVisible = WalkerType != WalkerType.Boat || roadsGrid.GetRoad(path.ExitIndex) is not { IsCrossing: true };
        return _path != null;
    }
}
