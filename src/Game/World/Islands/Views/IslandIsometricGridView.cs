using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>The grid of one of the player's own islands.</summary>
public sealed class IslandIsometricGridView : IsometricGridView
{
    protected override GridTileView CreateGridTileView(IGridObject gridObject)
    {
        var name = gridObject.Properties.ViewAssetName;
        var root = new SceneObject(name);
        var view = root.Add(new GridTileView { RendererGroup = Resources.Pictures.Contains(name) ? AddPictures(root, name) : null });
        root.SetParent(Object);
        return view;
    }

    private static GridObjectRendererGroup AddPictures(SceneObject root, string name)
    {
        var pictures = new SceneObject("Pictures", root);
        var shadow = Resources.Pictures[$"{name}-shadow"];
        new SceneObject("Shadow", pictures).Add(new SpriteRenderer { Sprite = shadow, SortingLayer = SortingLayer.Shadows });
        var main = pictures.Add(new SpriteRenderer { Sprite = Resources.Pictures[name] });
        pictures.Add(new PolygonCollider { Paths = [[.. Resources.Pictures.GetTapArea(name)]], Renderer = main });
        return pictures.Add(new GridObjectRendererGroup { MainRenderer = main });
    }
}
