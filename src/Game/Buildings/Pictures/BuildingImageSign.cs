using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The signs that a <see cref="BuildingImage"/> can show about a building. Signs that don't apply to it are hidden.</summary>
public enum BuildingImageSign
{
    Level,

    /// <summary>The size in tiles.</summary>
    Size,

    /// <summary>Whether the building adds housing, jobs or happiness.</summary>
    BuildingType,

    /// <summary>The ground on which the building can stand, if there is only one kind.</summary>
    Surface,

    /// <summary>The building is rare.</summary>
    Rare,

    /// <summary>The building boosts those around it.</summary>
    Boost,

    /// <summary>The building is boosted itself.</summary>
    Boosted,
}

internal static class BuildingImageSigns
{
    /// <summary>Returns what the sign shows for a building, or null if it doesn't apply.</summary>
    public static (Sprite Icon, ILocalizedString? Text)? Find(
        this BuildingImageSign sign, IGridTileProperties properties, IBuildingImageData data)
    {
        var building = properties as IBuildingProperties;
        return sign switch
        {
            BuildingImageSign.Level =>
                (GetIcon("up"), Localization.Format(Localization.Key("level_x"), Localization.Integer(data.Level))),
            BuildingImageSign.Size => (GetIcon("move"), Localization.Literal($"{properties.Size.U}x{properties.Size.V}")),
            BuildingImageSign.BuildingType when FindProperty(building) is { } property => (GetIcon(property), null),
            BuildingImageSign.Surface when BitOperations.IsPow2((int)properties.SurfaceType) =>
                (SurfaceTypeStyleSettingsAssetCollection.GetAsset(properties).Icon, null),
            BuildingImageSign.Rare when building is { BuildingRarity: BuildingRarity.Rare } => (GetIcon("gold"), null),
            BuildingImageSign.Boost when building is { BuildingType: BuildingType.Landmark } => (GetIcon("monument"), null),
            BuildingImageSign.Boosted when data.ClampedBoostPercentage > 0 && building is { BuildingRarity: not BuildingRarity.Legendary }
                => (GetIcon(BuildingProperty.BoostedPercentage), null),
            _ => null,
        };
    }

    private static Sprite GetIcon(string name) => Resources.Pictures[$"icon-{name}"];

    private static Sprite GetIcon(BuildingProperty property) => BuildingPropertyAssetCollection.GetAsset(property).DefaultIcon;

    private static BuildingProperty? FindProperty(IBuildingProperties? building) => building?.BuildingType switch
    {
        BuildingType.Residential => BuildingProperty.People,
        BuildingType.Commercial => BuildingProperty.Employees,
        BuildingType.Community or BuildingType.Decoration or BuildingType.RareDecoration => BuildingProperty.Happiness,
        _ => null,
    };
}
