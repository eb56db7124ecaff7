namespace Harborside.Game.Buildings;

/// <summary>A building that makes the island happy.</summary>
public interface IHappinessBuilding : IBuilding
{
    /// <summary>What it gives while it is in use.</summary>
    int Happiness { get; }

    /// <summary>What it gives now.</summary>
    int CurrentHappiness { get; }
}
