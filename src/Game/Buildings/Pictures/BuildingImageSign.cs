using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>What a <see cref="BuildingImage"/> can tell about a building. Signs that don't concern it are not seen.</summary>
public enum BuildingImageSign
{
    Level,

    /// <summary>In tiles.</summary>
    Size,

    /// <summary>Whether it is good for homes, jobs or happiness.</summary>
    BuildingType,

    /// <summary>It boosts those around it.</summary>
    Boost,

    /// <summary>It is boosted itself.</summary>
    Boosted,
}

internal static class BuildingImageSigns
{
    /// <summary>What the sign shows for a building; nothing when there is nothing to say.</summary>
    public static (Sprite Icon, ILocalizedString? Text)? Find(
        this BuildingImageSign sign, IGridTileProperties properties, IBuildingImageData data)
    {
        var building = properties as IBuildingProperties;
        return sign switch
        {
            // Who has never been upgraded has nothing to tell.
            BuildingImageSign.Level when data.Level > 0 && building is null or { MaximumLevel: > 0 } => (GetIcon("up"), Localization.Format(Localization.Key("level_x"), Localization.Integer(data.Level))),
            BuildingImageSign.Size => (GetIcon("move"), Localization.Literal($"{properties.Size.U}x{properties.Size.V}")),
            BuildingImageSign.BuildingType when FindProperty(building) is { } property => (GetIcon(property), null),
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
