namespace Harborside.Game.CityLife;

/// <summary>How agents keep to a road.</summary>
public enum WalkerPathType
{
    /// <summary>On the right, round sharp corners: people on a path.</summary>
    Straight = 0,

    /// <summary>In the right lane, round smooth bends: cars and boats.</summary>
    Rounded = 1,

    /// <summary>On the pavement, over the street only straight ahead.</summary>
    Sidewalk = 2,

    /// <summary>In the middle.</summary>
    Centered = 3,
}
