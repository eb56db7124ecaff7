using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>Creates the expansion blocks of an island's map, and updates the neighbours of a block when it is unlocked.</summary>
/// <typeparam name="TBlock">The class of the blocks, which depends on the kind of island.</typeparam>
public abstract class ExpansionManagerBase<TBlock> : IExpansionManager<TBlock>
    where TBlock : ExpansionBlockBase
{
    private readonly StorageDictionary _storage;
    private readonly IsometricGrid _isometricGrid;
    private readonly ExpansionCostManager _expansionCostManager;
    private readonly Dictionary<GridIndex, TBlock> _blocks = [];
    private readonly List<TBlock> _allBlocks;
    private SurfaceType _unlockedSurfaceTypes;

    protected ExpansionManagerBase(
        StorageDictionary storage, IslandSetup islandSetup, ExpansionBlockDependencies dependencies,
        Func<StorageDictionary, IslandSetupExpansion, TBlock> createBlock)
    {
        _storage = storage;
        _isometricGrid = dependencies.IsometricGrid;
        _expansionCostManager = dependencies.ExpansionCostManager;
        foreach (var expansion in islandSetup.Expansions)
        {
            var block = createBlock(storage.GetStorageDict(ExpansionUtilities.GetExpansionStorageKey(expansion.Index)), expansion);
            block.IsPlayerUnlockableChangedEvent += changed => ExpansionCanUnlockChangedEvent?.Invoke(changed);
            block.UnlockedEvent += OnUnlocked;
            block.ChestChangedEvent += (changed, old, chest) => ExpansionChestChangedEvent?.Invoke(changed, old, chest);
            _blocks[expansion.Index] = block;
        }
        _allBlocks = [.. _blocks.Values.OrderBy(block => block.ExpansionIndex.U).ThenBy(block => block.ExpansionIndex.V)];
        if (_allBlocks.Count > 0)
            WarnOfMissingTiles();
        _allBlocks.FindAll(block => block.Unlocked).ForEach(AddSurfaceTypes);
        _isometricGrid.GridObjectRemovedEvent += OnGridObjectRemoved;
    }

    public event Action<IExpansionBlock, Currency>? ExpansionUnlockedEvent;

    public event Action<IExpansionBlock>? ExpansionCanUnlockChangedEvent;

    public event Action<IExpansionBlock, ExpansionChest?, ExpansionChest?>? ExpansionChestChangedEvent;

    public IReadOnlyList<TBlock> AllExpansionBlocks => _allBlocks;

    public int NumberOfUnlockedElements => _allBlocks.Sum(block => block.NumberOfUnlockedElements);

    public int NumberOfUsedElements => _allBlocks.Sum(block => block.NumberOfUsedElements);

    /// <summary>Whether any expansion is for sale now.</summary>
    public bool HasExpansionsLeft => _allBlocks.Exists(block => block.IsPlayerUnlockable);

    /// <summary>The number of unlocked expansions, without those that come with the island.</summary>
    public int NumberOfBoughtExpansions => _allBlocks.Count(block => block.Unlocked && IsForSale(block));

    /// <summary>The number of all expansions with buildable tiles, without those that come with the island.</summary>
    public int NumberOfExpansionsWithBuildableTiles => _allBlocks.Count(IsForSale);

    public int NumberOfUnlockedExpansions => _allBlocks.Count(block => block.Unlocked && block.BuildableIndices.Count > 0);

    public int GetLockedExpansionCount() => _allBlocks.Count(block => !block.Unlocked);

    public TBlock? GetBlockForWorldIndex(GridIndex index) => GetBlockForExpansionIndex(ExpansionUtilities.GetExpansionIndex(index));

    public TBlock? GetBlockForExpansionIndex(GridIndex expansionIndex) => _blocks.GetValueOrDefault(expansionIndex);

    public bool HasUnlockedSurfaceType(SurfaceType surfaceType) => (_unlockedSurfaceTypes & surfaceType) != SurfaceType.None;

    public bool IsAreaUnlocked(GridArea area)
    {
        foreach (var index in area.Indices)
        {
            if (GetBlockForWorldIndex(index) is not { Unlocked: true })
                return false;
        }
        return true;
    }

    public TBlock? GetClosestExpansionBlock(GridPoint point) => _allBlocks
        .FindAll(block => block is { IsPlayerUnlockable: true, BuySign: not null })
        .MinElement(block => block.BuySign!.Area.Center.DistanceTo(point));

    public void UpdateExpansionBlocks() => _allBlocks.ForEach(UpdateBlock);

    public StorageDictionary Serialize()
    {
        foreach (var block in _allBlocks)
            _storage.Set(ExpansionUtilities.GetExpansionStorageKey(block.ExpansionIndex), block);
        return _storage;
    }

    private void WarnOfMissingTiles()
    {
        const int SizeU = ExpansionUtilities.BlockSizeU, SizeV = ExpansionUtilities.BlockSizeV;
        var (u, v) = (_allBlocks.Max(static block => block.ExpansionIndex.U) + 1, _allBlocks.Max(static block => block.ExpansionIndex.V) + 1);
        if (_isometricGrid.Size is var grid && (grid.U < u * SizeU || grid.V < v * SizeV))
            Log.Warning($"Grid size mismatch: {u} x {SizeU} > {grid.U} or {v} x {SizeV} > {grid.V}");
    }

    private static bool IsForSale(TBlock block) =>
        block.BuildableIndices.Count > 0 && block.IslandSetupExpansion is { InitiallyUnlocked: false, AutomaticallyUnlocked: false };

    private IEnumerable<TBlock> GetNeighbours(IExpansionBlock block) =>
        ExpansionUtilities.GetNeighbours(block.ExpansionIndex).Select(GetBlockForExpansionIndex).OfType<TBlock>();

    private void UpdateBlock(TBlock block) => block.UpdateBlock(GetNeighbours(block).Any(neighbour => neighbour.Unlocked));

    private void OnGridObjectRemoved(IGridObject gridObject)
    {
        if (gridObject is ExpansionChest chest)
            GetBlockForWorldIndex(chest.Area.Index)?.OnChestRemoved(chest);
    }

    // If a neighbour is unlocked automatically, this method is called again before it ends, so the neighbour's event is raised first.
    private void OnUnlocked(IExpansionBlock block, Currency spent)
    {
        if (spent.ToCurrencyType() is CurrencyType.Gold && spent.Value > 0)
            _expansionCostManager.IncrementGoldCostCounter();
        else
            _expansionCostManager.DecrementGoldCostCounter();
        foreach (var neighbour in GetNeighbours(block))
            UpdateBlock(neighbour);
        SceneryManager.RemoveSceneryFromExpansion(_isometricGrid, block, instant: false);
        AddSurfaceTypes(block);
        ExpansionUnlockedEvent?.Invoke(block, spent);
    }

    private void AddSurfaceTypes(IExpansionBlock block)
    {
        foreach (var index in block.BuildableIndices)
            _unlockedSurfaceTypes |= _isometricGrid.GetSurfaceType(index);
    }
}
