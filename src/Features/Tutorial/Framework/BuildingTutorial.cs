using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A tutorial about one building on the open island. It is the only building that the player can click meanwhile.</summary>
public abstract class BuildingTutorial<TProperties, TState, TBuilding>(TutorialDependencies dependencies)
    : Tutorial<TProperties, TState, Island>(dependencies), IBuildingInputFilter
    where TProperties : TutorialProperties
    where TState : struct, Enum
    where TBuilding : class, IBuilding
{
    /// <summary>The building. It is found when the start requirements are checked.</summary>
    public TBuilding? Building { get; private set; }

    protected override bool HasMetHardStartRequirements => base.HasMetHardStartRequirements && TryFindBuilding();

    /// <summary>Whether the player can click the building now.</summary>
    protected abstract bool CanInteractWithBuildings { get; }

    public bool CanInteractWithGrid() => true;

    public virtual bool CanInteractWithBuilding(IGridObject gridObject) => gridObject == Building && CanInteractWithBuildings;

    /// <summary>Whether the tutorial can use a building.</summary>
    protected abstract bool BuildingPredicate(TBuilding building);

    /// <summary>Called when the tutorial begins to use a building. Subscribe to its events here.</summary>
    protected virtual void TakeBuilding(TBuilding building)
    {
    }

    /// <summary>Called when the tutorial no longer uses a building. Unsubscribe here.</summary>
    protected virtual void ReleaseBuilding(TBuilding building)
    {
    }

    protected override void OnIslandOpened(Island island)
    {
        island.BuildingRemovedEvent += OnBuildingRemoved;
        if (TryFindBuilding())
            TakeBuilding(Building!);
        else
            Stop();
    }

    protected override void OnIslandClosed(Island island)
    {
        island.BuildingRemovedEvent -= OnBuildingRemoved;
        ClearBuilding();
    }

    /// <summary>Called when any building was removed from the island.</summary>
    protected virtual void OnBuildingRemoved(IBuilding building, IslandId islandId)
    {
        if (building != Building)
            return;
        ClearBuilding();
        if (TryFindBuilding())
        {
            TakeBuilding(Building!);
            SetState(CurrentState);
        }
        else
        {
            Stop();
        }
    }

    private bool TryFindBuilding()
    {
        if (Building != null && (CurrentIsland?.GridObjectCollection.Buildings.Contains(Building) != true || !BuildingPredicate(Building)))
            Building = null;

        // No other building hides the one in front.
        Building ??= CurrentIsland?.GridObjectCollection.FindBuildings<TBuilding>(BuildingPredicate)
            .MaxBy(building => building.Area.Index.U + building.Area.Index.V);
        return Building != null;
    }

    private void ClearBuilding()
    {
        if (Building is not { } building)
            return;
        Building = null;
        ReleaseBuilding(building);
    }
}
