using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>
/// The pictures of all road types. Each type has one for every combination of sides on which a road can continue, such as
/// "road-canal-nw-se". Where two roads cross, both are drawn.
/// </summary>
public sealed class RoadTileAssetCollection : AssetCollection<RoadTileAssetCollection, RoadType, RoadTileSettings>
{
    private static readonly RoadPathData[] Street =
        [new(WalkerType.Car, WalkerPathType.Rounded), new(WalkerType.Pedestrian, WalkerPathType.Sidewalk)];

    private static readonly RoadPathData Footpath = new(WalkerType.Pedestrian, WalkerPathType.Straight);

    private static readonly Dictionary<RoadType, RoadTileSettings> Assets = new RoadTileSettings[]
    {
        new(RoadType.Road, "road-street", Localization.Key("roadtype_road"), FrameStyleType.Surface_Any, Street),
        new(RoadType.OneWayRoad, "road-oneWayStreet", Localization.Key("roadtype_onewayroad"), FrameStyleType.Surface_Any, Street),
        new(RoadType.Path, "road-footpath", Localization.Key("roadtype_path"), FrameStyleType.Surface_Grass, Footpath),
        new(RoadType.MuddyPath, "road-mudTrack", Localization.Key("roadtype_muddypath"), FrameStyleType.Surface_Mud, Footpath),
        new(RoadType.SnowyPath, "road-snowPath", Localization.Key("roadtype_snowypath"), FrameStyleType.Surface_Snow, Footpath),
        new(
            RoadType.River, "road-canal", Localization.Key("roadtype_river"), FrameStyleType.Surface_Water,
            new RoadPathData(WalkerType.Boat, WalkerPathType.Rounded)),
    }.ToDictionary(static settings => settings.RoadType);

    /// <summary>The pictures for a type of road, or for a combination of two, in the given shape. On water, roads are bridges.</summary>
    public static RoadSpriteData GetAsset(RoadType roadType, RoadTile roadTile, bool isOnWater = false)
    {
        if (roadType == RoadType.None)
            return new RoadSpriteData("", ForegroundPicture: null);
        if (roadType.IsBaseRoad())
        {
            var support = isOnWater && roadType != RoadType.River ? "-bridge" : "";
            return new RoadSpriteData(GetAsset(roadType).GetRoadSprite(roadTile) + support, ForegroundPicture: null);
        }
        // Everything leads over canals, and streets lead over paths.
        var lower = roadType.HasFlag(RoadType.River) ? RoadType.River : roadType & ~(RoadType.Road | RoadType.OneWayRoad);
        var upper = GetAsset(roadType & ~lower).GetRoadSprite(roadTile);
        // A street hides the road below it. A path is narrower, so the water beside it stays visible.
        if (!roadType.Contains(RoadType.Road) && !roadType.Contains(RoadType.OneWayRoad))
            return new RoadSpriteData(GetAsset(lower).GetRoadSprite(roadTile), $"{upper}-bridge");
        var kind = isOnWater ? "-bridge" : lower == RoadType.River ? GetBridge(roadTile) : GetCrossing(roadTile);
        return new RoadSpriteData(upper + kind, ForegroundPicture: null);
    }

    protected override RoadTileSettings Fallback => Assets[RoadType.Road];

    protected override RoadTileSettings? FindAsset(RoadType key) => Assets.GetValueOrDefault(key);

    /// <summary>
    /// The arch of a bridge is only drawn if the roads continue on both front sides, because water must be visible there.
    /// </summary>
    private static string GetBridge(RoadTile roadTile) => roadTile is { SW: not RoadType.None, SE: not RoadType.None } ? "-bridge" : "";

    private static string GetCrossing(RoadTile roadTile) =>
        (IsStreet(roadTile.NW), IsStreet(roadTile.NE), IsStreet(roadTile.SW), IsStreet(roadTile.SE))
            is (true, false, false, true) or (false, true, true, false) ? "-zebra" : "";

    private static bool IsStreet(RoadType side) => side.Contains(RoadType.Road);
}
