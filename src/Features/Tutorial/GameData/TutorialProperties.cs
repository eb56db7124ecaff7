using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

public class TutorialProperties(IPropertyDictionary group)
{
    public PersistentProperty<bool> Enabled { get; } = group.GetPersistentProperty<bool>("enabled");
}

/// <summary>Game data of a tutorial that begins at a certain level.</summary>
public sealed class LevelTutorialProperties(IPropertyDictionary group) : TutorialProperties(group)
{
    /// <summary>The minimum level of the player.</summary>
    public int Level { get; } = group.GetProperty<int>("level");
}

/// <summary>Game data of a tutorial in which the player constructs a building.</summary>
public sealed class BuildBuildingTutorialProperties(IPropertyDictionary group, BuildingPropertiesList buildings) : TutorialProperties(group)
{
    public BuildingProperties BuildingProperties { get; } = group.GetBuildingProperties(buildings, "buildingBaseKey");
}
