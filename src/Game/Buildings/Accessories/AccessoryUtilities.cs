namespace Harborside.Game.Buildings;

/// <summary>The variations of buildings. Each has a picture of its own: "cottage", "cottage-b", "cottage-c" and so on.</summary>
public static class AccessoryUtilities
{
    /// <summary>0 for a building that always looks the same.</summary>
    public static int GetAccessoryGroupCount(IGridTileProperties building)
    {
        var count = 1;
        while (Resources.Pictures.Contains(GetVariation(building, count)))
            count++;
        return count > 1 ? count : 0;
    }

    /// <summary>One of the building's variations, or -1 when it has none.</summary>
    public static int GetRandomAccessoryIndex(IGridTileProperties building) =>
        GetAccessoryGroupCount(building) is > 0 and var count ? GameRandom.Shared.Next(0, count) : -1;

    /// <summary>The index of the building's only variation; -1 if it has none or several.</summary>
    public static int GetDefaultAccessoryIndex(IGridTileProperties building) => GetAccessoryGroupCount(building) == 1 ? 0 : -1;

    /// <summary>The picture name of a variation, or that of the first variation if the index doesn't exist.</summary>
    public static string GetPictureName(IGridTileProperties building, int accessoryIndex) =>
        accessoryIndex > 0 && GetVariation(building, accessoryIndex) is var name && Resources.Pictures.Contains(name)
            ? name
            : building.ViewAssetName;

    private static string GetVariation(IGridTileProperties building, int index) => $"{building.ViewAssetName}-{(char)('a' + index)}";
}
