using System.Text.Json;
using Harborside.Game.World;

namespace Harborside.Game.UI;

/// <summary>The islands as they lie on the map.</summary>
public static class IslandSpriteAssetCollection
{
    public static Sprite GetAsset(IslandId island) => Resources.Pictures[GetName(island)];

    public static string GetName(IslandId island) => $"map-{JsonNamingPolicy.CamelCase.ConvertName($"{island}")}";
}
