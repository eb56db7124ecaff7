using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class LocalizationTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Numbers_dates_and_durations_are_formatted()
    {
        (ILocalizedString Text, string Expected)[] cases =
        [
            (Localization.Integer(1234567), "1,234,567"),
            (Localization.Integer(3, NumberFormatting.XTimes), "3x"),
            (Localization.Integer(3, NumberFormatting.XPlus), "3+"),
            (Localization.Float(2.5m, 2, showTrailingZeroes: true), "2.50"),
            (Localization.Float(2.5m, 2, showTrailingZeroes: false), "2.5"),
            (Localization.Float(1234.5, 1, showTrailingZeroes: true), "1,234.5"),
            (Localization.Float(0.125, 2, showTrailingZeroes: true), "0.13"),
            (Localization.Float(1234.5f, 1, showTrailingZeroes: false), "1234.5"),
            (Localization.Float(2.0, 2, showTrailingZeroes: false), "2"),
            (Localization.Percentage(0.255f, 1), "25.5%"),
            (Localization.ShortTimeSpan(TimeSpan.FromSeconds(45)), "45 s"),
            (Localization.TimeSpan(TimeSpan.FromDays(1), hideSecondPartWhenZero: true), "1 d"),
            (Localization.TimeSpan(TimeSpan.FromDays(1), hideSecondPartWhenZero: false), "1 d 0 h"),
            (Localization.TimeSpan(new TimeSpan(0, 2, 30, 59), hideSecondPartWhenZero: true), "2 h 30 min"),
            (Localization.TimeSpan(TimeSpan.Zero, hideSecondPartWhenZero: false), "0 s"),
            (Localization.Days(1), "1 day"),
            (Localization.Days(1200), "1,200 days"),
            (Localization.Minutes(5), "5 minutes"),
            (Localization.FullTimeSpan(new TimeSpan(1, 0, 20, 5), hidePartWhenZero: true), "1 d 20 min 5 s"),
            (Localization.FullTimeSpan(new TimeSpan(1, 0, 20, 5), hidePartWhenZero: false), "1 d 0 h 20 min 5 s"),
            (Localization.Date(new DateTime(2026, 3, 5)), "3/5/2026"),
            (Localization.MonthYearDate(new DateTime(2026, 3, 5)), "March 2026"),
            (Localization.Colored(Localization.Bold(Localization.Integer(3)), Colour.Hex(0x8EDC0F)), "<color=#8EDC0F><b>3</b></color>"),
            (Localization.LongDateTime(new DateTime(2026, 3, 5, 7, 8, 0)), "05 Mar 2026 7:08"),
        ];
        Assert.All(cases, @case => Assert.Equal(@case.Expected, @case.Text.Translate()));
    }

    [Fact]
    public void Existing_text_is_translated_into_a_new_language()
    {
        var price = Localization.Format("{0}/{1}", Localization.Integer(1500), Localization.ToUpper(Localization.Literal("i")));
        Assert.Equal("1,500/I", price.Translate());
        SetLanguage("Turkish");
        Assert.Equal("1.500/İ", price.Translate());
    }

    [Fact]
    public void Missing_text_is_logged_and_shows_its_key()
    {
        // The first translated text also logs which language was found.
        SetLanguage("English");
        using var log = new LogCapture();
        Assert.Equal("no_such_text", Localization.Key("no_such_text").Translate());
        Assert.Equal("no_such_text", Localization.PluralKey("no_such_text", 2).Translate());
        Assert.Equal(
            [
                "ORVEL Localization: Not even English has a translation for no_such_text",
                "ORVEL Localization: Not even English has a plural translation for no_such_text",
            ],
            log.Take());
    }

    [Fact]
    public void Translations_are_parsed_line_by_line_and_mistakes_are_logged()
    {
        using var log = new LogCapture();
        var texts = Translations.Read("x.txt", "a = b = c\n\r\nline = one\\ntwo\\\\n\\q\\\n  \na=\nmedal$1 = one\fmore\nmedal$n = many");
        Assert.Equal("", texts.All["a"]);
        Assert.Equal("one\ntwo\\n\\q\\", texts.All["line"]);
        var medals = new[] { 1, 0, -1 }.Select(count => texts.TryGetPlural("medal", count, out var text) ? text : "");
        Assert.Equal(["one\fmore", "many", "many"], medals);
        Assert.Equal(
            [
                "ORVEL Localization: Found unknown escape sequence \\q (x.txt at line 3)",
                "ORVEL Localization: No equals character found in translation (x.txt at line 4)",
                "ORVEL Localization: Duplicate translation found for 'a' (x.txt at line 5)",
            ],
            log.Take());
    }

    [Fact]
    public void Language_with_a_missing_value_is_skipped()
    {
        using var log = new LogCapture();
        var cultures = CultureList.Read(
            """
            <Cultures>
              <Culture>
                <Name>en-US</Name><NativeName>English</NativeName><Identifier>English</Identifier>
                <ISOCode>en</ISOCode><TextAsset>e</TextAsset>
              </Culture>
              <Culture><Name>nl-NL</Name><Identifier>Dutch</Identifier><ISOCode>nl</ISOCode><TextAsset>n</TextAsset></Culture>
              <Culture><Name>xx-QQ</Name><NativeName>X</NativeName><Identifier>X</Identifier></Culture>
            </Cultures>
            """);
        Assert.Equal("English", Assert.Single(cultures).Identifier);
        Assert.Equal("ORVEL Localization: No NativeName encountered for a Culture", log.Take()[0]);
        Assert.Equal("en", Assert.Single(CultureList.Read(null)).ISOCode);
    }

    [Theory]
    [InlineData("fr-CA,de", "German", "perfect")]
    [InlineData("fr-CA,xx,en-GB", "French", "partial")]
    [InlineData(",nl_NL,de", "Dutch", "perfect")]
    [InlineData("xx", "English", "No")]
    public void Locale_with_the_right_country_is_preferred_to_one_with_only_the_language(string locales, string language, string match)
    {
        _ = Localization.AvailableCultures;
        using var log = new LogCapture();
        Assert.Equal(language, Localization.FindCulture(locales.Split(',')).Identifier);
        Assert.Contains($"{match} lang-locale match", Assert.Single(log.Take()), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("{0} of {1:N0}", 2, true)]
    [InlineData("{0} {2}", 2, false)]
    [InlineData("only {0}", 0, true)]
    [InlineData("{{0}}", 0, true)]
    [InlineData("none", 1, false)]
    public void Placeholders_of_a_text_are_counted(string text, int count, bool isValid) =>
        Assert.Equal(isValid, LocalizationUtilities.TryValidateFormatPlaceholders(Localization.Literal(text), count, out _));

    [Fact]
    public void Labels_follow_the_language_and_its_direction()
    {
        var label = new SceneObject("Label", new UIRect(), _time.Root).Add(new QVBText { LocalizedString = Localization.Integer(1500) });
        label.Format = label.Format with { Anchor = TextAnchor.UpperLeft };
        var written = new SceneObject("Written", new UIRect(), _time.Root).Add(new QVBText { Text = "Ottilie" });
        SetLanguage("German");
        Assert.Equal(("1.500", "Ottilie"), (label.Text, written.Text));
        Assert.Equal(0, label.Arrange().GetCaret(0).X, 1);
        SetLanguage("Arabic");
        Assert.Equal("1,500", label.Text);
        Assert.InRange(label.Arrange().GetCaret(0).X, 20, 100);
    }

    private static void SetLanguage(string identifier) =>
        Localization.CurrentCulture = Localization.AvailableCultures.First(culture => culture.Identifier == identifier)!;
}
