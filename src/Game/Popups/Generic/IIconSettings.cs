using Harborside.Game.Buildings;

namespace Harborside.Game.Popups;

/// <summary>The picture of a <see cref="GenericPopup"/>.</summary>
public interface IIconSettings
{
    /// <summary>An icon at the corner of the picture.</summary>
    Sprite? SmallIcon { get; }
}

public sealed record ImageIconSettings(Sprite LargeIcon, Sprite? SmallIcon, bool ShowBackground) : IIconSettings;

public sealed record BuildingIconSettings(IBuildingProperties BuildingProperties, IBuildingImageData BuildingImageData, Sprite? SmallIcon) : IIconSettings;
