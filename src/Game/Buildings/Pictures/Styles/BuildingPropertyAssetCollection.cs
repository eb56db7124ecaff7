using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The icon of a building property, and the icon for a value that is too low.</summary>
public sealed record BuildingPropertyAssetSettings(Sprite DefaultIcon, Sprite WarningIcon);

public sealed class BuildingPropertyAssetCollection : AssetCollection<BuildingPropertyAssetCollection, BuildingProperty, BuildingPropertyAssetSettings>
{
    private static readonly Dictionary<BuildingProperty, BuildingPropertyAssetSettings> Assets = new()
    {
        [BuildingProperty.People] = Create("people", "noPeople"),
        [BuildingProperty.Employees] = Create("jobs", "noWorkers"),
        [BuildingProperty.Profit] = Create("cash"),
        [BuildingProperty.ProfitXp] = Create("experience"),
        [BuildingProperty.TimeUntilProfit] = Create("clock"),
        [BuildingProperty.Happiness] = Create("happiness"),
        [BuildingProperty.ConstructionXp] = Create("experience"),
        [BuildingProperty.BoostPercentage] = Create("up"),
        [BuildingProperty.BoostReach] = Create("monument"),
        [BuildingProperty.BoostedPercentage] = Create("up"),
    };

    protected override BuildingPropertyAssetSettings? FindAsset(BuildingProperty property) => Assets.GetValueOrDefault(property);

    private static BuildingPropertyAssetSettings Create(string icon, string? warningIcon = null) =>
        new(Resources.Pictures[$"icon-{icon}"], Resources.Pictures[$"icon-{warningIcon ?? icon}"]);
}
