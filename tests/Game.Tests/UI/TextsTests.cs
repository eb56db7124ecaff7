using System.Runtime.CompilerServices;
using Harborside.Game.Economy;

namespace Harborside.Game.Tests.UI;

public sealed class TextsTests
{
    private readonly TextChecker _checker = new(FindRepository());

    [Fact]
    public void Texts_have_no_faults() => AssertNone(_checker.FindFaults());

    [Fact(Explicit = true)]
    public void Every_text_is_translated() => AssertNone(_checker.FindMissing());

    [Fact(Explicit = true)]
    public void Every_text_is_used() => AssertNone(_checker.FindUnused());

    [Fact]
    public void Every_currency_has_a_name()
    {
        using var application = new Application();
        using var log = new LogCapture();
        foreach (var type in Enum.GetValues<CurrencyType>().Where(type => type != CurrencyType.Unknown))
            _ = CurrencySpriteAssetCollection.GetAsset(type).PluralName.Translate();
        Assert.DoesNotContain(log.Entries, entry => entry.Type is not LogType.Log);
    }

    [Fact]
    public void Names_of_buildings_fit_on_their_cards()
    {
        const float MaxWidth = 252, SmallestSize = 18;
        var layout = new TextLayout();
        var names = _checker.Texts.Where(text => text.Place.Contains("/building-names.txt"));
        AssertNone([.. names.Where(name => Measure(name.Text) > MaxWidth).Select(name => name.DescribeFault("is too long"))]);

        float Measure(string name)
        {
            layout.Arrange(name, new TextFormat { Size = SmallestSize });
            return layout.Size.X;
        }
    }

    [Fact]
    public void Every_fault_is_reported_with_its_line()
    {
        var repository = Directory.CreateTempSubdirectory("harborside-texts-");
        Write("content/texts/en/a.txt", "x = {0} of {1}", "days$1 = one", "days$n = {0}", "old = o", "old_shop = s", "town = T", "odd = o");
        Write("content/texts/en/b.txt", "x = {0} of {1}");
        Write("content/texts/nl/a.txt", "x = {0}", "days$1 = {0}", "days$2 = {1}", "new = n", "town", "old =");
        Write("content/data/c.properties", "hall.stringReference = town", "photo.shareText = hut");
        Write(
            "src/Game/D.cs",
            "Localization.PluralKey(\"days\", 1);",
            "Localization.Key($\"old_{kind}\");",
            "Localization.Key(\"none\");",
            "Show(\"\", \"x\");",
            "Column(Near, Heading(isOld ? \"old\" : \"young\").Middle(),",
            "    Property(\"icon\", \"gain\", UIText.Literal(\"24\")));",
            "Localization.Literal($\"Harborside: {count} hens\");");
        var checker = new TextChecker(repository.FullName);
        var faults = checker.FindFaults();
        var missing = checker.FindMissing();
        var unused = checker.FindUnused();
        repository.Delete(recursive: true);

        Assert.Equal(
            [
                "ORVEL Localization: No equals character found in translation (content/texts/nl/a.txt at line 5)",
                "content/texts/en/b.txt:1 x: stands at content/texts/en/a.txt:1 too",
                "content/texts/nl/a.txt:1 x: has the places [{0}], in English they are [{0} {1}]",
                "content/texts/nl/a.txt:3 days$2: has the places [{1}], in English they are [{0}]",
                "content/texts/nl/a.txt:4 new: has no English text",
                "content/texts/nl/a.txt:6 old: is empty",
                "src/Game/D.cs:3 none: has no English text",
                "src/Game/D.cs:5 young: has no English text",
                "src/Game/D.cs:6 gain: has no English text",
                "content/data/c.properties:2 hut: has no English text",
                "src/Game/D.cs:7 hens: can't be translated, because it is a literal",
            ],
            faults);
        Assert.Equal(
            [
                "content/texts/en/a.txt:3 days$n: is missing in nl",
                "content/texts/en/a.txt:5 old_shop: is missing in nl",
                "content/texts/en/a.txt:6 town: is missing in nl",
                "content/texts/en/a.txt:7 odd: is missing in nl",
            ],
            missing);
        Assert.Equal(["content/texts/en/a.txt:7 odd: is used nowhere"], unused);

        void Write(string name, params string[] lines)
        {
            var path = Path.Combine(repository.FullName, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllLines(path, lines);
        }
    }

    private static string FindRepository([CallerFilePath] string thisFile = "") =>
        Path.Combine(Path.GetDirectoryName(thisFile)!, "../../..");

    private static void AssertNone(IReadOnlyList<string> faults) => Assert.True(faults.Count == 0, string.Join('\n', faults));
}
