using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The appearance of one type of road, and the walkers on it.</summary>
/// <param name="Picture">The prefix of the picture names.</param>
/// <param name="FrameSettings">The style of its cards.</param>
public sealed record RoadTileSettings(
    RoadType RoadType, string Picture, ILocalizedString LocalizedName, FrameStyleType FrameSettings,
    params IReadOnlyList<RoadPathData> RoadPathDatas)
{
    /// <summary>The picture of a straight piece.</summary>
    public Sprite IconSprite => Resources.Pictures[$"{Picture}-ne-sw"];

    /// <summary>The name of the picture that continues on the same sides as the road tile.</summary>
    public string GetRoadSprite(RoadTile roadTile)
    {
        var connecting = RoadType.GetBaseRoadTypeData().ConnectingRoadType;
        return Picture + Name(roadTile.NW, "-nw") + Name(roadTile.NE, "-ne") + Name(roadTile.SW, "-sw") + Name(roadTile.SE, "-se");

        string Name(RoadType side, string name) => side.Contains(connecting) ? name : "";
    }
}

/// <summary>A type of walker on a road, and the shape of its path.</summary>
public readonly record struct RoadPathData(WalkerType WalkerType, WalkerPathType WalkerPathType);
