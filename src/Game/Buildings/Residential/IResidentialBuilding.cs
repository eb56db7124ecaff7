namespace Harborside.Game.Buildings;

/// <summary>A home.</summary>
public interface IResidentialBuilding : IBuilding
{
    int People { get; }

    int MaxPeople { get; }
}
