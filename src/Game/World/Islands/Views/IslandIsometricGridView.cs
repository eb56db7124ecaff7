using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>The grid of one of the player's own islands.</summary>
public sealed class IslandIsometricGridView : IsometricGridView
{
    protected override GridTileView CreateGridTileView(IGridObject gridObject)
    {
        GridTileView view = gridObject is IBuilding building ? BuildingViewTemplate.Create(building) : CreatePicture(gridObject);
        view.Object.SetParent(Object);
        return view;
    }

    private static GridTileView CreatePicture(IGridObject gridObject)
    {
        var name = gridObject.Properties.ViewAssetName;
        var root = new SceneObject(name);
        if (!Resources.Pictures.Contains(name))
            return root.Add(new GridTileView());
        var pictures = GridObjectRendererGroup.Create(root);
        pictures.Show(name);
        pictures.Object.Add(new PolygonCollider { Paths = [[.. Resources.Pictures.GetTapArea(name)]], Renderer = pictures.MainRenderer });
        return root.Add(gridObject is Scenery ? new SceneryView { RendererGroup = pictures } : new GridTileView { RendererGroup = pictures });
    }
}
