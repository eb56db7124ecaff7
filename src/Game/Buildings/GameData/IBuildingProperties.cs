namespace Harborside.Game.Buildings;

/// <summary>The game data of a building, on the main islands or on an event's.</summary>
public interface IBuildingProperties : IGridTileProperties;
