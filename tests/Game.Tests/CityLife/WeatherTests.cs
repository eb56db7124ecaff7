using Harborside.Game.CityLife;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Tests.CityLife;

public sealed class WeatherTests : IDisposable
{
    private const string Data =
        """
        weatherManager.enabled = true
        weatherManager.minimumLevel = 2
        weatherManager.snow.type = weatherState
        weatherManager.snow.islands = [IslandE]
        weatherManager.snow.weight = 1
        weatherManager.snow.duration = 10
        weatherManager.sun.type = weatherState
        weatherManager.sun.islands = [IslandA,IslandB]
        weatherManager.sun.weight = 3
        weatherManager.sun.duration = 100~200
        weatherManager.rain.type = weatherState
        weatherManager.rain.islands = [IslandA]
        weatherManager.rain.weight = 1
        weatherManager.rain.duration = 50~60
        """;

    private readonly TestEconomy _economy = new();
    private readonly Timing _timing = new(new StorageDictionary());
    private readonly XPLevel _level;
    private RoutineRunner _routineRunner = new("Weather");

    public WeatherTests() => _level = _economy.CreateLevel();

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void Weather_begins_at_a_level_and_changes_at_random()
    {
        var weather = Load(new StorageDictionary());
        var changes = 0;
        weather.StateChangedEvent += _ => changes++;
        Assert.Null(weather.CurrentState);
        Assert.Null(Load(new StorageDictionary(), IslandId.IslandD).CurrentState);

        // Random numbers for the state and its duration, then for the next state.
        using var random = new ScriptedRandom(3.5f, 55, 1, 150);
        ReachSecondLevel();
        Assert.Equal(("rain", 1, _timing.GameTime), (weather.CurrentState!.BaseKey, changes, weather.StateStartTime));
        _economy.Time.Pass(54);
        Assert.Equal(1, changes);
        _economy.Time.Pass(2);
        Assert.Equal(("sun", 2, 0), (weather.CurrentState.BaseKey, changes, random.RemainingCount));
    }

    [Fact]
    public void Saved_weather_continues_for_its_remaining_time()
    {
        ReachSecondLevel();
        StorageDictionary storage;
        using (new ScriptedRandom(3.5f, 55))
            storage = Load(new StorageDictionary()).Serialize();
        _routineRunner.Release();
        _routineRunner = new RoutineRunner("Weather");
        _economy.Time.Pass(30);
        using var random = new ScriptedRandom(1, 150);
        var weather = Load(storage);
        Assert.Equal("rain", weather.CurrentState!.BaseKey);
        _economy.Time.Pass(26);
        Assert.Equal("sun", weather.CurrentState.BaseKey);
    }

    [Fact]
    public void Weather_fades_out_while_the_next_one_fades_in()
    {
        ReachSecondLevel();
        using var random = new ScriptedRandom(3.5f, 55, 1, 150);
        var weather = Load(new StorageDictionary());
        _economy.Time.Pass(2);
        var view = new WeatherManagerView(_economy.Time.Root, weather, _timing, _economy.Time.Root.Add(new Camera()));
        AssertSeen(("rain", 0.2f));

        _economy.Time.Frames(400);
        AssertSeen(("rain", 1));
        while (weather.CurrentState!.BaseKey == "rain")
            _economy.Time.Frames();
        _economy.Time.Frames(240);
        AssertSeen(("rain", 0.5f), ("sun", 0.5f));
        _economy.Time.Frames(300);
        AssertSeen(("sun", 1));

        void AssertSeen(params (string Key, float Strength)[] states) => Assert.Equal(
            states, view.Object.GetInChildren<WeatherStateView>().Select(state => (state.Key, MathF.Round(state.Strength, 1))));
    }

    [Fact]
    public void Every_weather_in_the_game_data_has_a_style()
    {
        var weather = new Properties(TestEconomy.GameData).Get<WeatherManagerProperties>();
        var keys = Enum.GetValues<IslandId>().SelectMany(weather.GetStates).Select(state => state.BaseKey).Distinct();
        // These two never appear by chance: the fog at the beginning of the game, and the night of a fire in a friend's town.
        Assert.Equal(WeatherStyles.Keys.Order(), keys.Append("fireNight").Order());
    }

    private WeatherManager Load(StorageDictionary storage, IslandId island = IslandId.IslandA) => new(
        storage, _timing, _routineRunner, new PerformanceListener(new StorageDictionary()),
        new WeatherManagerProperties(TestEconomy.ParseGroup(Data)), _level, island);

    private void ReachSecondLevel()
    {
        _economy.Earn(CurrencyType.XP, 100);
        _level.EarnLevelUpReward(2, () => { });
    }
}
