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
    /// <param name="create">Makes the view of this kind of building.</param>
    public static BuildingView Create(IGridObject building, Func<BuildingViewParts, BuildingView> create)
    {
        var root = new SceneObject(building.Properties.ViewAssetName);
        var pictures = GridObjectRendererGroup.Create(root);
        var parts = new BuildingViewParts(
            pictures,
            pictures.Object.Add(new PolygonCollider { Paths = [], Renderer = pictures.MainRenderer }),
            root.Add(new PlingManager(pictures.MainRenderer)),
            root.Add(new GridTileIconManager()),
            BuildingParticles.Create(root, TownEffects.Sparkle),
            new SceneObject("Life", pictures.Object).Add(new BuildingLife()));
        return root.Add(create(parts));
    }
}
