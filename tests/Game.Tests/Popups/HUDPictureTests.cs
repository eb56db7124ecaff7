using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

public sealed class HUDPictureTests
{
    [Theory]
    [InlineData("wide", 1920, 1080)]
    [InlineData("43", 1024, 768)]
    [InlineData("small", 854, 480)]
    [InlineData("tall", 600, 900)]
    public void The_HUD_fits_into_every_window_in_every_language(string name, int width, int height)
    {
        using var stage = new PopupStage(width, height);
        stage.Game.Balance.EarnCurrencies(Currency.CashCurrency(35_125_400), CurrenciesEarnedReason.Unknown);
        stage.Game.GameState.AddGlobalHousing(1310);
        stage.Game.GameState.AddGlobalPopulation(1284);
        stage.Game.GameState.AddGlobalHappiness(1285);
        stage.Game.GameState.AddGlobalJobs(1284);
        stage.Game.GameState.AddGlobalEmployees(1240);
        stage.OfferCrane();
        stage.Window.Frames(1, seconds: 200);

        // Large numbers, as after months of play.
        var experience = stage.FindHUDPart<HUDLevel>().Bar.Gauge.Words;
        var people = stage.FindHUDPart<HUDGameStateCityProgressBars>().PopulationProgressBar.Gauge.Words;
        (experience.LocalizedString, people.LocalizedString) = (Share(12_582, 27_000), Share(12_519, 12_519));
        foreach (var culture in Localization.AvailableCultures)
        {
            // The game reloads the whole scene when the player chooses another language. Here a new layout is enough.
            Localization.CurrentCulture = culture;
            stage.Window.Application.Canvases.Layout.Rebuild(stage.HUD.Object);
            foreach (var (note, bar) in new[]
            {
                ("level", stage.FindHUDPart<HUDLevel>().Bar.Gauge),
                ("warning", stage.FindHUDPart<HUDGameStateCityProgressBars>().HappinessProgressBar.Gauge),
            })
            {
                stage.Window.Press(bar);
                stage.Window.Show($"hud-{name}-{note}-{culture.Identifier}");
                stage.Window.AssertTextsFit();
                AssertNothingIsCutOff(stage);
                stage.Window.Frames(1, seconds: 20);
            }
        }
    }

    [Theory]
    [InlineData("wide", 1280, 720, "English")]
    [InlineData("narrow", 1024, 768, "Arabic")]
    public void HUD_regions_do_not_overlap_when_all_offers_are_shown(string name, int width, int height, string language)
    {
        using var stage = new PopupStage(width, height, language);
        stage.Game.Balance.EarnCurrencies(Currencies.Parse("SilverKey,42,GoldKey,6,Shovel,8"), CurrenciesEarnedReason.Unknown);
        HUDRegion[] regions = [.. stage.HUD.Object.GetInChildren<HUDRegion>().Where(region => region.Object.Parent!.GetInParents<HUDRegion>() == null)];
        foreach (var region in regions)
            region.ToggleRegion(isShowing: true, instant: true);
        stage.Window.Frames(60);
        stage.Window.Show($"hud-{name}-offers");
        AssertNothingIsCutOff(stage);
        var places = regions.Select(region => (region.HudRegionType, Place: region.Object.Rect.GetWorldRect())).ToArray();
        foreach (var (index, part) in places.Index())
            Assert.All(places[..index], other => Assert.False(part.Place.Overlaps(other.Place), $"{part} lies over {other}"));
    }

    private static ILocalizedString Share(int part, int whole) => Localization.Format("{0}/{1}", Localization.Integer(part), Localization.Integer(whole));

    private static void AssertNothingIsCutOff(PopupStage stage)
    {
        var screen = stage.Window.Root.Rect.GetWorldRect();
        Assert.All(stage.HUD.Object.GetInChildren<HUDRegion>().Where(region => region.IsLive), region =>
        {
            var place = region.Object.Rect.GetWorldRect();
            Assert.True(
                place.X >= screen.X && place.Right <= screen.Right && place.Y >= screen.Y && place.Top <= screen.Top,
                $"{region.HudRegionType} is at {place}, the screen {screen}");
        });
    }
}
