using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Shows who moves in and out of a home.</summary>
public sealed class ResidentialBuildingView(BuildingViewParts parts) : BuildingView(parts), IGridTileViewTemplate<ResidentialBuilding>
{
    protected override Colour UnderlayColor => new(0.4f, 0.55f, 0, 0.7f);

    public static GridTileView Create(IGridObject tile) => BuildingViewTemplate.Create(tile, parts => new ResidentialBuildingView(parts));

    private IResidentialBuilding ResidentialBuilding => (IResidentialBuilding)Building;

    protected override void Subscribe()
    {
        base.Subscribe();
        ResidentialBuilding.CitizenCountChangedEvent += OnCitizenCountChanged;
    }

    protected override void Unsubscribe()
    {
        ResidentialBuilding.CitizenCountChangedEvent -= OnCitizenCountChanged;
        base.Unsubscribe();
    }

    private void OnCitizenCountChanged(int count, int difference)
    {
        if (Object.IsActiveInScene)
            ShowPling(BuildingProperty.People, difference);
    }
}
