using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>How he comes by land and islands: for these he saves.</summary>
public partial class SensiblePlayer
{
    // For so many days' income he is willing to save.
    private const double PatienceForIsland = 1;
    private const double PatienceForRoom = 0.7;
    private const double PatienceForWay = 0.3;
    private const double PatienceForChest = 0.5;

    // Less of what he needs isn't worth a block of land.
    private const int SmallestLand = 20;

    // In blocks: about the middle of every island.
    private static readonly GridIndex Middle = new(4, 4);

    /// <summary>What found no room on his land. The game data is read anew every morning, so he looks again then.</summary>
    private readonly HashSet<BuildingProperties> _homeless = [];

    private SurfaceType _wantedLand;
    private bool _wasLastLandForRoom;
    private long _landPrice = 300;
    private long _lastEarned;
    private long _jar;

    /// <summary>
    /// Buys the next island, or land, when there is enough for it; until then two thirds of all income go into the jar. He never spends more
    /// than half of his cash on land for which he hasn't saved.
    /// </summary>
    private void SaveUp()
    {
        _jar += (CashEarned - _lastEarned) * 2 / 3;
        _lastEarned = CashEarned;
        if (FindNextIsland() is var (portal, next) && next.TimedPrice.Value < DailyIncome * PatienceForIsland)
        {
            if (Cash < next.TimedPrice.Value)
                return;
            portal.OnPressed();
            AnswerPopups();
            Note($"the way to {next.IslandId}");
        }
        else if (FindLand() is var (land, patience) && land.CashPrice.Value is var price
            && (price <= Cash / 2 || price < DailyIncome * patience))
        {
            _landPrice = price;
            if (Cash < price)
                return;
            land.OnPressed();
            AnswerPopups();
            _wasLastLandForRoom = !_wasLastLandForRoom;
            _wantedLand = SurfaceType.None;
            _homeless.Clear();
            Note($"land {Islands.Sum(home => home.ExpansionManager.NumberOfBoughtExpansions)}");
        }
        _jar = 0;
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
    /// Land for what found no room. Every second piece is on the way to the next island; whoever has been everywhere buys it for its chest, or because he can.
    /// </summary>
    private (ExpansionBlock Land, double Patience)? FindLand()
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
        var patience = room != null ? PatienceForRoom : way != null ? PatienceForWay : PatienceForChest;
        var chest = land.Select(land => land.Block).Where(block => block.Chest != null).MinBy(block => GetDistance(block, Middle));
        var any = land.Select(land => land.Block).MinBy(block => GetDistance(block, Middle));
        return ((_wasLastLandForRoom ? way ?? room : room ?? way) ?? chest ?? any) is { } wanted ? (wanted, patience) : null;
    }

    private IEnumerable<PortalBuilding> GetPortals() =>
        Islands.SelectMany(island => island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>());

    private Island? GetLockedIsland(PortalBuilding portal) =>
        Session.IslandsManager.GetIsland(portal.UnlocksIslandId) is { LockState: not IslandLockState.Unlocked } island ? island : null;

    private bool IsWanted(Island island, ExpansionBlock block) => _wantedLand is not SurfaceType.None
        && block.BuildableIndices.Count(index => island.IsometricGrid.IsSurfaceType(index, _wantedLand)) >= SmallestLand;

    private static int GetDistance(ExpansionBlock block, GridIndex target) =>
        Math.Abs(block.ExpansionIndex.U - target.U) + Math.Abs(block.ExpansionIndex.V - target.V);
}
