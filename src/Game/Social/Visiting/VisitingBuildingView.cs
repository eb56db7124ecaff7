/*
 * Builds the view of a building on a visited island: its picture, an area for taps and the life
 * around it. Create puts the three together under one root, and the overrides pass changes in
 * hiding and sorting on to the parts that this class adds.
 */
using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Looks like the building does at home, smoke and lamps included.</summary>
public sealed class VisitingBuildingView : GridTileView, IGridTileViewTemplate<VisitingBuilding>
{
    public required PolygonCollider Collider { get; init; }

    public required BuildingLife Life { get; init; }

    public static GridTileView Create(IGridObject tile)
    {
        // Any other kind of tile makes this cast throw.
        var building = (VisitingBuilding)tile;
        var root = new SceneObject(building.BuildingProperties.ViewAssetName);
        var pictures = GridObjectRendererGroup.Create(root);
        // Comes first because the tap area and the life are both taken from pictures.Picture.
        pictures.Show(building.BuildingProperties, new ManualBuildingImageData(building.AccessoryIndex, building.CurrentLevel));
        var view = root.Add(new VisitingBuildingView
        {
            RendererGroup = pictures,
            Collider = pictures.Object.Add(new PolygonCollider
            {
                Paths = [[.. Resources.Pictures.GetTapArea(pictures.Picture)]],
                Renderer = pictures.MainRenderer,
            }),
            Life = new SceneObject("Life", pictures.Object).Add(new BuildingLife()),
        });
        view.Life.Show(pictures.Picture);
        return view;
    }

    protected override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        // Both follow the building, so a hidden one has no active collider and no smoke.
        Collider.IsEnabled = Life.Object.IsActive = !hidden;
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
        base.OnSortingOrderChanged(sortingOrder);
        Life.SetSortingOrder(sortingOrder);
    }
}
