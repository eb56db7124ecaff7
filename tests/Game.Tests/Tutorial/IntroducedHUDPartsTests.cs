using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tutorial;

namespace Harborside.Game.Tests.Tutorial;

/// <summary>The parts of the HUD that a new player sees.</summary>
public sealed class IntroducedHUDPartsTests : IDisposable
{
    private readonly TestTime _time = new();
    private Model _model = new();

    public IntroducedHUDPartsTests() => _model.StartGame();

    private Game Game => _model.Game!;

    public void Dispose()
    {
        _model.Release();
        _time.Dispose();
    }

    [Fact]
    public void Buttons_appear_when_they_become_useful_and_stay()
    {
        Assert.Equal((true, true), (IsUnknown(HUDRegionType.KeyDealsButton), IsUnknown(HUDRegionType.MapButton)));
        Game.Balance.EarnCurrencies(new Currency(CurrencyType.SilverKey, 1), CurrenciesEarnedReason.UnitTest);
        Assert.True(IsUnknown(HUDRegionType.KeyDealsButton));
        var key = Game.Get<KeyDealsManager>().KeyDeals[0].Price;
        Game.Balance.EarnCurrencies(key, CurrenciesEarnedReason.UnitTest);
        Assert.Equal((false, true), (IsUnknown(HUDRegionType.KeyDealsButton), IsUnknown(HUDRegionType.MapButton)));
        Game.Balance.SpendCurrencies(key, CurrenciesSpentReason.UnitTest);
        Restart();
        Assert.Equal((false, true), (IsUnknown(HUDRegionType.KeyDealsButton), IsUnknown(HUDRegionType.MapButton)));

        Game.Balance.EarnCurrencies(Currency.XPCurrency(Game.XPLevel.GetXpRequiredForLevel(5)), CurrenciesEarnedReason.UnitTest);
        while (Game.XPLevel.LastRewardedLevel < 5)
            Game.XPLevel.EarnLevelUpReward(Game.XPLevel.LastRewardedLevel + 1, () => { });
        Assert.True(Game.Get<IntroducedHUDParts>().HiddenParts.IsEmpty);

        bool IsUnknown(HUDRegionType region) => Game.Get<IntroducedHUDParts>().HiddenParts.Contains(region);
    }

    private void Restart()
    {
        _model.StorageController.Save();
        _time.Restart(TimeSpan.Zero);
        _model = new Model();
        _model.StartGame();
    }
}
