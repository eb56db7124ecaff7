using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>Saves how many keys the player had when a tutorial last pointed to a treasure chest.</summary>
public sealed class ShownForCurrencyBalances(StorageDictionary storage) : IStorable
{
    public const string StorageKey = "ShownForCurrencyBalancesKey";

    /// <summary>Returns the saved number of keys, or null if no tutorial has pointed to this chest yet.</summary>
    public long? Find(TreasureChestType chest, CurrencyType currency) =>
        storage.Contains(GetStorageKey(chest, currency)) ? storage.Get(GetStorageKey(chest, currency), 0L) : null;

    public void Set(TreasureChestType chest, CurrencyType currency, long amount) => storage.Set(GetStorageKey(chest, currency), amount);

    public StorageDictionary Serialize() => storage;

    private static string GetStorageKey(TreasureChestType chest, CurrencyType currency) => $"{(int)chest}_{(int)currency}";
}
