using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>A building on a visited island. It looks the same as on its owner's island, including animations.</summary>
public class VisitingBuildingView : GridTileView, IGridTileViewTemplate<VisitingBuilding>
{
    private readonly PolygonCollider _collider;
    private readonly BuildingAnimations _animations = new();

    protected VisitingBuildingView(VisitingBuilding building, IsometricGridView grid)
        : base(building, grid)
    {
        var pictures = GridObjectRendererGroup.Create(Object);
        RendererGroup = pictures;
        pictures.Show(building.BuildingProperties, new ManualBuildingImageData(building.AccessoryIndex, building.CurrentLevel));
        _collider = pictures.Object.Add(new PolygonCollider
        {
            Paths = [Resources.Pictures.GetClickableArea(pictures.Picture)],
            Renderer = pictures.MainRenderer,
        });
        new SceneObject("Life", pictures.Object).Add(_animations);
        _animations.Show(pictures.Picture);
    }

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new VisitingBuildingView((VisitingBuilding)tile, grid);

    protected internal override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        _collider.IsEnabled = _animations.Object.IsActive = !hidden;
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
        base.OnSortingOrderChanged(sortingOrder);
        _animations.SetSortingOrder(sortingOrder);
    }
}
