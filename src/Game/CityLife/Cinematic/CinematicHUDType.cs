namespace Harborside.Game.CityLife;

/// <summary>The event for which the bars are shown. Determines their style.</summary>
public enum CinematicHUDType
{
    Default = 0,
    CatchingCrooks = 1,
    TrafficTurmoil = 2,
    BurningBuilding = 3,
}
