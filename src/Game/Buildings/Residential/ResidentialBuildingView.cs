namespace Harborside.Game.Buildings;

/// <summary>Shows who moves in and out of a home.</summary>
public sealed class ResidentialBuildingView(BuildingViewParts parts) : BuildingView(parts)
{
    protected override Colour UnderlayColor => new(0.4f, 0.55f, 0, 0.7f);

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
