namespace Harborside.Game.CityLife;

/// <summary>What the bars announce. It decides how they look.</summary>
public enum CinematicHUDType
{
    Default = 0,
    CatchingCrooks = 1,
    TrafficTurmoil = 2,
    BurningBuilding = 3,
}
