using Harborside.Game.UI;
using static Harborside.Game.UI.Build;
using static Harborside.Game.UI.TownBuild;

namespace Harborside.Game.Tests.UI;

/// <summary>A screen that is created once and then shown in all languages.</summary>
public sealed class LanguagePictureTests
{
    [Fact]
    public void Visible_texts_change_with_the_language_and_fit_in_each_of_them()
    {
        using var stage = new UITestWindow(1920, 1080);
        stage.Root.Add(new Surface((in brush, area) => brush.Fill(area, 0, Colour.Hex(0x6EB6E6))));
        stage.Put(Question("demolish", "destroy_building_confirm"), 20, 60, 720, 340);
        stage.Put(Question("disk_full_title", "storage.disk_full_warning"), 780, 60, 720, 340);
        string[] names = ["sockLaundry", "parcelTower", "cruiseTarry", "nearlyEverything", "snowGlobeWorks", "roofVillage"];
        foreach (var (index, name) in names.Index())
        {
            var card = Card(name, Tone.Blue, Icon("gold", 100), action: Button("buy").High(68).Align(CrossAlignment.Fill));
            stage.Put(card, 20 + (300 * index), 440, 280, 290);
        }
        var (profit, gain) = (Localization.Integer(1234567), Localization.Integer(45, NumberFormatting.PlusX));
        var time = Localization.TimeSpan(TimeSpan.FromMinutes(150), hideSecondPartWhenZero: true);
        var properties = Table(
            Property("profit", "profit", new UIText(profit), new UIText(gain)),
            Property("jobs", "cooldown", new UIText(time)),
            Property("people", "boost", new UIText(Localization.Percentage(25))));
        stage.Put(Framed(Surfaces.Sheet(30, 8), properties, Insets.All(20)), 20, 760, 620, 290);
        var greeting = Localization.Format(
            Localization.Key("currenciesTrader.korv2.greetings"), LocalizationCache.Alice, Localization.Key("currenciesTrader"));
        var speech = Column(
            8,
            Strong("city_advisor"),
            Body(new UIText(greeting)).Wrapped(),
            Body("city_advisor_balanced").Wrapped(),
            Small("loading_line_2"));
        stage.Put(Framed(Surfaces.Sheet(30, 8), speech, Insets.All(20)), 660, 760, 1240, 290);

        foreach (var culture in Localization.AvailableCultures)
        {
            Localization.CurrentCulture = culture;
            stage.Show($"language-{culture.ISOCode}");
            stage.AssertTextsFit();
        }
    }

    private static Component Question(string title, string text)
    {
        var answers = Row(Near, Button("cancel", Tone.Red).Grow(), Button("perhaps_later").Grow());
        return PopupFrame(title, Tone.Red, Heading(text).Middle().Wrapped(), answers, width: Narrow);
    }
}
