namespace Harborside.Game.Buildings;

/// <summary>A building's claim on one of its kind's variations. Two claims on the same one are different claims.</summary>
public sealed class AccessoryIndexUsage(IGridTileProperties properties, int accessoryIndex)
{
    public string Key => properties.BaseKey;

    /// <summary>-1 for a building without variations.</summary>
    public int AccessoryIndex => accessoryIndex;
}
