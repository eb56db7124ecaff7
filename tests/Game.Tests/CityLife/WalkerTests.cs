using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Tests.CityLife;

public sealed class WalkerTests
{
    private const string Row = "RRRRRRRR|";

    [Theory]
    [InlineData(Row + Row + "RRRRR", 3, 7, 0)]
    [InlineData(Row + Row + "RRRR", 2, 6, 0)]
    [InlineData("RR", 0, 0, 0)]
    [InlineData("PPPMM", 0, 1, 0)]
    [InlineData("WWWWWWWW|WWWW", 0, 0, 0)]
    [InlineData("WWWWWWWW|WWWWW", 0, 0, 1)]
    public void Number_of_walkers_depends_on_the_number_of_roads(string map, int cars, int people, int boats)
    {
        using var roads = new TestRoads(map);
        var walkers = roads.Island.WalkerSpawnerManager;
        walkers.SpawnRoadAgents(refresh: false);
        Assert.Equal((cars, people, boats), (Count(WalkerType.Car), Count(WalkerType.Pedestrian), Count(WalkerType.Boat)));
        Assert.Equal(cars + people + boats, roads.Island.RoadAgentManager.RoadAgents.Count);
        Assert.Equal(cars > 0 ? WalkerType.Car : people > 0 ? WalkerType.Pedestrian : null, walkers.FindWalker(IsOnLand)?.WalkerType);

        int Count(WalkerType type) => walkers.FindWalkers(walker => walker.WalkerType == type).Count;
        static bool IsOnLand(Walker walker) => walker.WalkerType != WalkerType.Boat;
    }

    [Fact]
    public void Walkers_disappear_with_their_roads_and_some_are_replaced_when_the_island_opens()
    {
        using var roads = new TestRoads(Row + Row + "RRRRR");
        var agents = roads.Island.RoadAgentManager;
        roads.Island.WalkerSpawnerManager.SpawnRoadAgents(refresh: false);
        var before = agents.RoadAgents.ToList();
        var removed = new List<RoadAgent>();
        agents.RoadAgentRemovedEvent += removed.Add;
        roads.Island.OpenIsland();
        // One of three cars and two of seven people are replaced.
        Assert.Equal((3, 10), (removed.Count, agents.RoadAgents.Count));
        Assert.Equal(removed, before.Except(agents.RoadAgents), (a, b) => removed.Contains(b));

        roads.Island.RoadBuilder.StartProcess(RoadType.None);
        var process = roads.Island.RoadBuilder.CurrentProcess!;
        foreach (var road in roads.Island.Roads.Skip(7).ToList())
            process.RemoveRoad(road.Area.Index);
        process.ApplyRoads();
        Assert.Equal(
            [WalkerType.Pedestrian, WalkerType.Pedestrian, WalkerType.Car], agents.RoadAgents.Select(agent => agent.WalkerType).Order());
    }

    [Fact]
    public void Some_walkers_exist_only_while_their_building_does()
    {
        using var city = new TestCity();
        city.Island.RoadsGrid.RefreshWalkerPaths();
        city.Island.WalkerSpawnerManager.SpawnRoadAgents(refresh: false);
        Assert.False(IsChefSeen());
        var bakery = city.Build<CommercialBuilding>("bakery", 3, 4);
        Assert.True(IsChefSeen());
        bakery.StartDemolishing(instant: true);
        Assert.False(IsChefSeen());
        Assert.Equal(2, city.Island.WalkerSpawnerManager.FindWalkers(walker => walker.WalkerType == WalkerType.Pedestrian).Count);

        bool IsChefSeen() =>
            city.Island.WalkerSpawnerManager.FindWalker(walker => walker.WalkerProperties.BaseKey == "doughnutChef") != null;
    }

    [Fact]
    public void Walkers_of_a_building_also_exist_on_the_island_of_a_friend()
    {
        using var city = new TestCity();
        city.Build<CommercialBuilding>("bakery", 3, 4);
        var grid = StorageController.StorageToString(city.World.Save().GetStorageDict("IslandA").GetStorageDict("IsometricGrid"));
        var islands = city.World.Islands;
        islands.LoadVisitingData(new IslandsVisitingData(new ProfileData(), new Dictionary<string, string> { ["IslandA"] = grid }), _ => { });
        var people = islands.GetVisitingIsland(IslandId.IslandA)!.WalkerManager.GetAvailableWalkers(WalkerType.Pedestrian);
        Assert.Equal(["doughnutChef"], people.Where(kind => kind.UnlockBuildings.Count > 0).Select(kind => kind.BaseKey));
    }

    [Fact]
    public void Walkers_stay_on_the_road_however_long_a_frame_takes()
    {
        using var roads = new TestRoads(" RRR|RRRR|R RR R|RRRRRR| W|WBWW|PXP");
        var manager = roads.Island.RoadAgentManager;
        foreach (var type in new[] { WalkerType.Car, WalkerType.Pedestrian, WalkerType.Boat })
        {
            var kind = roads.World.Properties.WalkerPropertiesList.GetWalkerPropertiesList(kind => kind.WalkerType == type)[0];
            for (var count = 0; count < 10; count++)
                manager.TrySpawnRoadAgent(new Walker(kind, roads.World.Timing, roads.Grid, roads.Island.IslandId));
        }
        Assert.Equal(30, manager.RoadAgents.Count);
        for (var frame = 0; frame < 2000; frame++)
        {
            roads.World.Economy.Time.Pass(frame % 100 == 0 ? 600 : 1 / 30.0);
            foreach (var agent in manager.RoadAgents)
            {
                agent.Update();
                Assert.True(
                    roads.Grid.GetRoad(new GridIndex(agent.Position)) != null, $"A {agent.WalkerType} is at {agent.Position}");
            }
        }
        Assert.Equal(30, manager.RoadAgents.Count);
    }

    [Fact]
    public void Boats_are_hidden_below_bridges_and_cars_disappear_at_the_end_of_a_one_way_road()
    {
        using var roads = new TestRoads("WWF||>>>");
        var agents = new Dictionary<WalkerType, RoadAgent>();
        foreach (var type in new[] { WalkerType.Boat, WalkerType.Car })
        {
            var kind = roads.World.Properties.WalkerPropertiesList.GetWalkerPropertiesList(kind => kind.WalkerType == type)[0];
            agents[type] = new Walker(kind, roads.World.Timing, roads.Grid, roads.Island.IslandId);
            Assert.True(roads.Island.RoadAgentManager.TrySpawnRoadAgent(agents[type]));
        }
        var wasHidden = false;
        for (var second = 0; second < 30; second++)
        {
            roads.World.Economy.Time.Pass(1);
            agents[WalkerType.Boat].Update();
            wasHidden |= !agents[WalkerType.Boat].IsVisible;
            if (roads.Island.RoadAgentManager.RoadAgents.Contains(agents[WalkerType.Car]))
                agents[WalkerType.Car].Update();
        }
        Assert.True(wasHidden);
        Assert.Equal([agents[WalkerType.Boat]], roads.Island.RoadAgentManager.RoadAgents);
    }

    /// <summary>Maps of roads, and random seeds with which cars used to collide there.</summary>
    [Theory]
    [InlineData("RRRRRR|     R|     R|     R", 25)]
    [InlineData("RRRRRR|     R|     R|     R", 54)]
    [InlineData("RRRR|R  R|RR R|RRRR", 1)]
    public void Cars_wait_for_each_other_at_bends_and_dead_ends(string map, int seed)
    {
        using var roads = new TestRoads(map, seed);
        var kind = roads.World.Properties.WalkerPropertiesList.GetWalkerPropertiesList(kind => kind.WalkerType == WalkerType.Car)[0];
        var cars = roads.Island.RoadAgentManager.RoadAgents;
        while (cars.Count < 4)
            roads.Island.RoadAgentManager.TrySpawnRoadAgent(new Walker(kind, roads.World.Timing, roads.Grid, roads.Island.IslandId));
        var (crashes, driven) = (0, 0.0);
        for (var frame = 0; frame < 9000; frame++)
        {
            var before = cars[0].Position;
            roads.World.Economy.Time.Frames();
            foreach (var car in cars)
                car.Update();
            driven += before.DistanceTo(cars[0].Position);
            // Cars may appear in each other's way, so collisions at the beginning don't count.
            if (frame > 1000)
                crashes += cars.Count(car => !car.Path!.IsStraight
                    && cars.Any(other => other.Path!.Index == car.Path.Index && other.Path.EntryDirection != car.Path.EntryDirection));
        }
        Assert.Equal(0, crashes);
        Assert.True(driven > 75 * kind.Speed, $"In 150 seconds it drove {driven} tiles only.");
    }

    [Fact]
    public void Walkers_alternate_between_their_own_behaviours_such_as_walking_and_sitting()
    {
        using var roads = new TestRoads("PPPP");
        var kinds = roads.World.Properties.WalkerPropertiesList.GetWalkerPropertiesList(kind => kind.BaseKey is "grandpaSoon" or "capBoy");
        Assert.Equal(["sit", "walk"], Watch(kinds[0]).Order());
        Assert.Equal(["run", "walk", "wave"], Watch(kinds[1]).Order());

        HashSet<string> Watch(WalkerProperties kind)
        {
            var walker = new Walker(kind, roads.World.Timing, roads.Grid, roads.Island.IslandId);
            Assert.True(roads.Island.RoadAgentManager.TrySpawnRoadAgent(walker));
            var seen = new HashSet<string>();
            var since = 0;
            var longest = kind.Behaviour.States.Max(state => state.Duration.Maximum);
            for (var second = 0; second < 600; second++)
            {
                var (place, before) = (walker.Position, walker.CurrentBehaviourState!);
                roads.World.Economy.Time.Pass(1);
                walker.Update();
                var state = walker.CurrentBehaviourState!;
                seen.Add(state.BaseKey);
                Assert.Equal(state.IsResting, place == walker.Position);
                Assert.True(state == before || before.Next.Count == 0 || before.Next.Contains(state.BaseKey), $"{state.BaseKey} followed {before.BaseKey}");
                since = state == before ? since + 1 : 0;
                Assert.True(since <= longest + 1, $"{state.BaseKey} never ends");
            }
            return seen;
        }
    }

    [Fact]
    public void Walkers_never_rest_where_they_cross_a_road()
    {
        using var roads = new TestRoads("RRRRR|  R|  R|PPXPP|  R");
        var kind = roads.World.Properties.WalkerPropertiesList.GetWalkerPropertiesList(kind => kind.BaseKey == "grandpaSoon")[0];
        var people = roads.Island.RoadAgentManager.RoadAgents;
        while (people.Count < 20)
            roads.Island.RoadAgentManager.TrySpawnRoadAgent(new Walker(kind, roads.World.Timing, roads.Grid, roads.Island.IslandId));
        HashSet<GridIndex> seats = [];
        for (var step = 0; step < 3000; step++)
        {
            roads.World.Economy.Time.Pass(0.2);
            foreach (var walker in people)
            {
                walker.Update();
                if (walker.CurrentBehaviourState!.IsResting)
                    seats.Add(walker.Path!.Index);
            }
        }
        Assert.True(seats.Count > 5);
        Assert.DoesNotContain(new GridIndex(2, 0), seats);
        Assert.DoesNotContain(new GridIndex(2, 3), seats);
    }

    [Fact]
    public void Walkers_who_rest_go_on_when_the_player_draws_a_junction_there()
    {
        using var roads = new TestRoads("RRR");
        var kind = roads.World.Properties.WalkerPropertiesList.GetWalkerPropertiesList(kind => kind.BaseKey == "grandpaSoon")[0];
        var walker = new Walker(kind, roads.World.Timing, roads.Grid, roads.Island.IslandId);
        Assert.True(roads.Island.RoadAgentManager.TrySpawnRoadAgent(walker));
        Polling.Until(() => walker.CurrentBehaviourState!.IsResting && walker.Path!.Index == new GridIndex(1, 0), PassSecond);
        roads.Island.RoadBuilder.StartProcess(RoadType.Road);
        roads.Island.RoadBuilder.CurrentProcess!.PlaceRoad(new GridIndex(1, 1), canRotate: false, canRemove: false);
        roads.Island.RoadBuilder.CurrentProcess.ApplyRoads();
        for (var second = 0; second <= walker.CurrentBehaviourState!.Duration.Maximum; second++)
            PassSecond();
        Assert.False(walker.CurrentBehaviourState.IsResting);

        void PassSecond()
        {
            roads.World.Economy.Time.Pass(1);
            walker.Update();
        }
    }

    /// <summary>Straight one-way roads, and the direction of a car on them in quarter turns.</summary>
    [Theory]
    [InlineData("v|v|v|v|v", 0)]
    [InlineData("<<<<<", 1)]
    [InlineData("^|^|^|^|^", 2)]
    [InlineData(">>>>>", 3)]
    public void Cars_face_the_direction_in_which_they_drive(string map, int side)
    {
        using var roads = new TestRoads(map);
        var kind = roads.World.Properties.WalkerPropertiesList.GetWalkerPropertiesList(kind => kind.WalkerType == WalkerType.Car)[0];
        var car = new Walker(kind, roads.World.Timing, roads.Grid, roads.Island.IslandId);
        // Random numbers for the tile where the car appears, and for its path across the tile.
        using (new ScriptedRandom(map[0] is '>' or 'v' ? 0 : 4, 0))
            Assert.True(car.TryMoveToRandomPath());
        for (var frame = 0; frame < 60; frame++)
        {
            roads.World.Economy.Time.Frames();
            car.Update();
            Assert.Equal(side, (int)(car.Angle / 90));
        }
    }
}
