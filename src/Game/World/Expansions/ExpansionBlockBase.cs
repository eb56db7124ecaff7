using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <inheritdoc cref="IExpansionBlock"/>
public abstract class ExpansionBlockBase : IExpansionBlock
{
    private const string UnlockedKey = "Unlocked";
    private const string PlacedChestKey = "PlacedChest";
    private const string BuySignIndexKey = "BuySignIndex";
    private const string ChestIndexKey = "ChestIndex";
    private const string CashPriceKey = "CashPrice";
    private const string GoldPriceKey = "InstantPrice";

    private readonly StorageDictionary _storage;
    private readonly ExpansionBlockDependencies _dependencies;
    private readonly ExpansionChestProperties? _chestProperties;
    private GridIndex _buySignIndex;
    private GridIndex _chestIndex;
    private bool _hasPlacedChest;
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

    /// <summary>Raised with the old and the new chest.</summary>
    public event Action<IExpansionBlock, ExpansionChest?, ExpansionChest?>? ChestChangedEvent;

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

    public ExpansionSign? BuySign => Grid.GetGridObject(_buySignIndex) as ExpansionSign;

    public ExpansionChest? Chest => Grid.GetGridObject(_chestIndex) as ExpansionChest;

    public Currency CashPrice => Prices.Cash;

    public Currency GoldPrice => Prices.Gold;

    public Currency SaleCashPrice => GetSalePrice(CashPrice);

    public Currency SaleGoldPrice => GetSalePrice(GoldPrice);

    public IDiscountEvent? Sale => FindSale(Currency.CashCurrency(1)) ?? FindSale(Currency.GoldCurrency(1));

    protected abstract CurrenciesSpentReason CurrenciesSpentReason { get; }

    protected virtual bool CanDestroyBuySign => !IsPlayerUnlockable && BuySign != null;

    protected virtual bool CanPlaceExpansionChest =>
        IslandSetupExpansion.ExpansionChestType != ExpansionChestType.None && !_hasPlacedChest && _chestProperties != null;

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

    public void TryPurchase(Currency toSpend)
    {
        if (!CanPurchase)
            return;
        if (toSpend is { IsValid: true, Value: > 0 })
            _dependencies.Balance.SpendCurrencies(
                toSpend, CurrenciesSpentReason, OnPaid, isForSale: () => CanPurchase && (toSpend == SaleCashPrice || toSpend == SaleGoldPrice));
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

    /// <summary>Called when the chest has left the grid.</summary>
    public void OnChestRemoved(ExpansionChest chest)
    {
        _chestIndex = GridIndex.Invalid;
        ChestChangedEvent?.Invoke(this, chest, null);
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(UnlockedKey, Unlocked);
        _storage.Set(PlacedChestKey, _hasPlacedChest);
        _storage.SetGridIndex(BuySignIndexKey, _buySignIndex);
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

    private void UpdateBuySign()
    {
        if (CanDestroyBuySign)
            BuySign!.Destroy();
        else if (IsPlayerUnlockable && BuySign == null)
            _buySignIndex = Place<ExpansionSign>(
                _dependencies.GridTilePropertiesList.ExpansionSignProperties, ExpansionUtilities.GetExpansionSignIndexCandidates(BuildableIndices));
    }

    private void UpdateChest()
    {
        if (!CanPlaceExpansionChest)
            return;

        // Prefers positions that aren't in front of a port, because a chest there would be in the way of the ferry.
        var ports = Grid.FindGridObjects(static tile => tile is PortalBuilding).ToList();
        _chestIndex = Place<ExpansionChest>(
            _chestProperties!,
            ExpansionUtilities.GetExpansionChestIndexCandidates(this).OrderBy(tile => ports.Exists(port => IsInFront(port, tile))));
        _hasPlacedChest = Chest != null;
        if (_hasPlacedChest)
            ChestChangedEvent?.Invoke(this, null, Chest);
        else
            Log.Warning(
                $"Failed to place expansion chest on expansion ({ExpansionIndex}). "
                + $"Make sure there is at least an {_chestProperties!.Size} area available.");
    }

    private static bool IsInFront(IGridObject port, GridIndex tile) =>
        port.Area.IsWithinBounds(port.IsFlipped ? tile with { V = port.Area.Index.V } : tile with { U = port.Area.Index.U });

    private GridIndex Place<T>(IAutoPlacedGridTileProperties properties, IEnumerable<GridIndex> centers)
        where T : class, IGridObject
    {
        foreach (var center in centers)
        {
            var frontCorner = center + new GridIndex((int)MathF.Round(properties.Size.U / 2f), (int)MathF.Round(properties.Size.V / 2f));
            if (TryClear(new GridArea(frontCorner, properties.Size))
                && _dependencies.BuildingBuilder.CreateAutoPlacedGridTile<T>(properties, frontCorner) != null)
            {
                return frontCorner;
            }
        }
        return GridIndex.Invalid;
    }

    // Removes scenery from the area. Fails if anything else stands there.
    private bool TryClear(GridArea area)
    {
        var occupants = Grid.GetGridObjects(area);
        if (!GridArea.IsWithinBounds(area) || !occupants.All(occupant => occupant is Scenery))
            return false;
        foreach (var scenery in occupants)
            scenery.Destroy();
        return true;
    }
}
