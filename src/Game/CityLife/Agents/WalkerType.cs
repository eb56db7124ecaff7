namespace Harborside.Game.CityLife;

/// <summary>The types of walkers in a town. Statistics use these numbers.</summary>
public enum WalkerType
{
    Pedestrian = 0,
    Car = 1,
    Boat = 2,
}
