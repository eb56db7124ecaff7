using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>How one kind of road looks, and who is on it.</summary>
/// <param name="Picture">What the names of its pictures begin with.</param>
public sealed record RoadTileSettings(string Picture, ILocalizedString LocalizedName, params IReadOnlyList<RoadPathData> RoadPathDatas)
{
    /// <summary>A straight piece of it.</summary>
    public string IconPicture => $"{Picture}-ne-sw";
}

/// <summary>Who moves along a road, and where on it.</summary>
public readonly record struct RoadPathData(WalkerType WalkerType, WalkerPathType WalkerPathType);
