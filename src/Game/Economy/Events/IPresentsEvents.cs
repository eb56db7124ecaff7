namespace Harborside.Game.Economy;

/// <summary>The presents event. While it lasts, walkers carry presents, and commercial buildings can make tickets.</summary>
public interface IPresentsEvents : IGameplayEventManager;
