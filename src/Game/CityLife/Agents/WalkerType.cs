namespace Harborside.Game.CityLife;

/// <summary>Who is on the way in the city. Statistics count by these numbers.</summary>
public enum WalkerType
{
    Pedestrian = 0,
    Car = 1,
    Boat = 2,
}
