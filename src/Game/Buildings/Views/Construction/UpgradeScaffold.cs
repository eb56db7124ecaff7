namespace Harborside.Game.Buildings;

/// <summary>One storey of scaffolding around a building that is being upgraded, while its people go on with their lives inside.</summary>
internal static class UpgradeScaffold
{
    // The pieces behind the building, and the floor that isn't needed here, come before its picture.
    private const int BehindPicture = 3;

    public static SceneObject Create(BuildingView buildingView)
    {
        var root = new SceneObject("Upgrade", buildingView.Object);
        var order = buildingView.RendererGroup!.MainRenderer.SortingOrder;
        var pieces = new ConstructionSiteParts(root, buildingView.Building.Area.Size, buildingView.IsAfloat, layers: 1, order - BehindPicture, order);
        pieces.RemoveFloor();
        for (var scaffold = 0; scaffold < pieces.ScaffoldCount; scaffold++)
            pieces.SetStage(scaffold, ConstructionSiteParts.StageCount - 1);
        return root;
    }
}
