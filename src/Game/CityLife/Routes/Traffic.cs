using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>
/// Who drives on which tile of an island. Cars and boats keep their distance, and wait for each other where their ways cross: at bends,
/// dead ends and junctions.
/// </summary>
public sealed class Traffic
{
    // Nose to nose, in tiles. Who is farther to the side is in the other lane.
    private const float Distance = 0.62f, Aside = 0.2f;

    private static readonly List<RoadAgent> Nobody = [];

    private readonly Dictionary<GridIndex, List<RoadAgent>> _vehicles = [];

    public void Enter(RoadAgent vehicle, GridIndex index)
    {
        if (!_vehicles.TryGetValue(index, out var vehicles))
            _vehicles[index] = vehicles = [];
        vehicles.Add(vehicle);
    }

    public void Leave(RoadAgent vehicle, GridIndex index) => _vehicles.GetValueOrDefault(index)?.Remove(vehicle);

    /// <summary>Whether somebody stands or drives close before it.</summary>
    public bool IsBlocked(RoadAgent vehicle, RoadAgentPath path, Vector2 heading) =>
        IsBlocked(vehicle, path.Index, heading) || IsBlocked(vehicle, path.ExitIndex, heading);

    /// <summary>Whether it may turn into the next tile while others are there.</summary>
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

    /// <summary>Whether somebody on the bend behind a path is on his way to it.</summary>
    public bool IsSomebodyComing(RoadAgentPath path)
    {
        foreach (var other in GetVehicles(path.ExitIndex))
        {
            if (!other.Path!.IsStraight && other.Path.ExitIndex == path.Index)
                return true;
        }
        return false;
    }

    private List<RoadAgent> GetVehicles(GridIndex index) => _vehicles.GetValueOrDefault(index, Nobody);

    private bool IsBlocked(RoadAgent vehicle, GridIndex index, Vector2 heading)
    {
        foreach (var other in GetVehicles(index))
        {
            var away = new Vector2(other.Position.U - vehicle.Position.U, other.Position.V - vehicle.Position.V);
            var (ahead, aside) = (Vector2.Dot(away, heading), (away.X * heading.Y) - (away.Y * heading.X));
            if (other != vehicle && ahead is > 0 and < Distance && MathF.Abs(aside) < Aside)
                return true;
        }
        return false;
    }
}
