namespace Harborside.Game.World;

public static class DirectionExtensions
{
    /// <summary>The four single directions.</summary>
    public static readonly IReadOnlyList<Direction> OrdinalDirections = [Direction.NW, Direction.NE, Direction.SE, Direction.SW];

    public static Direction Opposite(this Direction direction) => direction switch
    {
        Direction.None => Direction.None,
        Direction.NE => Direction.SW,
        Direction.SE => Direction.NW,
        Direction.SW => Direction.NE,
        Direction.NW => Direction.SE,
        _ => Missing(nameof(Opposite), direction),
    };

    /// <summary>The next direction clockwise.</summary>
    public static Direction Next(this Direction direction) => direction switch
    {
        Direction.NE => Direction.SE,
        Direction.SE => Direction.SW,
        Direction.SW => Direction.NW,
        Direction.NW => Direction.NE,
        _ => Missing(nameof(Next), direction),
    };

    /// <summary>The next direction counter-clockwise.</summary>
    public static Direction Previous(this Direction direction) => direction switch
    {
        Direction.NE => Direction.NW,
        Direction.NW => Direction.SW,
        Direction.SW => Direction.SE,
        Direction.SE => Direction.NE,
        _ => Missing(nameof(Previous), direction),
    };

    public static bool IsOpposite(this Direction direction, Direction other) => other == direction.Opposite();

    public static bool IsNext(this Direction direction, Direction other) => other == direction.Next();

    public static bool IsPrevious(this Direction direction, Direction other) => other == direction.Previous();

    /// <summary>Whether the other direction is at a right angle to this one.</summary>
    public static bool IsNextOrPrevious(this Direction direction, Direction other) => direction.IsNext(other) || direction.IsPrevious(other);

    /// <summary>Whether this is exactly one of the four directions. A road with such a traffic direction is a one-way road.</summary>
    public static bool IsOneWay(this Direction direction) => direction is Direction.NE or Direction.SE or Direction.SW or Direction.NW;

    private static Direction Missing(string operation, Direction direction)
    {
        Log.Warning($"Missing {operation} case for '{direction}'");
        return Direction.None;
    }
}
