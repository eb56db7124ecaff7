namespace Harborside.Game.CityLife;

/// <summary>Where agents move on a road, and how they turn.</summary>
public enum WalkerPathType
{
    /// <summary>On the right, with sharp corners: people on a path.</summary>
    Straight = 0,

    /// <summary>In the right lane, with smooth bends: cars and boats.</summary>
    Rounded = 1,

    /// <summary>On the pavement. Crosses a street only straight ahead.</summary>
    Sidewalk = 2,

    /// <summary>In the middle of the road.</summary>
    Centered = 3,
}
