using System.Runtime.CompilerServices;
using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

public sealed class IslandsManagerTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Island_is_unlocked_by_paying_at_its_portal_and_waiting()
    {
        var unlocked = new List<IslandId>();
        _world.Islands.IslandUnlockedEvent += unlocked.Add;
        var map = new WorldMap(new StorageDictionary(), _world.Islands, new TestTutorials().Intermediary);
        Assert.True(map.CanIslandBeUnlocked(IslandId.IslandB));
        Assert.True(map.GetIsland(IslandId.IslandB)!.ShouldBeRevealed);

        _world.Home.GridObjectCollection.SpecialBuildings.OfType<PortalBuilding>().First().OnPressed();
        Assert.Equal(IslandId.IslandB, Assert.IsType<IslandPopupRequest>(_world.Economy.Popups.TopPopupRequest).IslandId);
        _world.Islands.OpenIsland(IslandId.IslandB);
        Assert.Equal(_world.Home, _world.Islands.CurrentIsland);

        var away = _world.Away;
        away.StartUnlocking(away.SaleTimedPrice, instant: false);
        Assert.Equal(IslandLockState.Unlocking, away.LockState);
        _world.Economy.Time.Pass(away.UnlockDurationSeconds / 2.0);
        _world.Reload();
        _world.Islands.IslandUnlockedEvent += unlocked.Add;
        Assert.Equal(IslandLockState.Unlocking, _world.Away.LockState);
        _world.Economy.Time.Pass(away.UnlockDurationSeconds);
        Assert.Equal(IslandLockState.Unlocked, _world.Away.LockState);
        Assert.Equal([IslandId.IslandB], unlocked.Distinct());
        // The portal stands on an expansion that the player hasn't bought, so the expansions at its other end stay locked.
        Assert.Equal(0, _world.Away.ExpansionManager.NumberOfUnlockedExpansions);

        _world.Home.ExpansionManager.GetBlockForExpansionIndex(new GridIndex(0, 1))!.TryPurchase(Currency.Invalid);
        Assert.Equal(2, _world.Away.ExpansionManager.NumberOfUnlockedExpansions);
        Assert.True(_world.Away.ExpansionManager.HasExpansionsLeft);
        _world.Islands.OpenIsland(IslandId.IslandB);
        Assert.Equal(_world.Away, _world.Islands.CurrentIsland);
    }

    [Fact]
    public void Island_stays_locked_without_enough_cash_and_unlocks_at_once_for_gold()
    {
        var away = _world.Away;
        _world.Economy.Balance.SpendCurrencies(_world.Economy.Balance.GetCurrency(CurrencyType.Cash), CurrenciesSpentReason.Unknown);
        away.StartUnlocking(away.SaleTimedPrice, instant: false);
        Assert.Equal(IslandLockState.Locked, away.LockState);
        var happiness = _world.Economy.State.GlobalHappiness.Value;
        away.StartUnlocking(away.SaleInstantPrice, instant: true);
        Assert.Equal(IslandLockState.Unlocked, away.LockState);
        Assert.True(_world.Economy.State.GlobalHappiness.Value > happiness);
        away.StartUnlocking(away.SaleInstantPrice, instant: true);
        Assert.Contains("Trying to StartUnlocking IslandB while its IslandLockState is 'Unlocked'", _world.Economy.Log.Take());
    }

    [Fact]
    public void Game_starts_on_the_map_once_the_player_has_opened_it()
    {
        _world.Reload();
        Assert.Equal(_world.Home, _world.Islands.CurrentIsland);
        var shown = new List<BaseIsland?>();
        _world.Islands.IslandChangedEvent += shown.Add;
        _world.Islands.CloseCurrentIsland();
        _world.Islands.CloseCurrentIsland();
        Assert.Equal([null], shown);
        _world.Islands.OpenIsland(IslandId.IslandA);
        _world.Reload();
        Assert.Null(_world.Islands.CurrentIsland);
        Assert.Equal(IslandId.IslandA, _world.Islands.LastOpenedIsland);
    }

    [Fact]
    public void Visitor_sees_the_islands_of_the_friend_and_gets_their_own_back()
    {
        var grid = _world.Save().GetStorageDict("IslandA").GetStorageDict("IsometricGrid");
        var text = StorageController.StorageToString(grid);
        _world.Islands.LoadVisitingData(new IslandsVisitingData(new ProfileData(), new Dictionary<string, string> { ["IslandB"] = text }), _ => { });
        Assert.Null(_world.Islands.CurrentIsland);
        Assert.False(_world.Islands.IsUnlocked(IslandId.IslandA));
        var visited = VisitIsland();
        _world.Islands.StopVisiting();
        Assert.Null(_world.Islands.CurrentIsland);
        Assert.True(_world.Islands.IsUnlocked(IslandId.IslandA));
        Assert.False(_world.Islands.IsUnlocked(IslandId.IslandB));

        // A desktop notification can open the player's own island during a visit.
        _world.Islands.LoadVisitingData(new IslandsVisitingData(new ProfileData(), new Dictionary<string, string> { ["IslandB"] = text }), _ => { });
        VisitIsland();
        _world.Islands.OpenIsland(IslandId.IslandA);
        Assert.Equal((false, _world.Home), (_world.Islands.IsVisiting, _world.Islands.CurrentIsland));

        // The visited island must not stay in memory. Another test that builds a scene can delay the garbage collection.
        Polling.Until(() => !visited.TryGetTarget(out _), GC.Collect);
    }

    /// <summary>Other players can upload thousands of such objects, and logging each would freeze the game.</summary>
    [Theory]
    [InlineData("", "bakery", "castleInTheAir")]
    [InlineData(" (and 2 more errors)", "bakery", "castleInTheAir", "cottage", "townhouse")]
    public void Errors_of_a_visited_island_are_logged_as_one_without_objects_of_newer_versions(string end, params string[] names)
    {
        var grid = new StorageDictionary();
        foreach (var name in names)
        {
            var node = grid.GetStorageDict(name);
            node.Set("ViewAssetName", name);
            node.SetGridIndex("Index", GridIndex.Invalid);
            node.GetStorageDict("GridTile").SetEnum(Building.StateKey, BuildingState.Normal);
        }
        var islands = new Dictionary<string, string> { ["IslandA"] = StorageController.StorageToString(grid) };
        _world.Islands.LoadVisitingData(new IslandsVisitingData(new ProfileData(), islands), _ => { });
        Assert.Equal(
            [$"[IslandA] GridObject's 'bakery' Area ((-1,-1);(2x2)) is out of bounds.{end}"],
            _world.Economy.Log.Take().Where(line => line.StartsWith('[')));
    }

    // A method of its own, so that no local variable of the test keeps the island in memory.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference<VisitingIsland> VisitIsland()
    {
        _world.Islands.OpenIsland(_world.Islands.GetBaseIsland(IslandId.IslandB)!);
        return new(Assert.IsType<VisitingIsland>(_world.Islands.CurrentIsland));
    }
}
