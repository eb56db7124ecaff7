using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Shows how many people move into or out of a residential building.</summary>
public sealed class ResidentialBuildingView : BuildingView, IGridTileViewTemplate<ResidentialBuilding>
{
    private ResidentialBuildingView(ResidentialBuilding building, IsometricGridView grid)
        : base(building, grid) =>
        Listen(OnCitizenCountChanged, on => building.CitizenCountChangedEvent += on, on => building.CitizenCountChangedEvent -= on);

    protected override Colour UnderlayColor => new(0.4f, 0.55f, 0, 0.7f);

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new ResidentialBuildingView((ResidentialBuilding)tile, grid);

    private void OnCitizenCountChanged(int count, int difference)
    {
        if (Object.IsActiveInScene)
            ShowPling(BuildingProperty.People, difference);
    }
}
