using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

public sealed class DecorationBuilding(
    StorageDictionary storage, DecorationBuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
    BuildingObtainSource obtainSource)
    : HappinessBuilding(storage, properties, dependencies, index, obtainSource);
