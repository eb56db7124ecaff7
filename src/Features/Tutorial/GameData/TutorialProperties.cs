using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

public class TutorialProperties(IPropertyDictionary group)
{
    public PersistentProperty<bool> Enabled { get; } = group.GetPersistentProperty<bool>("enabled");
}

/// <summary>A tutorial that waits for a level.</summary>
public sealed class LevelTutorialProperties(IPropertyDictionary group) : TutorialProperties(group)
{
    /// <summary>From this level of the player on.</summary>
    public int Level { get; } = group.GetProperty<int>("level");
}

/// <summary>A tutorial that asks for a building.</summary>
public sealed class BuildBuildingTutorialProperties(IPropertyDictionary group, BuildingPropertiesList buildings) : TutorialProperties(group)
{
    public BuildingProperties BuildingProperties { get; } = group.GetBuildingProperties(buildings, "buildingBaseKey");
}
