namespace Harborside.Game.Buildings;

public enum PlingType
{
    Currency = 0,
    BuildingProperty = 1,
    Text = 2,
}
