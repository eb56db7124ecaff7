using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>A building of another player. It can be looked at, and helped.</summary>
public class VisitingBuilding(StorageDictionary storage, BuildingProperties properties, GridIndex index)
    : GridTile<VisitingIsland>(storage, properties, index)
{
    private const string AccessoryIndexKey = "AccessoryIndex", LevelKey = "level";

    public BuildingProperties BuildingProperties => properties;

    /// <summary>Another version of the game may know higher ones.</summary>
    public int CurrentLevel { get; } = Math.Clamp(storage.Get(LevelKey, 1), 0, properties.MaximumLevel);

    public int AccessoryIndex { get; } = storage.Get(AccessoryIndexKey, -1);

    public BuildingState BuildingState { get; } = storage.GetEnum(Building.StateKey, BuildingState.Preview);

    public override void OnPressed() => Island?.OnBuildingPressed(this);
}
