using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of anything that stands on an island's grid.</summary>
public abstract class GridTileProperties(IPropertyDictionary node)
{
    public string BaseKey => node.BaseKey;
}
