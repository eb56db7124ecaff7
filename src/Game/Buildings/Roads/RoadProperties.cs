using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data that all road tiles share.</summary>
[BalancePropertyClass("road", IsBaseKey = true)]
[BalancePropertyClass("road")]
public sealed class RoadProperties(IPropertyDictionary node) : GridTileProperties(node);
