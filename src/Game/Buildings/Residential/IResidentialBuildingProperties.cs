namespace Harborside.Game.Buildings;

public interface IResidentialBuildingProperties : IBuildingProperties
{
    IReadOnlyList<int> PeoplePerLevel { get; }
}
