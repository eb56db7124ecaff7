using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The appearance of one type of road, and the walkers on it.</summary>
/// <param name="Picture">The prefix of the picture names.</param>
/// <param name="FrameStyleType">The style of its cards.</param>
public sealed record RoadTileSettings(
    string Picture, ILocalizedString LocalizedName, FrameStyleType FrameStyleType, params IReadOnlyList<RoadPathData> RoadPathDatas)
{
    /// <summary>The picture of a straight piece.</summary>
    public Sprite IconSprite => Resources.Pictures[$"{Picture}-ne-sw"];
}

/// <summary>A type of walker on a road, and the shape of its path.</summary>
public readonly record struct RoadPathData(WalkerType WalkerType, WalkerPathType WalkerPathType);
