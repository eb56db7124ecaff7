using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Whether a building brings experience when it is opened, depending on how the player came by it.</summary>
[BalancePropertyClass("buildingXpSources", IsBaseKey = true)]
public sealed class BuildingXpSourcesProperties(IPropertyDictionary group)
{
    private readonly HashSet<BuildingObtainSource> _sources =
        [.. Enum.GetValues<BuildingObtainSource>().Where(source => group.GetOptionalProperty($"{source}", true))];

    public bool AwardsXp(BuildingObtainSource source) => _sources.Contains(source);
}
