using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A tutorial about one building of the open island, the only one that the player may touch meanwhile.</summary>
public abstract class BuildingTutorial<TProperties, TState, TBuilding>(TutorialDependencies dependencies)
    : Tutorial<TProperties, TState, Island>(dependencies), IBuildingInputFilter
    where TProperties : TutorialProperties
    where TState : struct, Enum
    where TBuilding : class, IBuilding
{
    private const float MostHidden = 0.3f;

    /// <summary>Known while the tutorial runs, and when it could begin.</summary>
    public TBuilding? Building { get; private set; }

    protected override bool HasMetHardStartRequirements => base.HasMetHardStartRequirements && TryFindBuilding();

    /// <summary>Whether its building may be tapped now.</summary>
    protected abstract bool CanInteractWithBuildings { get; }

    public bool CanInteractWithGrid() => true;

    public virtual bool CanInteractWithBuilding(IGridObject gridObject) => gridObject == Building && CanInteractWithBuildings;

    /// <summary>Whether a building is one that the tutorial could be about.</summary>
    protected abstract bool BuildingPredicate(TBuilding building);

    /// <summary>The tutorial is about this building from now on: whoever follows it subscribes here.</summary>
    protected virtual void TakeBuilding(TBuilding building)
    {
    }

    /// <summary>The opposite of <see cref="TakeBuilding"/>.</summary>
    protected virtual void ReleaseBuilding(TBuilding building)
    {
    }

    protected override void OnIslandOpened(Island island)
    {
        island.BuildingRemovedEvent += OnBuildingRemoved;

        // Since it could begin, others may have been built before the one that it had found.
        Building = null;
        if (TryFindBuilding())
            TakeBuilding(Building!);
        else
            Stop();
    }

    protected override void OnIslandClosed(Island island)
    {
        island.BuildingRemovedEvent -= OnBuildingRemoved;
        Forget();
    }

    /// <summary>Any building has left the island.</summary>
    protected virtual void OnBuildingRemoved(IBuilding building, IslandId islandId)
    {
        if (building != Building)
            return;
        Forget();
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
        Building ??= CurrentIsland == null ? null : FindBuilding(CurrentIsland.GridObjectCollection);
        return Building != null;
    }

    // What stands behind another house is hard to see.
    private TBuilding? FindBuilding(GridObjectCollection town)
    {
        var candidates = town.FindBuildings<TBuilding>(BuildingPredicate);
        return candidates.Find(building => town.Buildings.All(other => new Silhouette(building.Area).GetHiddenShare(new Silhouette(other.Area)) < MostHidden))
            ?? candidates.FirstOrDefault();
    }

    private void Forget()
    {
        if (Building is not { } building)
            return;
        Building = null;
        ReleaseBuilding(building);
    }
}
