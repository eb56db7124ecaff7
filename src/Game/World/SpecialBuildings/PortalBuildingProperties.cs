using Harborside.Game.Buildings;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.World;

[BalancePropertyClass("portalBuilding")]
public sealed class PortalBuildingProperties(IPropertyDictionary node) : GridTileProperties(node), IIslandSetupGridTileProperties
{
    public override bool IgnoreBuildableArea => true;

    [BalanceProperty("fromIsland")]
    public IslandId FromIsland { get; } = node.GetProperty<IslandId>("fromIsland");

    [BalanceProperty("toIsland")]
    public IslandId ToIsland { get; } = node.GetProperty<IslandId>("toIsland");

    [BalanceProperty("portalType")]
    public PortalBuildingType PortalBuildingType { get; } = node.GetProperty<PortalBuildingType>("portalType");

    /// <summary>Whether this portal shows how to unlock the other island. Of several portals between two islands, only one does.</summary>
    [BalanceProperty("isMainBuilding")]
    public bool IsMainBuilding { get; } = node.GetProperty<bool>("isMainBuilding");

    [BalanceProperty("stringReference")]
    public ILocalizedString LocalizedName { get; } = node.GetProperty<ILocalizedString>("stringReference");

    public static IReadOnlyList<PortalBuildingProperties> CreateAll(IPropertyDictionaryRoot root) =>
        root.GetPropertyDictionariesWithType("portalBuilding", node => new PortalBuildingProperties(node));
}
