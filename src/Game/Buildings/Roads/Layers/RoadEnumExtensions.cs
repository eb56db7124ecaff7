using System.Diagnostics.CodeAnalysis;
using Harborside.Game.CityLife;

namespace Harborside.Game.Buildings;

public static class RoadEnumExtensions
{
    private static readonly Dictionary<RoadType, BaseRoadTypeData> BaseRoadTypeDatas = new BaseRoadTypeData[]
    {
        new(RoadType.Road, ConnectingRoadType: RoadType.Road),
        new(RoadType.OneWayRoad, ConnectingRoadType: RoadType.Road, IsOneWay: true),
        new(RoadType.Path, ConnectingRoadType: RoadType.Path),
        new(RoadType.MuddyPath, ConnectingRoadType: RoadType.Path),
        new(RoadType.SnowyPath, ConnectingRoadType: RoadType.Path),
        new(RoadType.River, ConnectingRoadType: RoadType.River),
    }.ToDictionary(data => data.RoadType);

    /// <summary>The types that can be combined.</summary>
    public static IReadOnlyList<RoadType> BaseRoadTypes { get; } = EnumExtensions.GetAllBaseValues<RoadType>();

    /// <summary>Whether this is a single type of road, not a combination of two.</summary>
    public static bool IsBaseRoad(this RoadType roadType) => BaseRoadTypeDatas.ContainsKey(roadType);

    /// <summary>Whether a tile can have this type or combination.</summary>
    public static bool IsValid(this RoadType roadType) => Enum.IsDefined(roadType);

    public static BaseRoadTypeData GetBaseRoadTypeData(this RoadType baseRoadType) => BaseRoadTypeDatas[baseRoadType];

    /// <summary>For types from a save. Logs an error if the type is a combination or unknown.</summary>
    public static bool TryGetBaseRoadTypeData(this RoadType roadType, [NotNullWhen(true)] out BaseRoadTypeData? data)
    {
        if (BaseRoadTypeDatas.TryGetValue(roadType, out data))
            return true;
        Log.Error($"There is no {nameof(BaseRoadTypeData)} available for {nameof(RoadType)} '{roadType}'");
        return false;
    }

    /// <summary>Returns the type of road on which walkers of this type move.</summary>
    public static RoadType ToRoadType(this WalkerType walkerType)
    {
        switch (walkerType)
        {
            case WalkerType.Pedestrian:
                return RoadType.Path;
            case WalkerType.Car:
                return RoadType.Road;
            case WalkerType.Boat:
                return RoadType.River;
            default:
                Log.Error($"Cannot convert {nameof(WalkerType)} to {nameof(RoadType)}: {walkerType}");
                return RoadType.Path;
        }
    }
}
