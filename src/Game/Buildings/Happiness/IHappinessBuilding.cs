namespace Harborside.Game.Buildings;

/// <summary>A building that adds happiness to the island.</summary>
public interface IHappinessBuilding : IBuilding
{
    /// <summary>The happiness that the building adds at its level while it is in use.</summary>
    int Happiness { get; }

    /// <summary>The happiness that the building adds now: 0 while it isn't in use or has no road.</summary>
    int CurrentHappiness { get; }
}
