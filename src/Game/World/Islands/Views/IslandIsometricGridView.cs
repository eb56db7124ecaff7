using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>The grid of one of the player's own islands.</summary>
public sealed class IslandIsometricGridView : IsometricGridView
{
    protected override GridTileView CreateGridTileView(IGridObject gridObject)
    {
        GridTileView view = gridObject switch
        {
            IBuilding building => BuildingViewTemplate.Create(building),
            ExpansionSign => ExpansionSignView.Create(),
            ExpansionChest => ExpansionChestView.Create(),
            PortalBuilding portal => PortalBuildingView.Create(portal),
            CurrenciesTraderBuilding => CurrenciesTraderBuildingView.Create(),
            _ => CreatePicture(gridObject),
        };
        view.Object.SetParent(Object);
        return view;
    }

    private static GridTileView CreatePicture(IGridObject gridObject)
    {
        var name = AccessoryUtilities.GetPictureName(gridObject.Properties, gridObject is Scenery ? GetVariation(gridObject) : -1);
        var root = new SceneObject(name);
        var pictures = Resources.Pictures.Contains(name) ? GridObjectRendererGroup.CreateTappable(root, name) : null;
        return root.Add(gridObject is Scenery ? new SceneryView { RendererGroup = pictures } : new GridTileView { RendererGroup = pictures });
    }

    /// <summary>Follows from the place, so that every tree still looks the same when the player comes back.</summary>
    private static int GetVariation(IGridObject scenery)
    {
        var (u, v) = scenery.Area.Index;
        var count = AccessoryUtilities.GetAccessoryGroupCount(scenery.Properties);
        return count > 0 ? (int)(((uint)((u * 73856093) ^ (v * 19349663)) >> 8) % count) : -1;
    }
}
