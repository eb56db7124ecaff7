using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>How the player gets land and islands, for which they save cash.</summary>
public partial class SensiblePlayer
{
    // The number of days for whose income the player is willing to save: for an island, for land that has room, for land on the way to an
    // island, and for land with a chest.
    private const double DaysForIsland = 1;
    private const double DaysForRoom = 0.7;
    private const double DaysForWay = 0.3;
    private const double DaysForChest = 0.5;

    // The number of suitable tiles that a block of land needs to be worth buying.
    private const int MinTiles = 20;

    // In expansion blocks: about the middle of every island.
    private static readonly GridIndex Middle = new(4, 4);

    /// <summary>
    /// Buildings for which there was no room. They are tried again every morning, because the game is restarted and reads new game data.
    /// </summary>
    private readonly HashSet<BuildingProperties> _withoutRoom = [];

    private SurfaceType _wantedLand;
    private bool _wasLastLandForRoom;
    private long _landPrice = 300;
    private long _lastEarned;
    private long _savings;

    /// <summary>
    /// Buys the next island or land when there is enough cash. Until then, two thirds of all income are saved. Without saving for it, the
    /// player spends half of their cash on land at most.
    /// </summary>
    private void SaveForLand()
    {
        _savings += (CashEarned - _lastEarned) * 2 / 3;
        _lastEarned = CashEarned;
        if (FindNextIsland() is var (portal, next) && next.SaleTimedPrice.Value < DailyIncome * DaysForIsland)
        {
            if (Cash < next.SaleTimedPrice.Value)
                return;
            portal.OnPressed();
            AnswerPopups();
            Note($"the way to {next.IslandId}");
        }
        else if (FindLand() is var (land, daysToSave) && land.SaleCashPrice.Value is var price
            && (price <= Cash / 2 || price < DailyIncome * daysToSave))
        {
            _landPrice = price;
            if (Cash < price)
                return;
            land.OnPressed();
            AnswerPopups();
            _wasLastLandForRoom = !_wasLastLandForRoom;
            _wantedLand = SurfaceType.None;
            _withoutRoom.Clear();
            Note($"land {Islands.Sum(home => home.ExpansionManager.NumberOfBoughtExpansions)}");
        }
        _savings = 0;
    }

    protected (PortalBuilding Portal, Island Island)? FindNextIsland()
    {
        foreach (var portal in GetPortals())
        {
            if (portal.IsOnUnlockedExpansion && GetLockedIsland(portal) is { LockState: IslandLockState.Locked } island)
                return (portal, island);
        }
        return null;
    }

    /// <summary>
    /// Finds the land to buy next. Land for buildings without room alternates with land on the way to the next island. If neither is
    /// needed, land with a chest comes next, then any.
    /// </summary>
    private (ExpansionBlock Land, double DaysToSave)? FindLand()
    {
        var land = Islands
            .SelectMany(island => island.ExpansionManager.AllExpansionBlocks, (island, block) => (Island: island, Block: block))
            .Where(land => land.Block.IsPlayerUnlockable).ToList();
        var way = GetPortals().Where(portal => GetLockedIsland(portal) != null).MinBy(portal => portal.UnlocksIslandId) is { } portal
            ? land.Where(land => land.Island == portal.Island).Select(land => land.Block)
                .MinBy(block => GetDistance(block, ExpansionUtilities.GetExpansionIndex(portal.Area.Index)))
            : null;
        var room = land.Where(land => IsWanted(land.Island, land.Block)).Select(land => land.Block)
            .MinBy(block => GetDistance(block, Middle));
        if (room == null)
            _wantedLand = SurfaceType.None;
        var daysToSave = room != null ? DaysForRoom : way != null ? DaysForWay : DaysForChest;
        var chest = land.Select(land => land.Block).Where(block => block.Chest != null).MinBy(block => GetDistance(block, Middle));
        var any = land.Select(land => land.Block).MinBy(block => GetDistance(block, Middle));
        return ((_wasLastLandForRoom ? way ?? room : room ?? way) ?? chest ?? any) is { } wanted ? (wanted, daysToSave) : null;
    }

    private IEnumerable<PortalBuilding> GetPortals() =>
        Islands.SelectMany(island => island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>());

    private Island? GetLockedIsland(PortalBuilding portal) =>
        Session.IslandsManager.GetIsland(portal.UnlocksIslandId) is { LockState: not IslandLockState.Unlocked } island ? island : null;

    private bool IsWanted(Island island, ExpansionBlock block) => _wantedLand is not SurfaceType.None
        && block.BuildableIndices.Count(index => island.IsometricGrid.IsSurfaceType(index, _wantedLand)) >= MinTiles;

    private static int GetDistance(ExpansionBlock block, GridIndex target) =>
        Math.Abs(block.ExpansionIndex.U - target.U) + Math.Abs(block.ExpansionIndex.V - target.V);
}
