namespace Harborside.Game.World;

/// <summary>The totals of one or more islands.</summary>
public readonly record struct IslandStats(int Population = 0, int Housing = 0, int Happiness = 0, int Employees = 0, int Jobs = 0)
{
    public static IslandStats operator +(IslandStats left, IslandStats right) => new(
        left.Population + right.Population, left.Housing + right.Housing, left.Happiness + right.Happiness,
        left.Employees + right.Employees, left.Jobs + right.Jobs);
}
