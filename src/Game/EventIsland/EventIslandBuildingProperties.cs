using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.EventIsland;

/// <summary>The game data of a building on the event's island.</summary>
public class EventIslandBuildingProperties(IPropertyDictionary group) : GridTileProperties(group), IBuildingProperties;
