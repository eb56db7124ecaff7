using System.Globalization;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tutorial;

/// <summary>Saves how many keys the player had when a tutorial last pointed to a treasure chest.</summary>
public sealed class ShownForCurrencyBalances(StorageDictionary storage) : IStorable
{
    public const string StorageKey = "ShownForCurrencyBalancesKey";

    /// <summary>The saved number of keys; 0 if no tutorial has pointed to this chest yet.</summary>
    public long this[TreasureChestType chest, CurrencyType currency]
    {
        get => storage.Get(GetStorageKey(chest, currency), 0L);
        set => storage.Set(GetStorageKey(chest, currency), value);
    }

    public bool ChestTypeHasCurrencies(TreasureChestType chest) => GetCurrencies(chest).Any();

    public StorageDictionary Serialize() => storage;

    public override string ToString() => string.Concat(TreasureChestManager.PaidChestTypes.Where(ChestTypeHasCurrencies).Select(chest =>
        $"{chest}\n{string.Concat(GetCurrencies(chest).Select(currency =>
            string.Create(CultureInfo.InvariantCulture, $"{currency}: {this[chest, currency]}\n")))}\n"));

    private static string GetStorageKey(TreasureChestType chest, CurrencyType currency) => $"{(int)chest}_{(int)currency}";

    private IEnumerable<CurrencyType> GetCurrencies(TreasureChestType chest) =>
        Enum.GetValues<CurrencyType>().Where(currency => storage.Contains(GetStorageKey(chest, currency)));
}
