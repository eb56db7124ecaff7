using System.Globalization;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Economy;

public sealed class ProcessTests : IDisposable
{
    private readonly TestEconomy _economy = new();
    private readonly TestVideos _videos = new();
    private readonly Timing _timing = new(new StorageDictionary());

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void Process_continues_while_the_game_is_closed()
    {
        var process = new TimingProcess(_timing, 100);
        _economy.Time.Pass(50);
        Assert.Equal((50, 0.5f, true), (Math.Round(process.TimeLeft, 6), process.CompletionPercentage, process.KeepWaiting));
        var save = process.Serialize();
        _economy.Time.Restart(later: TimeSpan.FromSeconds(50));
        process = new TimingProcess(save, new Timing(_timing.Serialize()));
        Assert.Equal((false, 1f), (process.KeepWaiting, process.CompletionPercentage));
        Assert.Equal(1, new TimingProcess(_timing, 0).CompletionPercentage);
    }

    [Fact]
    public void Pause_postpones_the_end_of_a_process()
    {
        var process = new TimingProcess(_timing, 100);
        var changes = 0;
        process.TimingChangedEvent += () => changes++;
        process.Resume();
        process.Pause();
        process.Pause();
        _economy.Time.Pass(50);
        Assert.Equal(100, process.TimeLeft, 6);
        process.OverrideDuration(30);
        process = new TimingProcess(process.Serialize(), _timing);
        process.Resume();
        Assert.Equal(30, process.TimeLeft, 6);
        Assert.Equal(80, process.EndTime, 6);
        Assert.Equal(2, changes);
        process.Cancel();
        Assert.False(new TimingProcess(process.Serialize(), _timing).KeepWaiting);
    }

    [Theory]
    [InlineData("[5,10|60,40]", 1, 4, 10)]
    [InlineData("[5,10|60,40]", 1, 5, 10)]
    [InlineData("[5,10|60,40]", 1, 6, 40)]
    [InlineData("[5,10|60,40]", 1, 120, 40)]
    [InlineData("[5,10|60,40]", 1.01, 1, 11)]
    [InlineData("[5,10|60,40]", 0, 1, 1)]
    [InlineData("[60,40|5,10]", 1, 4, 40)]
    [InlineData("[]", 1, 4, 1)]
    public void Price_of_a_speedup_depends_on_the_remaining_time(string buckets, decimal multiplier, double minutes, long price)
    {
        var multipliers = new MultiplierProperties(TestEconomy.ParseGroup(
            string.Create(CultureInfo.InvariantCulture, $"multipliers.UpspeedGoldCost = {multiplier}")));
        var costs = new GoldCostBuckets(multipliers, PropertiesParser.ParseList<(double, long)>(buckets));
        Assert.Equal(price, costs.GetGoldCostForSeconds(minutes * 60));
    }

    [Fact]
    public void Speedup_for_gold_is_paid_once_and_completes_the_process()
    {
        var completed = 0;
        var process = Start(seconds: 100);
        process.PaidSpeedup(() => completed++);
        Assert.True(process.KeepWaiting);
        var request = Assert.IsType<MoreCashGoldPopupRequest>(_economy.Popups.TopPopupRequest);

        _economy.Earn(CurrencyType.Gold, 50);
        process.PaidSpeedup(() => completed++);
        Assert.False(request.IsValid);
        process.PaidSpeedup(() => completed++);
        Assert.Equal((false, 1, 40), (process.KeepWaiting, completed, _economy.Balance.GetValue(CurrencyType.Gold)));

        process = new BuildingUpspeedableProcess(process.Serialize(), _timing, Terms);
        process.OverrideDuration(100);
        process.PaidSpeedup(() => completed++);
        Assert.Equal((true, 1), (process.IsUsingTemporaryCrane, completed));
    }

    [Fact]
    public void Speedup_costs_the_price_at_the_click_even_if_the_player_gets_the_gold_later()
    {
        var process = Start(seconds: 400);
        process.PaidSpeedup();
        var request = Assert.IsType<MoreCashGoldPopupRequest>(_economy.Popups.TopPopupRequest);
        Assert.True(request.IsValid);
        _economy.Time.Pass(200);
        _economy.Earn(CurrencyType.Gold, 50);
        request.Pay(_economy.Popups, _economy.Balance, request.PurchasePrice);
        Assert.Equal((false, 10), (process.KeepWaiting, _economy.Balance.GetValue(CurrencyType.Gold)));
    }

    [Fact]
    public void Video_halves_the_remaining_time()
    {
        var process = Start(seconds: 100);
        Assert.False(process.VideoHalfTime());
        _videos.IsAvailable = true;
        Assert.True(process.VideoHalfTime());
        Assert.Equal(100, process.TimeLeft, 6);
        _videos.Finish(false);
        process.VideoHalfTime();
        _videos.Finish(true);
        process.VideoHalfTime();
        _videos.Finish(true);
        Assert.Equal(25, process.TimeLeft, 6);

        _economy.Log.Take();
        Assert.False(process.VideoSpeedup());
        Assert.Equal(["Cannot speedup with video: CanSpeedup: True, CanSpeedupWithVideo: False"], _economy.Log.Take());
    }

    private SpeedupTerms Terms => _economy.CreateTerms(_videos, halfTimeEnabled: true);

    private BuildingUpspeedableProcess Start(double seconds) => new(_timing, seconds, Terms, isUsingTemporaryCrane: true);
}
