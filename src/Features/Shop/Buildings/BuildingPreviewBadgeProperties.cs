using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Game data that says which properties of a building are shown on its card in the shop.</summary>
[BalancePropertyClass("buildingPreviewBadges", IsBaseKey = true)]
[BalanceHiddenProperty("residentialBadges", ParseType = typeof(IReadOnlyList<BuildingProperty>))]
[BalanceHiddenProperty("commercialBadges", ParseType = typeof(IReadOnlyList<BuildingProperty>))]
[BalanceHiddenProperty("communityBadges", ParseType = typeof(IReadOnlyList<BuildingProperty>))]
[BalanceHiddenProperty("decorationBadges", ParseType = typeof(IReadOnlyList<BuildingProperty>))]
[BalanceHiddenProperty("landmarkBadges", ParseType = typeof(IReadOnlyList<BuildingProperty>))]
public sealed class BuildingPreviewBadgeProperties(IPropertyDictionary group) : IPropertyGroup<BuildingPreviewBadgeProperties>
{
    private readonly IReadOnlyList<BuildingProperty> _residential = group.GetPropertyList<BuildingProperty>("residentialBadges");
    private readonly IReadOnlyList<BuildingProperty> _commercial = group.GetPropertyList<BuildingProperty>("commercialBadges");
    private readonly IReadOnlyList<BuildingProperty> _community = group.GetPropertyList<BuildingProperty>("communityBadges");
    private readonly IReadOnlyList<BuildingProperty> _decoration = group.GetPropertyList<BuildingProperty>("decorationBadges");
    private readonly IReadOnlyList<BuildingProperty> _landmark = group.GetPropertyList<BuildingProperty>("landmarkBadges");

    public IReadOnlyList<BuildingProperty> GetBadgeProperties(BuildingType type)
    {
        switch (type)
        {
            case BuildingType.Residential: return _residential;
            case BuildingType.Commercial: return _commercial;
            case BuildingType.Community: return _community;
            case BuildingType.Decoration or BuildingType.RareDecoration: return _decoration;
            case BuildingType.Landmark: return _landmark;
            default:
                Log.Error($"Building Type {type} is not supported!");
                return [];
        }
    }

    public static BuildingPreviewBadgeProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("buildingPreviewBadges"));
}
