namespace Harborside.Game.Buildings;

public interface IHappinessBuildingProperties : IBuildingProperties
{
    IReadOnlyList<int> HappinessPerLevel { get; }
}
