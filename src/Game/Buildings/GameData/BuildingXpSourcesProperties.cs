using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Which ways to obtain a building award experience when the building is opened.</summary>
[BalancePropertyClass("buildingXpSources", IsBaseKey = true)]
[BalanceEnumKeys(typeof(BuildingObtainSource))]
public sealed class BuildingXpSourcesProperties(IPropertyDictionary group) : IPropertyGroup<BuildingXpSourcesProperties>
{
    private readonly HashSet<BuildingObtainSource> _sources =
        [.. Enum.GetValues<BuildingObtainSource>().Where(source => group.GetOptionalProperty($"{source}", true))];

    public static BuildingXpSourcesProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("buildingXpSources"));

    public bool AwardsXp(BuildingObtainSource source) => _sources.Contains(source);
}
