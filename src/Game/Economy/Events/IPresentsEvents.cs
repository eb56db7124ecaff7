namespace Harborside.Game.Economy;

/// <summary>While such an event lasts, walkers carry presents and shops turn their profit into some.</summary>
public interface IPresentsEvents : IGameplayEventManager;
