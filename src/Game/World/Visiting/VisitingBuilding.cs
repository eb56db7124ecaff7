using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>A building on the island of another player, which visitors can look at and click.</summary>
public class VisitingBuilding(StorageDictionary storage, BuildingProperties properties, GridIndex index)
    : GridTile<VisitingIsland>(storage, properties, index)
{
    private const string AccessoryIndexKey = "AccessoryIndex", LevelKey = "level";

    public event Action<BurningBuildingProgressor>? ProgressorSetEvent;

    public event Action<BurningBuildingProgressor>? ProgressorRemovedEvent;

    public BuildingProperties BuildingProperties => properties;

    public BuildingType BuildingType => properties.BuildingType;

    /// <summary>The fire on this building during an emergency, or null.</summary>
    public BurningBuildingProgressor? BurningBuildingProgressor { get; private set; }

    /// <summary>Limited to the known levels, because another version of the game may have more.</summary>
    public int CurrentLevel { get; } = Math.Clamp(storage.Get(LevelKey, 1), 0, properties.MaximumLevel);

    public AccessoryIndexUsage AccessoryIndexUsage { get; } = new(properties, storage.Get(AccessoryIndexKey, -1));

    public BuildingState BuildingState { get; } = storage.GetEnum(Building.StateKey, BuildingState.Preview);

    public override void OnPressed() => Island?.OnBuildingPressed(this);

    public void SetBurningBuildingProgressor(BurningBuildingProgressor progressor)
    {
        if (BurningBuildingProgressor == progressor)
            return;
        BurningBuildingProgressor = progressor;
        ProgressorSetEvent?.Invoke(progressor);
    }

    public void RemoveBurningBuildingProgressor()
    {
        if (BurningBuildingProgressor is not { } removed)
            return;
        BurningBuildingProgressor = null;
        ProgressorRemovedEvent?.Invoke(removed);
    }
}
