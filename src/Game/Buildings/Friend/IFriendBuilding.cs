namespace Harborside.Game.Buildings;

/// <summary>A building that friends visit.</summary>
public interface IFriendBuilding : IBuilding;
