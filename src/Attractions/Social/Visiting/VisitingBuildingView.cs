using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>The parts of the view of somebody else's building.</summary>
public sealed record VisitingBuildingViewParts(GridObjectRendererGroup Pictures, PolygonCollider Collider, BuildingLife Life);

/// <summary>Looks like the building does at home, smoke and lamps included.</summary>
public class VisitingBuildingView : GridTileView, IGridTileViewTemplate<VisitingBuilding>
{
    private readonly VisitingBuildingViewParts _parts;

    protected VisitingBuildingView(VisitingBuildingViewParts parts) => (_parts, RendererGroup) = (parts, parts.Pictures);

    public static GridTileView Create(IGridObject tile) => Create(tile, parts => new VisitingBuildingView(parts));

    protected static GridTileView Create(IGridObject tile, Func<VisitingBuildingViewParts, VisitingBuildingView> create)
    {
        var building = (VisitingBuilding)tile;
        var root = new SceneObject(building.BuildingProperties.ViewAssetName);
        var pictures = GridObjectRendererGroup.Create(root);
        pictures.Show(building.BuildingProperties, new ManualBuildingImageData(building.AccessoryIndex, building.CurrentLevel));
        var collider = pictures.Object.Add(new PolygonCollider
        {
            Paths = [[.. Resources.Pictures.GetTapArea(pictures.Picture)]],
            Renderer = pictures.MainRenderer,
        });
        var life = new SceneObject("Life", pictures.Object).Add(new BuildingLife());
        life.Show(pictures.Picture);
        return root.Add(create(new VisitingBuildingViewParts(pictures, collider, life)));
    }

    protected override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        _parts.Collider.IsEnabled = _parts.Life.Object.IsActive = !hidden;
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
        base.OnSortingOrderChanged(sortingOrder);
        _parts.Life.SetSortingOrder(sortingOrder);
    }
}
