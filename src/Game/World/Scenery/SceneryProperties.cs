using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

[BalancePropertyClass("scenery")]
public sealed class SceneryProperties(IPropertyDictionary node) : GridTileProperties(node), IAutoPlacedGridTileProperties
{
    public override bool IgnoreBuildableArea => true;

    /// <summary>Whether the picture shows a group of trees that also covers half of the tiles next to it.</summary>
    [BalanceProperty("isWide", RequiredKey = false)]
    public bool IsWide { get; } = node.GetOptionalProperty("isWide", false);

    public static IReadOnlyList<SceneryProperties> CreateAll(IPropertyDictionaryRoot root) =>
        root.GetPropertyDictionariesWithType("scenery", node => new SceneryProperties(node));
}
