using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

[BalancePropertyClass("tutorial")]
public class TutorialProperties(IPropertyDictionary group)
{
    [BalanceProperty("enabled")]
    public PersistentProperty<bool> Enabled { get; } = group.GetPersistentProperty<bool>("enabled");
}

/// <summary>Game data of a tutorial that begins at a certain level.</summary>
[BalancePropertyClass("levelTutorial")]
public sealed class LevelTutorialProperties(IPropertyDictionary group) : TutorialProperties(group)
{
    /// <summary>The minimum level of the player.</summary>
    [BalanceProperty("level")]
    public int Level { get; } = group.GetProperty<int>("level");
}

/// <summary>Game data of a tutorial in which the player constructs a building.</summary>
[BalancePropertyClass("buildBuildingTutorial")]
public sealed class BuildBuildingTutorialProperties(IPropertyDictionary group, BuildingPropertiesList buildings) : TutorialProperties(group)
{
    [BalanceBuildingReferenceProperty(
        "buildingBaseKey", ExpectedBuildingTypes = BuildingType.Residential | BuildingType.Commercial | BuildingType.Community)]
    public BuildingProperties BuildingProperties { get; } = group.GetBuildingProperties(buildings, "buildingBaseKey");
}
