using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>
/// Tracks which vehicles are on which tile of an island. Cars and boats keep their distance, and wait for each other where their paths
/// cross: at bends, dead ends and junctions.
/// </summary>
public sealed class Traffic
{
    // Between the centres of two vehicles, in tiles: the distance that they keep, and how far to the side a vehicle is in the other lane.
    private const float Distance = 0.62f, Aside = 0.2f;

    private static readonly List<RoadAgent> NoVehicles = [];

    private readonly Dictionary<GridIndex, List<RoadAgent>> _vehicles = [];

    public void Enter(RoadAgent vehicle, GridIndex index)
    {
        if (!_vehicles.TryGetValue(index, out var vehicles))
            _vehicles[index] = vehicles = [];
        vehicles.Add(vehicle);
    }

    public void Leave(RoadAgent vehicle, GridIndex index) => _vehicles.GetValueOrDefault(index)?.Remove(vehicle);

    /// <summary>Whether another vehicle is close ahead.</summary>
    public bool IsBlocked(RoadAgent vehicle, RoadAgentPath path, Vector2 heading) =>
        IsBlocked(vehicle, path.Index, heading) || IsBlocked(vehicle, path.ExitIndex, heading);

    /// <summary>Whether a vehicle can enter a tile without crossing the paths of those that are there.</summary>
    public bool IsFree(RoadAgentPath next)
    {
        foreach (var other in GetVehicles(next.Index))
        {
            var areInOtherLanes = other.Path!.IsStraight && next.IsStraight && other.Path.EntryDirection == next.ExitDirection;
            if (other.Path.EntryDirection != next.EntryDirection && !areInOtherLanes)
                return false;
        }
        return true;
    }

    /// <summary>Whether another vehicle is coming towards a path from the bend behind it.</summary>
    public bool IsVehicleComing(RoadAgentPath path)
    {
        foreach (var other in GetVehicles(path.ExitIndex))
        {
            if (!other.Path!.IsStraight && other.Path.ExitIndex == path.Index)
                return true;
        }
        return false;
    }

    private List<RoadAgent> GetVehicles(GridIndex index) => _vehicles.GetValueOrDefault(index, NoVehicles);

    private bool IsBlocked(RoadAgent vehicle, GridIndex index, Vector2 heading)
    {
        foreach (var other in GetVehicles(index))
        {
            var away = (other.Position - vehicle.Position).ToVector2();
            var (ahead, aside) = (Vector2.Dot(away, heading), (away.X * heading.Y) - (away.Y * heading.X));
            if (other != vehicle && ahead is > 0 and < Distance && MathF.Abs(aside) < Aside)
                return true;
        }
        return false;
    }
}
