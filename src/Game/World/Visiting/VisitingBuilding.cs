using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>A building on the island of another player, which visitors can look at and click.</summary>
public class VisitingBuilding(StorageDictionary storage, BuildingProperties properties, GridIndex index)
    : GridTile<VisitingIsland>(storage, properties, index)
{
    private const string AccessoryIndexKey = "AccessoryIndex", LevelKey = "level";

    public BuildingProperties BuildingProperties => properties;

    /// <summary>Limited to the known levels, because another version of the game may have more.</summary>
    public int CurrentLevel { get; } = Math.Clamp(storage.Get(LevelKey, 1), 0, properties.MaximumLevel);

    public int AccessoryIndex { get; } = storage.Get(AccessoryIndexKey, -1);

    public BuildingState BuildingState { get; } = storage.GetEnum(Building.StateKey, BuildingState.Preview);

    public override void OnPressed() => Island?.OnBuildingPressed(this);
}
