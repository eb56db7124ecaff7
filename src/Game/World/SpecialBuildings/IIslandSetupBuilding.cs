using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>What the design of an island places: the portals and the trader's building.</summary>
public interface IIslandSetupBuilding : IGridObject;

/// <summary>Its game data.</summary>
public interface IIslandSetupGridTileProperties : IGridTileProperties;
