using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A park, a theatre or whatever else brings people together.</summary>
public sealed class CommunityBuilding(
    StorageDictionary storage, IHappinessBuildingProperties properties, BuildingDependencies dependencies, GridIndex index,
    BuildingObtainSource obtainSource)
    : HappinessBuilding(storage, properties, dependencies, index, obtainSource);
