using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;

namespace Harborside.Game.Tests.Buildings;

public sealed class RoadsManagerTests : IDisposable
{
    private const string Data =
        """
        roads.Road.type = roadUnlock
        roads.Road.unlockLevel = 1
        roads.OneWayRoad.type = roadUnlock
        roads.OneWayRoad.unlockLevel = 2
        roads.River.type = roadUnlock
        roads.River.unlockLevel = 3
        """;

    private readonly TestEconomy _economy = new();
    private readonly XPLevel _level;
    private readonly RoadsManager _roads;

    public RoadsManagerTests()
    {
        _level = _economy.CreateLevel();
        _roads = Load(new StorageDictionary());
    }

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void Level_unlocks_a_road_type_which_is_new_until_the_player_has_seen_it()
    {
        var events = new List<string>();
        _roads.RoadunlockedEvent += roadType => events.Add($"{roadType}");
        _roads.NewRoadTypesChangedEvent += () => events.Add("news");
        Assert.Equal((true, false, false), (_roads.IsRoadTypeUnlocked(RoadType.Road), _roads.HasNewRoads, IsUnlocked(RoadType.OneWayRoad)));

        ReachLevel(2);
        Assert.True(IsUnlocked(RoadType.OneWayRoad));
        Assert.Equal(["OneWayRoad", "news"], events);
        Assert.True(Load(_roads.Serialize()).IsNewRoadType(RoadType.OneWayRoad));
        _roads.RoadTypeSeen(RoadType.OneWayRoad);
        _roads.RoadTypeSeen(RoadType.OneWayRoad);
        Assert.Equal(["OneWayRoad", "news", "news"], events);
        Assert.False(Load(_roads.Serialize()).HasNewRoads);
    }

    [Fact]
    public void Reward_can_unlock_a_road_type_before_its_level()
    {
        _roads.UnlockRoadType(RoadType.River);
        _roads.RoadTypeSeen(RoadType.River);
        ReachLevel(2);
        ReachLevel(3);
        Assert.False(_roads.IsNewRoadType(RoadType.River));

        _roads.UnlockRoadType(RoadType.RoadOverPath);
        Assert.Equal(["Cannot unlock a non base RoadType: RoadOverPath"], _economy.Log.Take());
    }

    [Fact]
    public void Unlock_level_of_a_road_type_and_road_types_of_a_level_can_be_looked_up()
    {
        Assert.Equal((true, 3), (_roads.TryGetUnlockLevel(RoadType.River, out var level), level));
        Assert.Equal((false, 1), (_roads.TryGetUnlockLevel(RoadType.Road, out level), level));
        Assert.Equal((false, -1), (_roads.TryGetUnlockLevel(RoadType.Path, out level), level));
        Assert.Equal([RoadType.River], _roads.GetRoadTypesUnlockedAtLevel(3));
    }

    private RoadsManager Load(StorageDictionary storage) =>
        new(storage, new RoadsManagerProperties(TestEconomy.ParseGroup(Data)), _level);

    private bool IsUnlocked(RoadType roadType) => _roads.IsRoadTypeUnlocked(roadType);

    private void ReachLevel(int level)
    {
        _economy.Earn(CurrencyType.XP, _level.GetRemainingXpUntilLevelUp());
        _level.EarnLevelUpReward(level, () => { });
    }
}
