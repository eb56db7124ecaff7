using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>A building on a visited island. It looks the same as on its owner's island, including animations.</summary>
public class VisitingBuildingView : GridTileView, IGridTileViewTemplate<VisitingBuilding>
{
    private readonly PolygonCollider _collider;
    private readonly VisitingBuilding _building;
    private Vector2 _pressedPoint;

    protected VisitingBuildingView(VisitingBuilding building, IsometricGridView grid)
        : base(building, grid)
    {
        _building = building;
        var pictures = new GridObjectRendererGroup(Object);
        RendererGroup = pictures;
        pictures.Show(building.BuildingProperties, new VisitingBuildingImageData(building));
        _collider = pictures.Object.Add(new PolygonCollider
        {
            Paths = [Resources.Pictures.GetClickableArea(pictures.Picture)],
            Renderer = pictures.MainRenderer,
        });
    }

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new VisitingBuildingView((VisitingBuilding)tile, grid);

    public override void OnPressDown(Vector2 pointerPosition)
    {
        _pressedPoint = pointerPosition;
        base.OnPressDown(pointerPosition);
    }

    public override void OnPressed()
    {
        var hits = IsometricGridView.FindViews(_pressedPoint).Select(static view => view.GridObject).OfType<VisitingBuilding>();
        _building.Island?.OnBuildingPressed([_building, .. hits.Where(other => other != _building)]);
    }

    protected internal override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        _collider.IsEnabled = !hidden;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(ShowFire, on => _building.ProgressorSetEvent += on, on => _building.ProgressorSetEvent -= on);
        if (_building.BurningBuildingProgressor is { } fire)
            ShowFire(fire);
    }

    private void ShowFire(BurningBuildingProgressor fire)
    {
        if (!fire.IsCompleted)
            _ = new BurningBuildingsView(this, fire, IsometricGridView);
    }
}
