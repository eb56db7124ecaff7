namespace Harborside.Game.Buildings;

/// <summary>One layer of scaffolding around a building that is being upgraded. The building stays in use meanwhile.</summary>
internal static class UpgradeScaffold
{
    // The sorting orders that the pieces behind the building need below that of its picture.
    private const int BehindPicture = 3;

    public static SceneObject Create(BuildingView buildingView)
    {
        var root = new SceneObject("Upgrade", buildingView.Object);
        var order = buildingView.RendererGroup!.MainRenderer.SortingOrder;
        var pieces = new ConstructionSiteParts(root, buildingView.Building.Area.Size, buildingView.IsOnWater, layers: 1, order - BehindPicture, order);
        pieces.RemoveFloor();
        for (var scaffold = 0; scaffold < pieces.ScaffoldCount; scaffold++)
            pieces.SetStage(scaffold, ConstructionSiteParts.ScaffoldingFrameCount - 1);
        return root;
    }
}
