namespace Harborside.Game.Buildings;

[Flags]
public enum BuildingType
{
    All = -1,
    None = 0,
    Residential = 1,
    Commercial = 2,
    Community = 4,
    Decoration = 8,
    Landmark = 16,
    RareDecoration = 32,
    Friend = 64,
    AllDecorations = Decoration | RareDecoration,
    AllRegularBuildings = Residential | Commercial | Community | AllDecorations,
    AllBuildings = AllRegularBuildings | Landmark | Friend,
}

public static class BuildingTypeExtensions
{
    public static bool IsDecoration(this BuildingType type) => BuildingType.AllDecorations.Contains(type);
}
