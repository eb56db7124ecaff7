using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>A way across one tile of road. It never changes; all agents who take it share it.</summary>
public sealed class RoadAgentPath(GridIndex index, RoadAgentPathAsset asset)
{
    private readonly GridPoint _origin = new(index);

    public GridIndex Index => index;

    public Direction EntryDirection => asset.EntryDirection;

    public Direction ExitDirection => asset.ExitDirection;

    public bool IsStraight => EntryDirection != Direction.None && ExitDirection == EntryDirection.Opposite();

    /// <summary>The tile on which it goes on.</summary>
    public GridIndex ExitIndex { get; } = index.GetNeighbour(asset.ExitDirection);

    /// <summary>In tiles.</summary>
    public float TotalDistance => asset.TotalDistance;

    public GridPoint GetPosition(float distance)
    {
        var position = asset.GetPosition(distance);
        return _origin + new GridPoint(position.X, position.Y);
    }
}
