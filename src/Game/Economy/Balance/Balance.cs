using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Economy;

/// <summary>
/// Holds the currencies of the player. Every change creates a new <see cref="Currencies"/> object, so listeners may keep the old one.
/// Currencies of events are accepted only while the event has registered them.
/// </summary>
public sealed partial class Balance(StorageDictionary storage, XPLevelsProperties levels, PopupManager popupManager, GameStats gameStats)
    : IStorable
{
    private const string BalanceStorageKey = "Balance";
    private const string EarnedStorageKey = "Earned";
    private const string SpentStorageKey = "Spent";
    private const string RegisteredCurrenciesKey = "RegisteredCurrencies";

    /// <summary>The currencies that are always accepted.</summary>
    public static readonly IReadOnlySet<CurrencyType> DefaultCurrencyTypes = new HashSet<CurrencyType>
    {
        CurrencyType.Cash, CurrencyType.Gold, CurrencyType.XP, CurrencyType.LevelUp, CurrencyType.LevelPercentage,
        CurrencyType.SilverKey, CurrencyType.GoldKey, CurrencyType.DiamondKey,
        CurrencyType.WoodenTreasureChest, CurrencyType.SilverTreasureChest, CurrencyType.GoldTreasureChest,
        CurrencyType.DiamondTreasureChest,
        CurrencyType.Token, CurrencyType.Shovel,
        CurrencyType.Crane, CurrencyType.Crane12h, CurrencyType.Crane18h, CurrencyType.Crane24h, CurrencyType.Crane48h,
        CurrencyType.Crane72h,
        CurrencyType.FriendPoint,
    };

    private readonly HashSet<CurrencyType> _registeredCurrencyTypes = [.. storage.GetEnums<CurrencyType>(RegisteredCurrenciesKey)];
    private Currencies _balance = storage.GetCurrencies(BalanceStorageKey);
    private Currencies _earned = storage.GetCurrencies(EarnedStorageKey);
    private Currencies _spent = storage.GetCurrencies(SpentStorageKey);

    /// <summary>Raised with the old and the new balance, and with how a gain is shown.</summary>
    public event Action<Currencies, Currencies, FlyingCurrenciesData>? BalanceChangedEvent;

    /// <summary>Raised with the amounts that were earned, even if the balance couldn't take all of them.</summary>
    public event Action<Currencies, CurrenciesEarnedReason>? CurrenciesEarnedEvent;

    public static bool IsDefaultCurrency(CurrencyType type) => DefaultCurrencyTypes.Contains(type);

    public long GetValue(CurrencyType type) => _balance.GetValue(type);

    public long GetValue(string name) => _balance.GetValue(name);

    public Currency GetCurrency(CurrencyType type) => _balance.GetCurrency(type);

    public Currency GetCurrency(string name) => _balance.GetCurrency(name);

    /// <summary>The amount that the player has spent since the beginning of the game.</summary>
    public long GetTotalSpent(CurrencyType type) => _spent.GetValue(type);

    /// <inheritdoc cref="GetTotalSpent(CurrencyType)"/>
    public long GetTotalSpent(string name) => _spent.GetValue(name);

    public Currency MissingCurrency(Currency cost) => _balance.MissingCurrency(cost);

    public Currencies MissingCurrencies(Currencies cost) => _balance.MissingCurrencies(cost);

    public bool CanAfford(Currency cost) => MissingCurrency(cost).Value <= 0;

    public bool CanAfford(Currencies cost) => cost.All(CanAfford);

    public bool IsCurrencyRegistered(CurrencyType type) => IsDefaultCurrency(type) || _registeredCurrencyTypes.Contains(type);

    public bool IsCurrencyRegistered(string name) => IsCurrencyRegistered(name.ToCurrencyType());

    public void RegisterCurrency(CurrencyType type)
    {
        if (IsDefaultCurrency(type))
            Log.Error($"Cannot register a default currency type: {type}");
        else
            _registeredCurrencyTypes.Add(type);
    }

    /// <summary>Stops accepting the currency of an event. The player loses the remaining amount.</summary>
    public void DeregisterCurrency(CurrencyType type)
    {
        if (IsDefaultCurrency(type))
        {
            Log.Error($"Cannot deregister a default currency type: {type}");
            return;
        }
        _registeredCurrencyTypes.Remove(type);
        _balance = _balance.Filter(type);
        _earned = _earned.Filter(type);
        _spent = _spent.Filter(type);
    }

    public void EarnCurrencies(Currency currency, CurrenciesEarnedReason reason, FlyingCurrenciesData? flyingData = null)
    {
        if (currency.IsValid)
            EarnCurrencies(new Currencies(currency), reason, flyingData);
        else
            Log.Error($"Earned an invalid currency ({currency}) from {reason}.");
    }

    /// <summary>
    /// Adds what the player can hold. Experience beyond the last level and currencies of other events are lost.
    /// </summary>
    public void EarnCurrencies(Currencies currencies, CurrenciesEarnedReason reason, FlyingCurrenciesData? flyingData = null)
    {
        var credited = GetCreditable(currencies, reason);
        if (credited.KeyCount > 0)
        {
            var old = _balance;
            _balance = old + credited;
            _earned += credited;

            // The player has been paid, so the caller must be able to go on even if a listener fails. A shop then begins its next profit.
            Application.Guard(() => BalanceChangedEvent?.Invoke(old, _balance, flyingData ?? FlyingCurrenciesData.Default));
        }
        Application.Guard(() => gameStats.CurrenciesEarned(currencies, reason, _balance));
        Application.Guard(() => CurrenciesEarnedEvent?.Invoke(currencies, reason));
    }

    public StorageDictionary Serialize()
    {
        storage.Set(BalanceStorageKey, _balance);
        storage.Set(EarnedStorageKey, _earned);
        storage.Set(SpentStorageKey, _spent);
        storage.SetEnums(RegisteredCurrenciesKey, [.. _registeredCurrencyTypes]);
        return storage;
    }

    private bool IsAcceptable(Currency currency) => currency.Value >= 0 && IsCurrencyRegistered(currency.Name);

    private Currencies GetCreditable(Currencies currencies, CurrenciesEarnedReason reason)
    {
        var credited = new Currencies(currencies);
        credited.RemoveAll(currency =>
        {
            if (IsAcceptable(currency))
                return false;
            Log.Error($"Earned an invalid currency from {reason}. It will be removed: {currency}");
            return true;
        });
        if (credited.Contains(CurrencyType.XP))
        {
            var capacity = Math.Max(0, levels.MaxXP - GetValue(CurrencyType.XP));
            credited.SetValue(CurrencyType.XP.ToCurrencyString(), Math.Min(credited.GetValue(CurrencyType.XP), capacity));
        }
        return credited.WithoutEmpty();
    }
}
