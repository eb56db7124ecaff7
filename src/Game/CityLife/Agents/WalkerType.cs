namespace Harborside.Game.CityLife;

/// <summary>The types of walkers in a town. Statistics use these numbers.</summary>
public enum WalkerType
{
    Pedestrian = 0,
    Car = 1,
    Boat = 2,
}

public static class WalkerTypeExtensions
{
    /// <summary>The key of this type in saved statistics.</summary>
    public static string ToGameStatsKey(this WalkerType type) => $"{type:D}";
}
