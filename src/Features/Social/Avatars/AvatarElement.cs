using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>A portrait or background for the player's avatar. Free ones are unlocked from the start; the others can be bought.</summary>
public abstract class AvatarElement : IStorable
{
    private const string IsUnlockedKey = "IsUnlocked";

    private readonly StorageDictionary _storage;
    private readonly AvatarElementProperties _properties;
    private readonly Balance _balance;

    protected AvatarElement(StorageDictionary storage, AvatarElementProperties properties, Balance balance)
    {
        (_storage, _properties, _balance) = (storage, properties, balance);
        IsUnlocked = properties.IsUnlockedByDefault || storage.Get(IsUnlockedKey, false);
    }

    public event Action? StateChangedEvent;

    public string Identifier => _properties.Identifier;

    public Currency CurrencyCost => _properties.CurrencyCost;

    public bool IsUnlocked { get; private set; }

    protected abstract CurrenciesSpentReason SpendReason { get; }

    public void PurchaseWithCurrency(Action onSuccess) => _balance.SpendCurrencies(CurrencyCost, SpendReason, isPaid =>
    {
        if (!isPaid)
            return;
        IsUnlocked = true;
        StateChangedEvent?.Invoke();
        onSuccess();
    }, isForSale: () => !IsUnlocked);

    public StorageDictionary Serialize()
    {
        _storage.Set(IsUnlockedKey, IsUnlocked);
        return _storage;
    }
}

public sealed class AvatarPortrait(StorageDictionary storage, AvatarPortraitProperties properties, Balance balance)
    : AvatarElement(storage, properties, balance)
{
    public AvatarPortraitType PortraitType => properties.PortraitType;

    protected override CurrenciesSpentReason SpendReason => CurrenciesSpentReason.AvatarPortrait;
}

public sealed class AvatarBackground(StorageDictionary storage, AvatarBackgroundProperties properties, Balance balance)
    : AvatarElement(storage, properties, balance)
{
    public AvatarBackgroundType BackgroundType => properties.BackgroundType;

    protected override CurrenciesSpentReason SpendReason => CurrenciesSpentReason.AvatarBackground;
}
