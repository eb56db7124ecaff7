namespace Harborside.Game.CityLife;

/// <summary>The types of balloons by their contents. Groups of balloons are named after one of their types.</summary>
public enum WalkerBalloonType
{
    Upgrade = 0,
    Community = 1,
    Residential = 2,
    Unemployed = 3,
    Cash = 4,
    XP = 5,
    Advisor = 6,
    SilverKey = 7,
    Present = 8,
}
