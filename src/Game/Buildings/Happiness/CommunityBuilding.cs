using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A public building that adds happiness, such as a park or a theatre.</summary>
public sealed class CommunityBuilding(
    StorageDictionary storage, IHappinessBuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
    BuildingObtainSource obtainSource)
    : HappinessBuilding(storage, properties, dependencies, index, obtainSource);
