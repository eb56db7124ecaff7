using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>A portrait or background that the player can select.</summary>
public interface IAvatarElement
{
    event Action? StateChangedEvent;

    string Identifier { get; }

    bool IsUnlocked { get; }

    Currency CurrencyCost { get; }

    /// <summary>
    /// Makes it a part of the player's avatar, if it is unlocked. Other players see it after <see cref="AvatarsModule.SyncWithServer"/>.
    /// </summary>
    void SetSelected();
}

/// <summary>A portrait or background for the player's avatar. Free ones are unlocked from the start; the others can be bought.</summary>
public abstract class AvatarElement : IAvatarElement, IStorable
{
    private const string IsUnlockedKey = "IsUnlocked";

    private readonly StorageDictionary _storage;
    private readonly AvatarElementProperties _properties;
    private readonly Balance _balance;

    protected AvatarElement(StorageDictionary storage, AvatarElementProperties properties, Balance balance)
    {
        _storage = storage;
        _properties = properties;
        _balance = balance;
        IsUnlocked = properties.IsUnlockedByDefault || storage.Get(IsUnlockedKey, false);
    }

    public event Action? StateChangedEvent;

    public string Identifier => _properties.Identifier;

    public Currency CurrencyCost => _properties.CurrencyCost;

    public bool IsUnlocked { get; private set; }

    protected abstract CurrenciesSpentReason SpendReason { get; }

    public void SetSelected()
    {
        if (IsUnlocked)
            OnSelected();
    }

    public void SetUnlocked()
    {
        IsUnlocked = true;
        StateChangedEvent?.Invoke();
    }

    public void PurchaseWithCurrency(Action onSuccess) => _balance.SpendCurrencies(CurrencyCost, SpendReason, isPaid =>
    {
        if (!isPaid)
            return;
        SetUnlocked();
        onSuccess();
    }, isForSale: () => !IsUnlocked);

    public StorageDictionary Serialize()
    {
        _storage.Set(IsUnlockedKey, IsUnlocked);
        return _storage;
    }

    protected abstract void OnSelected();
}

public sealed class AvatarPortrait(
    StorageDictionary storage, AvatarPortraitProperties properties, Balance balance, Action<AvatarPortrait> onSelected)
    : AvatarElement(storage, properties, balance)
{
    public AvatarPortraitType PortraitType => properties.PortraitType;

    protected override CurrenciesSpentReason SpendReason => CurrenciesSpentReason.AvatarPortrait;

    protected override void OnSelected() => onSelected(this);
}

public sealed class AvatarBackground(
    StorageDictionary storage, AvatarBackgroundProperties properties, Balance balance, Action<AvatarBackground> onSelected)
    : AvatarElement(storage, properties, balance)
{
    public AvatarBackgroundType BackgroundType => properties.BackgroundType;

    protected override CurrenciesSpentReason SpendReason => CurrenciesSpentReason.AvatarBackground;

    protected override void OnSelected() => onSelected(this);
}
