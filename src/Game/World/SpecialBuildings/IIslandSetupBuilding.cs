using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>A building that the map of an island places: a portal, or the place of the trader.</summary>
public interface IIslandSetupBuilding : IGridObject;

/// <summary>The game data of a building that the map of an island places.</summary>
public interface IIslandSetupGridTileProperties : IAutoPlacedGridTileProperties;
