namespace Harborside.Game.Buildings;

/// <summary>
/// The types of road, and all combinations of two that can cross on a tile. Cars drive on roads and one-way roads, boats on rivers. Saved
/// by number.
/// </summary>
[Flags]
public enum RoadType
{
    All = -1,
    None = 0,
    Road = 1,
    Path = 2,
    RoadOverPath = 3,
    River = 4,
    RoadOverWater = 5,
    PathOverWater = 6,
    SnowyPath = 8,
    RoadOverSnowyPath = 9,
    SnowyPathOverWater = 12,
    MuddyPath = 16,
    RoadOverMuddyPath = 17,
    MuddyPathOverWater = 20,
    OneWayRoad = 32,
    OneWayRoadOverPath = 34,
    OneWayRoadOverWater = 36,
    OneWayRoadOverSnowyPath = 40,
    OneWayRoadOverMuddyPath = 48,
    Any = 63,
}
