using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Persistence;

/// <summary>Reads values of the game. If there is none, the result is the empty or invalid value, which isn't stored.</summary>
public static class StorageDictionaryExtensions
{
    public static Currency GetCurrency(this StorageDictionary storage, string key) =>
        storage.GetOrCreateModel(key, node => new Currency(node), () => Currency.Invalid);

    public static Currencies GetCurrencies(this StorageDictionary storage, string key) =>
        storage.GetOrCreateModel(key, node => new Currencies(node), () => new Currencies());

    public static Reward GetReward(this StorageDictionary storage, string key, BuildingPropertiesList buildings) =>
        storage.GetOrCreateModel(key, node => new Reward(node, buildings), () => new Reward());

    public static GridIndex GetGridIndex(this StorageDictionary storage, string key) =>
        storage.GetOrCreateModel(key, node => new GridIndex(node), () => GridIndex.Invalid);

    /// <summary>Stores the tile. If it is invalid, removes the key.</summary>
    public static void SetGridIndex(this StorageDictionary storage, string key, GridIndex index) =>
        storage.SetOrRemove(key, index, remove: index.IsInvalid);

    /// <summary>The saved version, or the current one if there is none. Early saves contain zeros.</summary>
    public static QVBGameVersion GetVersion(this StorageDictionary storage, string key) =>
        storage.GetModelOrDefault(key, node => new QVBGameVersion(node)) is { Major: > 0 } version ? version : QVBGameVersion.GetCurrentVersion();
}
