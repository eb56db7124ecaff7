using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Tests.Buildings;

namespace Harborside.Game.Tests.CityLife;

public sealed class WalkerBalloonSpawnerTests : IDisposable
{
    private readonly TestRoads _roads = new(string.Join('|', Enumerable.Repeat("RRRRRRRR", 3)));

    public WalkerBalloonSpawnerTests()
    {
        _roads.Island.WalkerSpawnerManager.SpawnRoadAgents(refresh: false);
        _roads.World.Economy.Balance.RegisterCurrency(CurrencyType.Present);
    }

    private WalkerBalloonSpawnerProperties Properties => _roads.World.Properties.WalkerBalloonSpawnerProperties;

    private IReadOnlyList<Walker> Carriers => _roads.Island.WalkerSpawnerManager.FindWalkers(walker => walker.WalkerBalloon != null);

    public void Dispose() => _roads.Dispose();

    [Fact]
    public void Balloons_contain_presents_while_the_presents_event_runs()
    {
        _roads.World.Presents.Change(GameplayEventState.Enabled);
        Pass(9);
        Assert.Empty(Carriers);
        Pass(2);
        Assert.Single(Carriers);
        Pass((int)Properties.PresentWaveSpawnDelay.Maximum * Properties.PresentWaveMaxPresentBalloons);
        Assert.Equal(Properties.PresentWaveMaxPresentBalloons, Carriers.Count);
        Assert.All(Carriers, walker => Assert.True(walker.IsClickable && walker.WalkerBalloon is PresentWalkerBalloon));

        var (first, second) = (Carriers[0], Carriers[1]);
        first.OnClicked();
        Assert.False(first.IsClickable);
        second.Remove();
        Assert.Null(second.WalkerBalloon);
        _roads.World.Presents.Change(GameplayEventState.None);
        Assert.Empty(Carriers);
    }

    [Fact]
    public void Number_of_balloons_on_an_island_is_limited()
    {
        // The island isn't shown, so the balloons don't expire.
        Pass(5400);
        Assert.Equal(Properties.MaxBalloons, Carriers.Count);
        Assert.DoesNotContain(Carriers, walker => walker.WalkerBalloon is PresentWalkerBalloon);
    }

    [Fact]
    public void Remaining_presents_disappear_when_enough_of_a_wave_were_collected()
    {
        _roads.World.Presents.Change(GameplayEventState.Enabled);
        for (var taken = 0; taken < Properties.PresentWaveMaxCollect; taken++)
        {
            while (Carriers.Count < 2)
                Pass(1);
            Carriers[0].OnClicked();
        }
        Assert.Empty(Carriers);
        Pass(60);
        Assert.DoesNotContain(Carriers, walker => walker.WalkerBalloon is PresentWalkerBalloon);
    }

    private void Pass(int seconds)
    {
        for (; seconds > 0; seconds--)
            _roads.World.Economy.Time.Pass(1);
    }
}
