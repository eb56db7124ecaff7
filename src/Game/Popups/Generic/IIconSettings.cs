using Harborside.Game.Buildings;

namespace Harborside.Game.Popups;

/// <summary>The picture of a message.</summary>
public interface IIconSettings
{
    /// <summary>A sign on the picture's corner.</summary>
    Sprite? SmallIcon { get; }
}

public sealed record ImageIconSettings(Sprite LargeIcon, Sprite? SmallIcon, bool ShowBackground) : IIconSettings;

public sealed record BuildingIconSettings(IGridTileProperties Properties, IBuildingImageData? ImageData, Sprite? SmallIcon) : IIconSettings;
