using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Economy;

public sealed class CurrencyConversionTests : IDisposable
{
    private const string ConversionData =
        """
        currencyConversions.enabled = true
        currencyConversions.unlockLevel = 2
        currencyConversions.goldSpeedUp = Addition
        currencyConversions.maximumAmountOfVideosPerDay = 1
        xp.type = currencyConversion
        xp.fromCurrency = Cash,10
        xp.toCurrency = XP,1
        xp.timeInSeconds = 60
        event.type = eventConversion
        event.fromCurrency = Cash,10
        event.toCurrency = Ticket,1
        event.timeInSeconds = 60
        """;

    private readonly TestEconomy _economy = new();
    private readonly TestVideos _videos = new() { IsAvailable = true };
    private readonly Timing _timing = new(new StorageDictionary());
    private readonly PropertyDictionary _data = TestEconomy.Parse(ConversionData);
    private readonly XPLevel _level;
    private readonly CurrencyConversionManager _manager;

    public CurrencyConversionTests()
    {
        _level = _economy.CreateLevel();
        var conversions = CurrencyConversionProperties.CreateAll(_data);
        var properties = new CurrencyConversionsProperties(_data.GetPropertyDictionary("currencyConversions"), conversions);
        _manager = new CurrencyConversionManager(new StorageDictionary(), _level, properties, new RoutineRunner("Game"));
    }

    public void Dispose() => _economy.Dispose();

    [Fact]
    public void Currency_conversions_are_unlocked_by_a_level_and_events_add_their_own()
    {
        Assert.Empty(_manager.AvailableConversions);
        _economy.Earn(CurrencyType.XP, 100);
        _level.EarnLevelUpReward(2, () => { });
        Assert.Equal(["XP:1"], _manager.AvailableConversions.Select(conversion => $"{conversion.ToCurrency}"));

        var ofEvent = _data.GetPropertyDictionariesWithType("eventConversion", node => new CurrencyConversionProperties(node));
        _manager.AddCurrencyConversions(ofEvent);
        Assert.Equal(["Ticket:1", "XP:1"], _manager.AvailableConversions.Select(conversion => $"{conversion.ToCurrency}"));
        _manager.RemoveCurrencyConversions(ofEvent);
        Assert.Single(_manager.AvailableConversions);
    }

    [Fact]
    public void Conversion_can_be_sped_up_with_gold_when_the_videos_of_the_day_are_used_up()
    {
        var process = Start(new Currencies("XP", 1));
        Assert.Equal((true, false), (process.CanSpeedupWithVideo, process.CanSpeedUpWithCurrency));
        process.VideoSpeedup();
        _videos.Finish(true);
        Assert.False(process.KeepWaiting);

        process = Start(new Currencies("XP", 1));
        Assert.Equal((false, true), (process.CanSpeedupWithVideo, process.CanSpeedUpWithCurrency));
        Assert.False(Start(new Currencies("Gold", 10)).CanSpeedUpWithCurrency);
        Assert.True(Start(new Currencies("Gold", 11)).CanSpeedUpWithCurrency);

        _economy.Time.Pass(TimeSpan.FromDays(1));
        _economy.Time.Frames();
        Assert.True(process.CanSpeedupWithVideo);
        process = new CurrencyConversionProcess(process.Serialize(), _timing, _economy.CreateTerms(_videos), _manager);
        Assert.Equal(new Currencies("XP", 1), process.ToCurrencies);
    }

    private CurrencyConversionProcess Start(Currencies result) =>
        new(_timing, 60, _economy.CreateTerms(_videos), _manager, new Currencies("Cash", 10), result);
}
