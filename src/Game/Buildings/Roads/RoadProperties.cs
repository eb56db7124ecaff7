using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of every road tile.</summary>
public sealed class RoadProperties(IPropertyDictionary node) : GridTileProperties(node);
