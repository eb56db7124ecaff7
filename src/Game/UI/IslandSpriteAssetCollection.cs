using System.Text.Json;
using Harborside.Game.World;

namespace Harborside.Game.UI;

/// <summary>The pictures of the islands on the world map.</summary>
public sealed class IslandSpriteAssetCollection : AssetCollection<IslandSpriteAssetCollection, IslandId, Sprite>
{
    protected override Sprite FindAsset(IslandId island) => Resources.Pictures[GetName(island)];

    public static string GetName(IslandId island) => $"map-{JsonNamingPolicy.CamelCase.ConvertName($"{island}")}";
}
