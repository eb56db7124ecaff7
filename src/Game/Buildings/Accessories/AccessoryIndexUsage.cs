namespace Harborside.Game.Buildings;

/// <summary>
/// The use of one variation by one building. Compared by reference, because several buildings may use the same variation.
/// </summary>
public sealed class AccessoryIndexUsage(IGridTileProperties properties, int accessoryIndex)
{
    public string Key => properties.BaseKey;

    /// <summary>-1 for a building without variations.</summary>
    public int AccessoryIndex => accessoryIndex;
}
