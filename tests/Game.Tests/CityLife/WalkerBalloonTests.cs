using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.World;

namespace Harborside.Game.Tests.CityLife;

public sealed class WalkerBalloonTests : IDisposable
{
    private const string Data =
        """
        walkerBalloons.maxBalloons = 3
        walkerBalloons.minSpawnDelay = 10
        walkerBalloons.maxSpawnDelay = 10
        walkerBalloons.presentWaveEnabled = true
        walkerBalloons.presentWaveDurationSeconds = 600
        walkerBalloons.presentWaveIntervalSeconds = 3000
        walkerBalloons.presentWaveMaxCollect = 5
        walkerBalloons.presentWaveMaxPresentBalloons = 2
        walkerBalloons.presentWaveMinSpawnDelay = 10
        walkerBalloons.presentWaveMaxSpawnDelay = 10
        group.type = walkerBalloonGroup
        group.groupType = Cash
        group.maxSimultaneousVisible = 2
        """;

    private readonly TestCity _city = new();
    private readonly WalkerBalloonSpawnerProperties _properties = CreateProperties();
    private readonly WalkerBalloonFactory _factory;

    public WalkerBalloonTests() => _factory = new WalkerBalloonFactory(new StorageDictionary(), CreateDependencies(), _properties);

    private TestWorld World => _city.World;

    public void Dispose()
    {
        Assert.Empty(World.Economy.Log.Take());
        _city.Dispose();
    }

    [Theory]
    [InlineData(WalkerBalloonType.Cash, CurrencyType.Cash, 49, 49)]
    [InlineData(WalkerBalloonType.XP, CurrencyType.XP, 10, 15)]
    [InlineData(WalkerBalloonType.SilverKey, CurrencyType.SilverKey, 20, 20)]
    public void Balloon_gives_its_reward_once(WalkerBalloonType type, CurrencyType currency, int draw, int amount)
    {
        var balloon = Create(type);
        var before = _city.Get(currency);
        var events = new List<string>();
        balloon.CurrenciesCollectedEvent += (collected, multiplier, _) => events.Add($"{collected} x{multiplier}");
        balloon.ExpiredEvent += _ => events.Add("expired");
        balloon.Shown();
        using (new ScriptedRandom(draw))
            balloon.Collect();
        balloon.Collect();
        Assert.Equal(before + amount, _city.Get(currency));
        Assert.Equal([$"{new Currency(currency, amount)} x1", "expired"], events);
        Assert.Equal(1, World.Economy.Stats.GetWalkerBalloonTapCountProperty(WalkerType.Car).Value);
    }

    [Fact]
    public void Experience_from_a_balloon_grows_with_the_level_and_the_multiplier_of_events()
    {
        var properties = _properties.AllWalkerBalloonProperties.OfType<XPWalkerBalloonProperties>().Single();
        using var random = new ScriptedRandom(59, 30, 10);
        Assert.Equal([Currency.XPCurrency(177), Currency.XPCurrency(45), Currency.XPCurrency(15)],
            new[] { (35, 2m), (39, 1m), (19, 1m) }.Select(player => properties.GetRandomReward(player.Item1, player.Item2)));
    }

    [Fact]
    public void Number_of_balloons_of_a_group_is_limited_until_some_expire()
    {
        var balloons = new[] { WalkerBalloonType.Cash, WalkerBalloonType.XP }.Select(Create).ToList();
        balloons.ForEach(balloon => balloon.Shown());
        Assert.False(Create(WalkerBalloonType.SilverKey).IsAvailable);
        _city.Pass(61);
        Assert.All(balloons, balloon => Assert.True(balloon.IsExpired));
        Assert.True(Create(WalkerBalloonType.SilverKey).IsAvailable);
    }

    [Fact]
    public void Balloon_type_is_available_again_after_some_minutes_of_play()
    {
        var properties = CreateProperties(minutesAfterClick: 3, minutesAfterShow: 1);
        var factory = new WalkerBalloonFactory(new StorageDictionary(), CreateDependencies(), properties);
        Pass(3);
        CreateCash().Shown();
        Assert.False(CreateCash().IsAvailable);
        Pass(1);
        Assert.True(CreateCash().IsAvailable);

        CreateCash().Collect();
        Pass(2);
        factory = new WalkerBalloonFactory(factory.Serialize(), CreateDependencies(), properties);
        Assert.False(CreateCash().IsAvailable);
        Pass(1);
        Assert.True(CreateCash().IsAvailable);

        WalkerBalloon CreateCash() => Create(WalkerBalloonType.Cash, factory);

        void Pass(int minutes)
        {
            var end = World.Economy.State.TotalMinutesPlayed.Value + minutes;
            while (World.Economy.State.TotalMinutesPlayed.Value < end)
                _city.Pass(1);
        }
    }

    [Theory]
    [InlineData(WalkerBalloonType.Community, ShopMenuTabs.Community)]
    [InlineData(WalkerBalloonType.Residential, ShopMenuTabs.Residential)]
    [InlineData(WalkerBalloonType.Unemployed, ShopMenuTabs.Commercial)]
    public void Balloon_tells_what_the_island_needs_and_leads_to_the_shop(WalkerBalloonType type, ShopMenuTabs tab)
    {
        var state = _city.Island.IslandState;
        state.AddHousing(state.Happiness - state.Housing);
        state.AddJobs(state.Housing - state.Jobs);
        state.AddPopulation(state.Jobs - state.Population);
        Action<int> need = type switch
        {
            WalkerBalloonType.Community => state.AddHousing,
            WalkerBalloonType.Residential => state.AddJobs,
            _ => state.AddPopulation,
        };
        need(4);
        Assert.False(Create(type).IsAvailable);
        need(1);
        Assert.True(Create(type).IsAvailable);

        Create(type).Collect();
        _city.TakePopup<GenericPopupRequest>().LeftButton!.Action!();
        Assert.Equal(tab, _city.TakePopup<ShopPopupRequest>().Tab);
    }

    [Fact]
    public void Balloon_that_suggests_an_upgrade_expires_when_the_building_is_demolished()
    {
        Assert.False(Create(WalkerBalloonType.Upgrade).IsAvailable);
        var home = _city.Build<ResidentialBuilding>("cottage", 0, 4);
        var balloon = Create(WalkerBalloonType.Upgrade);
        Assert.True(balloon.IsAvailable);
        balloon.OnCarried();
        balloon.Collect();
        _city.TakePopup<GenericPopupRequest>().LeftButton!.Action!();
        Assert.Same(home, _city.TakePopup<UpgradeBuildingPopupRequest>().Building);

        balloon = Create(WalkerBalloonType.Upgrade);
        balloon.OnCarried();
        home.StartDemolishing(instant: true);
        Assert.True(balloon.IsExpired);
    }

    [Fact]
    public void Presents_come_in_waves_until_enough_are_collected()
    {
        var storage = new StorageDictionary();
        var waves = new PresentWalkerBalloonWaveController(storage, World.Presents, _properties);
        var filled = 0;
        waves.MaxPresentsInWaveCollectedEvent += () => filled++;
        Assert.False(waves.CanSpawnMoreBalloons());
        World.Presents.Change(GameplayEventState.Enabled);
        Assert.True(waves.CanSpawnMoreBalloons());
        for (var present = 0; present < _properties.PresentWaveMaxCollect; present++)
            waves.PresentCollected();
        Assert.Equal(1, filled);

        waves = new PresentWalkerBalloonWaveController(waves.Serialize(), World.Presents, _properties);
        Assert.False(waves.CanSpawnMoreBalloons());
        World.Economy.Time.Pass(_properties.PresentWaveDurationSeconds + _properties.PresentWaveIntervalSeconds + 1);
        Assert.True(waves.CanSpawnMoreBalloons());
        World.Economy.Time.Pass(_properties.PresentWaveDurationSeconds);
        Assert.False(waves.CanSpawnMoreBalloons());
    }

    private static WalkerBalloonSpawnerProperties CreateProperties(int minutesAfterClick = 0, int minutesAfterShow = 0)
    {
        var balloons = Enum.GetValues<WalkerBalloonType>().Select(type =>
            $"""
            {type}.type = walkerBalloon
            {type}.balloonType = {type}
            {type}.groupType = Cash
            {type}.showDuration = 60
            {type}.cooldownAfterClickMinutes = {minutesAfterClick}
            {type}.cooldownAfterShowMinutes = {minutesAfterShow}
            {type}.minAmount = 10
            {type}.maxAmount = 20
            """);
        var root = TestEconomy.Parse($"{Data}\n{string.Join('\n', balloons)}");
        return new WalkerBalloonSpawnerProperties(
            root.GetPropertyDictionary("walkerBalloons"),
            WalkerBalloonProperties.CreateAll(root, new MultiplierProperties(TestEconomy.ParseGroup("multipliers.XP = 1.5"))),
            root.GetPropertyDictionariesWithType("walkerBalloonGroup", node => new WalkerBalloonGroupProperties(node)));
    }

    private WalkerBalloonDependencies CreateDependencies() => new(
        World.Economy.Balance, World.Level, World.Economy.State, World.Economy.Stats, World.Economy.Popups, new RoutineRunner("Balloons"),
        new NoSales(), World.Presents, _city.Island);

    private WalkerBalloon Create(WalkerBalloonType type) => Create(type, _factory);

    private WalkerBalloon Create(WalkerBalloonType type, WalkerBalloonFactory factory) =>
        factory.CreateBalloon(_properties.AllWalkerBalloonProperties.First(balloon => balloon.BalloonType == type)!, WalkerType.Car)!;
}
