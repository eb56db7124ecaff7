using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Persistence;

public static class StorageDictionaryExtensions
{
    /// <summary>The stored reward, or an empty one.</summary>
    public static Reward GetReward(this StorageDictionary storage, string key, BuildingPropertiesList buildings) =>
        storage.GetOrCreateModel(key, node => new Reward(node, buildings), () => new Reward());
}
