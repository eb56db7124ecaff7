namespace Harborside.Game.Buildings;

/// <summary>A building in which people live.</summary>
public interface IResidentialBuilding : IBuilding
{
    /// <summary>Raised when the number of people changes, with the new number and the change.</summary>
    event Action<int, int>? CitizenCountChangedEvent;

    int People { get; }

    int MaxPeople { get; }
}
