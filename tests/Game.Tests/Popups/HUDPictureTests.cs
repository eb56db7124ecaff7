using Harborside.Game.Economy;

namespace Harborside.Game.Tests.Popups;

[Collection("Window")]
public sealed class HUDPictureTests
{
    [Theory]
    [InlineData("wide", 1920, 1080, "English")]
    [InlineData("43", 1024, 768, "English")]
    [InlineData("small", 854, 480, "Arabic")]
    public void The_HUD_fits_into_every_window(string name, int width, int height, string language)
    {
        using var stage = new PopupStage(width, height, language);
        stage.Game.Balance.EarnCurrencies(Currency.CashCurrency(125_400), CurrenciesEarnedReason.Unknown);
        stage.Game.GameState.AddGlobalHousing(310);
        stage.Game.GameState.AddGlobalPopulation(284);
        stage.Game.GameState.AddGlobalHappiness(285);
        stage.Game.GameState.AddGlobalJobs(284);
        stage.Game.GameState.AddGlobalEmployees(240);
        stage.Look.Frames(1, seconds: 200);
        stage.Look.Show($"hud-{name}");
        stage.Look.AssertTextsFit();
        stage.Look.Press(stage.HUD.CityProgressBars.HappinessProgressBar.Gauge);
        stage.Look.Show($"hud-{name}-warning");
        stage.Look.AssertTextsFit();
    }
}
