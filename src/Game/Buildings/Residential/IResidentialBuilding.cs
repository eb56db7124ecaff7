namespace Harborside.Game.Buildings;

/// <summary>A home.</summary>
public interface IResidentialBuilding : IBuilding
{
    /// <summary>Hands over the number of people, and by how many it has changed.</summary>
    event Action<int, int>? CitizenCountChangedEvent;

    int People { get; }

    int MaxPeople { get; }
}
