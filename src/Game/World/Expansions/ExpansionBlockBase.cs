using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <inheritdoc cref="IExpansionBlock"/>
public abstract partial class ExpansionBlockBase : IExpansionBlock
{
    private const string UnlockedKey = "Unlocked";
    private const string PlacedChestKey = "PlacedChest";
    private const string BuySignIndexKey = "BuySignIndex";
    private const string ChestIndexKey = "ChestIndex";
    private const string CashPriceKey = "CashPrice";
    private const string GoldPriceKey = "InstantPrice";

    private readonly StorageDictionary _storage;
    private readonly ExpansionBlockDependencies _dependencies;
    private Currency _cashPrice;
    private Currency _goldPrice;

    protected ExpansionBlockBase(
        StorageDictionary storage, IslandSetupExpansion setup, ExpansionBlockDependencies dependencies)
    {
        _storage = storage;
        _dependencies = dependencies;
        _chestProperties = dependencies.GridTilePropertiesList.GetExpansionChestProperties(setup.ExpansionChestType);
        _hasPlacedChest = storage.Get(PlacedChestKey, false);
        _buySignIndex = storage.GetGridIndex(BuySignIndexKey);
        _chestIndex = storage.GetGridIndex(ChestIndexKey);
        _cashPrice = storage.GetCurrency(CashPriceKey);
        _goldPrice = storage.GetCurrency(GoldPriceKey);
        Unlocked = storage.Get(UnlockedKey, false);
        IslandSetupExpansion = setup;
        GridArea = ExpansionUtilities.GetArea(setup.Index);
        AvailableIndices = [.. GridArea.Indices.Where(index => Grid.GetSurfaceType(index) != SurfaceType.None)];
        BuildableIndices = [.. AvailableIndices.Where(Grid.IsBuildable)];
    }

    public event Action<IExpansionBlock, Currency>? UnlockedEvent;

    public event Action<IExpansionBlock>? IsPlayerUnlockableChangedEvent;

    public IslandSetupExpansion IslandSetupExpansion { get; }

    public GridIndex ExpansionIndex => IslandSetupExpansion.Index;

    public GridArea GridArea { get; }

    public bool IsPlayerUnlockable { get; private set; }

    public bool Unlocked { get; private set; }

    public bool CanPortalUnlock => !Unlocked && IslandSetupExpansion.PortalUnlockable;

    public bool CanPurchase => !Unlocked && (IsPlayerUnlockable || IsAutoUnlockable);

    public IReadOnlyList<GridIndex> AvailableIndices { get; }

    public IReadOnlyList<GridIndex> BuildableIndices { get; }

    public SurfaceType Ground => BuildableIndices.GroupBy(Grid.GetSurfaceType).MaxBy(surface => surface.Count())?.Key ?? SurfaceType.None;

    /// <summary>The number of buildable tiles, even if the block is locked.</summary>
    public int NumberOfUnlockedElements => BuildableIndices.Count;

    public int NumberOfUsedElements => BuildableIndices.Count(index => Grid.IsOccupied(index));

    public Currency CashPrice => Prices.Cash;

    public Currency GoldPrice => Prices.Gold;

    public Currency SaleCashPrice => GetSalePrice(CashPrice);

    public Currency SaleGoldPrice => GetSalePrice(GoldPrice);

    public IDiscountEvent? Sale => FindSale(Currency.CashCurrency(1)) ?? FindSale(Currency.GoldCurrency(1));

    protected abstract CurrenciesSpentReason CurrenciesSpentReason { get; }

    private IsometricGrid Grid => _dependencies.IsometricGrid;

    private (Currency Cash, Currency Gold) Prices
    {
        get
        {
            if (!_cashPrice.IsValid || !_goldPrice.IsValid)
                (_cashPrice, _goldPrice) = _dependencies.ExpansionCostManager.CalculateCost(BuildableIndices.Count, GridArea);
            return (_cashPrice, _goldPrice);
        }
    }

    private bool IsAutoUnlockable => IslandSetupExpansion is { Unlockable: true }
        and ({ PortalUnlockable: true } or { InitiallyUnlocked: true } or { AutomaticallyUnlocked: true });

    /// <summary>The number of buildable tiles that aren't water.</summary>
    public int GetBuildableLandCount() => BuildableIndices.Count(index => Grid.IsSurfaceType(index, SurfaceType.AnyTypeOfLand));

    public bool OnPressed()
    {
        if (!IsPlayerUnlockable)
            return false;
        _dependencies.PopupManager.RequestInActiveSequence(new BuyExpansionPopupRequest(this));
        return true;
    }

    public bool ContainsAnyGridObject() => Grid.ContainsGridObject();

    public void TryPurchase(Currency toSpend)
    {
        if (!CanPurchase)
            return;
        if (toSpend is { IsValid: true, Value: > 0 })
            _dependencies.Balance.SpendCurrencies(toSpend, CurrenciesSpentReason, OnPaid, isForSale: () => CanPurchase);
        else
            Unlock(toSpend);

        void OnPaid(bool isPaid)
        {
            if (isPaid)
                Unlock(toSpend);
        }
    }

    public bool TryPortalUnlock()
    {
        if (!CanPortalUnlock)
            return false;
        Unlock(Currency.Invalid);
        return true;
    }

    /// <summary>
    /// Updates the block after something around it has changed: the block may be unlocked automatically, come up for sale, or get a sign or
    /// a chest.
    /// </summary>
    public void UpdateBlock(bool areNeighboursUnlocked)
    {
        if (!IslandSetupExpansion.Unlockable)
            return;
        if (!Unlocked)
        {
            if (IslandSetupExpansion.InitiallyUnlocked || (IslandSetupExpansion.AutomaticallyUnlocked && areNeighboursUnlocked))
                Unlock(Currency.Invalid);
            else
                SetPlayerUnlockable(areNeighboursUnlocked);
        }
        UpdateChest();
        UpdateBuySign();
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(UnlockedKey, Unlocked);
        _storage.Set(PlacedChestKey, _hasPlacedChest);
        _storage.SetGridIndex(BuySignIndexKey, BuySign == null ? GridIndex.Invalid : _buySignIndex);
        _storage.SetGridIndex(ChestIndexKey, _chestIndex);
        _storage.SetOrRemove(CashPriceKey, _cashPrice, remove: !_cashPrice.IsValid);
        _storage.SetOrRemove(GoldPriceKey, _goldPrice, remove: !_goldPrice.IsValid);
        return _storage;
    }

    public override string ToString() => $"[ExpansionBlock: ExpansionIndex={ExpansionIndex}, GridArea={GridArea}, Unlocked={Unlocked}]";

    /// <summary>The event that currently lowers this price, or null.</summary>
    protected virtual IDiscountEvent? FindSale(ISales sales, Currency price) => null;

    private Currency GetSalePrice(Currency price) => price.ApplyDiscount(FindSale(price));

    private IDiscountEvent? FindSale(Currency price) => FindSale(_dependencies.Sales, price);

    private void SetPlayerUnlockable(bool isPlayerUnlockable)
    {
        if (IsPlayerUnlockable == isPlayerUnlockable)
            return;
        IsPlayerUnlockable = isPlayerUnlockable;
        IsPlayerUnlockableChangedEvent?.Invoke(this);
    }

    private void Unlock(Currency spent)
    {
        IsPlayerUnlockable = false;
        Unlocked = true;
        UpdateBuySign();
        UnlockedEvent?.Invoke(this, spent);
    }
}
