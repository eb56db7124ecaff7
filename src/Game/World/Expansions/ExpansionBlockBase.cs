using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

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
    private ExpansionSign? _buySign;
    private ExpansionChest? _chest;
    private GridIndex _buySignIndex;
    private GridIndex _chestIndex;
    private bool _hasPlacedChest;
    private Currency _cashPrice;
    private Currency _goldPrice;

    protected ExpansionBlockBase(
        StorageDictionary storage, IslandSetupExpansion setup, ExpansionBlockDependencies dependencies, ExpansionChestProperties? chestProperties)
    {
        _storage = storage;
        _dependencies = dependencies;
        _chestProperties = chestProperties;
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

    /// <summary>Hands over the old and the new chest.</summary>
    public event Action<IExpansionBlock, ExpansionChest?, ExpansionChest?>? ChestChangedEvent;

    public IslandSetupExpansion IslandSetupExpansion { get; }

    public GridIndex ExpansionIndex => IslandSetupExpansion.Index;

    public GridArea GridArea { get; }

    public bool IsPlayerUnlockable { get; private set; }

    public bool Unlocked { get; private set; }

    public bool CanPurchase => !Unlocked && (IsPlayerUnlockable || IsAutoUnlockable);

    public IReadOnlyList<GridIndex> AvailableIndices { get; }

    public IReadOnlyList<GridIndex> BuildableIndices { get; }

    public int NumberOfUsedElements => BuildableIndices.Count(index => Grid.IsOccupied(index));

    public ExpansionSign? BuySign
    {
        get => _buySign ??= Grid.GetGridObject(_buySignIndex) as ExpansionSign;
        private set
        {
            _buySign = value;
            _buySignIndex = value?.Area.Index ?? GridIndex.Invalid;
        }
    }

    public ExpansionChest? Chest
    {
        get
        {
            if (_chest == null && Grid.GetGridObject(_chestIndex) is ExpansionChest chest)
                FollowChest(chest);
            return _chest;
        }
        private set
        {
            var old = _chest;
            if (old == value)
                return;
            FollowChest(value);
            _chestIndex = value?.Area.Index ?? GridIndex.Invalid;
            ChestChangedEvent?.Invoke(this, old, value);
        }
    }

    public Currency CashPrice
    {
        get
        {
            if (!_cashPrice.IsValid)
                CalculatePrices();
            return _cashPrice;
        }
    }

    public Currency GoldPrice
    {
        get
        {
            if (!_goldPrice.IsValid)
                CalculatePrices();
            return _goldPrice;
        }
    }

    protected abstract CurrenciesSpentReason CurrenciesSpentReason { get; }

    protected virtual bool CanPlaceExpansionChest =>
        IslandSetupExpansion.ExpansionChestType != ExpansionChestType.None && !_hasPlacedChest && Chest == null && _chestProperties != null;

    private IsometricGrid Grid => _dependencies.IsometricGrid;

    private bool IsVisiting => _dependencies.IsVisiting;

    private bool IsAutoUnlockable => IslandSetupExpansion.Unlockable
        && (IslandSetupExpansion.PortalUnlockable || IslandSetupExpansion.InitiallyUnlocked || IslandSetupExpansion.AutomaticallyUnlocked);

    public bool OnPressed()
    {
        if (IsVisiting)
            return true;
        if (!IsPlayerUnlockable)
            return false;
        _dependencies.PopupManager.RequestInActiveSequence(new BuyExpansionPopupRequest(this));
        return true;
    }

    public void TryPurchase(Currency toSpend)
    {
        if (!CanPurchase)
            return;
        if (!toSpend.IsValid || toSpend.Value <= 0)
        {
            Unlock(toSpend);
            return;
        }
        _dependencies.Balance.SpendCurrencies(toSpend, CurrenciesSpentReason, isPaid =>
        {
            // The answer may come from a popup, long after a portal has opened the land.
            if (isPaid && !Unlocked)
                Unlock(toSpend);
        });
    }

    public bool TryPortalUnlock()
    {
        if (Unlocked || !IslandSetupExpansion.PortalUnlockable)
            return false;
        Unlock(Currency.Invalid);
        return true;
    }

    /// <summary>Follows what happened around it: it may open, come up for sale, get a sign or a chest.</summary>
    public void UpdateBlock(bool areNeighboursUnlocked)
    {
        if (!IslandSetupExpansion.Unlockable)
            return;
        if (!Unlocked)
        {
            if (IslandSetupExpansion.InitiallyUnlocked || (IslandSetupExpansion.AutomaticallyUnlocked && areNeighboursUnlocked))
                Unlock(Currency.Invalid);
            else
                SetPlayerUnlockable(areNeighboursUnlocked && !IsVisiting);
        }
        UpdateChest();
        UpdateBuySign();
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(UnlockedKey, Unlocked);
        _storage.Set(PlacedChestKey, _hasPlacedChest);
        _storage.SetGridIndex(BuySignIndexKey, _buySignIndex);
        _storage.SetGridIndex(ChestIndexKey, _chestIndex);
        SetPrice(CashPriceKey, _cashPrice);
        SetPrice(GoldPriceKey, _goldPrice);
        return _storage;

        void SetPrice(string key, Currency price)
        {
            if (price.IsValid)
                _storage.Set(key, price);
            else
                _storage.Remove(key);
        }
    }

    public override string ToString() => $"[ExpansionBlock: ExpansionIndex={ExpansionIndex}, GridArea={GridArea}, Unlocked={Unlocked}]";

    private void CalculatePrices() => (_cashPrice, _goldPrice) = _dependencies.ExpansionCostManager.CalculateCost(BuildableIndices.Count, GridArea);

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
        if (!IsPlayerUnlockable)
        {
            BuySign?.Destroy();
            BuySign = null;
        }
        else if (BuySign == null)
        {
            BuySign = TryPlace<ExpansionSign>(_dependencies.ExpansionSignProperties, ExpansionUtilities.SortByDistanceToCentre(BuildableIndices));
        }
    }

    private void UpdateChest()
    {
        if (!CanPlaceExpansionChest || IsVisiting)
            return;
        Chest = TryPlace<ExpansionChest>(_chestProperties!, ExpansionUtilities.GetExpansionChestIndexCandidates(this));
        _hasPlacedChest = Chest != null;
        if (!_hasPlacedChest)
        {
            Log.Warning(
                $"Failed to place expansion chest on expansion ({ExpansionIndex}). Make sure there is at least an {_chestProperties!.Size} area available.");
        }
    }

    private void FollowChest(ExpansionChest? chest)
    {
        if (_chest != null)
            _chest.CollectedEvent -= OnChestCollected;
        _chest = chest;
        if (_chest != null)
            _chest.CollectedEvent += OnChestCollected;
    }

    private void OnChestCollected(Reward reward) => Chest = null;

    private T? TryPlace<T>(GridTileProperties properties, IEnumerable<GridIndex> centers)
        where T : class, IGridObject
    {
        foreach (var center in centers)
        {
            var frontCorner = center + new GridIndex((int)MathF.Round(properties.Size.U / 2f), (int)MathF.Round(properties.Size.V / 2f));
            if (TryClear(new GridArea(frontCorner, properties.Size))
                && _dependencies.BuildingBuilder.CreateAutoPlacedGridTile<T>(properties, frontCorner) is { } placed)
                return placed;
        }
        return null;
    }

    // Scenery makes room, nothing else does.
    private bool TryClear(GridArea area)
    {
        if (!GridArea.IsWithinBounds(area))
            return false;
        var occupants = Grid.GetGridObjects(area);
        if (!occupants.All(occupant => occupant is Scenery))
            return false;
        foreach (var scenery in occupants)
            scenery.Destroy();
        return true;
    }
}
