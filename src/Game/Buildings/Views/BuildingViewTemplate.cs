using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The parts of which the view of every building consists.</summary>
/// <param name="Collider">Where it can be tapped.</param>
/// <param name="Sparkles">A sparkle now and then.</param>
public sealed record BuildingViewParts(
    GridObjectRendererGroup Pictures, PolygonCollider Collider, PlingManager PlingManager, GridTileIconManager GridTileIconManager,
    BuildingParticles Sparkles, BuildingLife Life);

/// <summary>The tree of a building's view. What few of them need is added when they need it.</summary>
public static class BuildingViewTemplate
{
    public static BuildingView Create(IBuilding building)
    {
        var root = new SceneObject(building.Properties.ViewAssetName);
        var pictures = GridObjectRendererGroup.Create(root);
        var parts = new BuildingViewParts(
            pictures,
            pictures.Object.Add(new PolygonCollider { Paths = [], Renderer = pictures.MainRenderer }),
            root.Add(new PlingManager { Renderer = pictures.MainRenderer }),
            root.Add(new GridTileIconManager()),
            BuildingParticles.Create(root, TownEffects.Sparkle),
            new SceneObject("Life", pictures.Object).Add(new BuildingLife()));
        return root.Add<BuildingView>(building.BuildingProperties.BuildingType switch
        {
            BuildingType.Residential => new ResidentialBuildingView(parts),
            BuildingType.Commercial => new CommercialBuildingView(parts),
            BuildingType.Community => new CommunityBuildingView(parts),
            BuildingType.Landmark => new LandmarkBuildingView(parts),
            BuildingType.Friend => new FriendBuildingView(parts),
            _ => new DecorationBuildingView(parts),
        });
    }
}
