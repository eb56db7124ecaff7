using System.IO.Compression;
using System.Text;
using Harborside.Game.Core;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Foundation;

public sealed class TextFormatTests : IDisposable
{
    private readonly LogCapture _log = new();

    public void Dispose() => _log.Dispose();

    [Fact]
    public void Json_values_can_only_be_read_as_suitable_types()
    {
        Assert.True(MiniJsonDictionary.TryParseJson(
            """{"whole":5,"half":5.5,"huge":4294967301,"none":null,"kind":"gzip","texts":["a"],"mixed":["a",1],"nested":{"whole":1},"whole":6}""",
            out var json));
        Assert.Equal(
            (6, 6L, 6d, 6f, 6m),
            (json.GetValue("whole", 0), json.GetValue("whole", 0L), json.GetValue("whole", 0d), json.GetValue("whole", 0f), json.GetValue("whole", 0m)));
        Assert.Equal((-1, -1L, 5.5d, 5.5m), (json.GetValue("half", -1), json.GetValue("half", -1L), json.GetValue("half", 0d), json.GetValue("half", 0m)));
        Assert.Equal((-1, 4294967301L, "none"), (json.GetValue("huge", -1), json.GetValue("huge", 0L), json.GetValue("none", "none")));
        Assert.True(json.TryGetEnum("kind", out Kind kind) && kind == Kind.GZip);
        Assert.Equal(Kind.GZip, json.GetEnum("none", Kind.GZip));
        Assert.True(json.TryGetList("texts", out IReadOnlyList<string>? texts) && texts is ["a"]);
        Assert.False(json.TryGetList("mixed", out texts));
        Assert.True(json.TryGetNestedDictionary("nested", out var nested) && nested.Dictionary.Count == 1);
        Assert.False(json.TryGetNestedDictionary("whole", out _));
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("[1]", false)]
    [InlineData("{", true)]
    [InlineData("""{"a":1e999}""", true)]
    [InlineData("""{"a":"\ud800"}""", true)]
    public void Text_without_a_json_object_is_rejected(string text, bool isLogged)
    {
        Assert.False(MiniJsonDictionary.TryParseJson(text, out _));
        Assert.Equal(isLogged, _log.Take() is [var error] && error.StartsWith("Failed to deserialize json string. Error: "));
    }

    [Fact]
    public void Json_values_are_found_by_their_path()
    {
        var json = new JsonHelper("""{"rules":{"ads":[{"id":4000000000,"cap":"12"},{"id":2.9}]},"ids":[1.9,"7","x",null]}""");
        Assert.Equal(4000000000u, json.GetUInt("rules.ads[0].id", 0));
        Assert.Equal((12, 2, 5), (json.GetInt("rules.ads[0].cap", 0), json.GetInt("rules.ads[1].id", 0), json.GetInt("rules.ads[2].id", 5)));
        Assert.Equal(["4000000000", "2.9"], json.GetArrayAsList("rules.ads").Select(ad => ad.GetString("id", "")));
        Assert.Equal([1, 7, 0, 0], json.GetIntArray("ids"));
        Assert.Equal((4, 0), (json.GetArrayCount("ids"), json.GetArrayCount("games")));
        Assert.Null(json.GetObject("rules.games"));
        Assert.Empty(json.GetArrayAsList("rules.games"));
        Assert.Equal("none", new JsonHelper("no json").GetString("rules", "none"));
    }

    [Fact]
    public void Simple_xml_becomes_a_tree()
    {
        var root = new XMLParser("<?xml version=\"1.0\"?>\n<a>\n <b x=\"1\" y=\"two words\"/>x<!-- note -->y &amp; \"z\"<c>1 &lt; 2</c></b></a>").Parse()!;
        Assert.Equal("a[b[] 'xy & z' c['1 < 2']]", Describe(root));
        Assert.Equal([new XMLAttribute("x", "1"), new XMLAttribute("y", "two words")], ((XMLElement)root.Children[0]).Attributes);
        Assert.Null(new XMLParser("text").Parse());
        Assert.Throws<FormatException>(() => new XMLParser("<a><").Parse());

        static string Describe(IXMLNode node) =>
            node.Type is XMLNodeType.Element ? $"{node.Value}[{string.Join(' ', node.Children.Select(Describe))}]" : $"'{node.Value}'";
    }

    [Fact]
    public void Special_characters_survive_in_xml()
    {
        const string text = "\"'<&>";
        var parser = new XMLParser();
        Assert.Equal(text, parser.Parse($"<a>{string.Concat(text.Select(XMLParser.GetEntityReference))}</a>")!.Children[0].Value);
        Assert.Null(parser.Parse("none"));
    }

    [Fact]
    public void Texts_survive_compression_and_decompression_bombs_are_rejected()
    {
        Assert.Equal("Grüße, 港", TavrinStringCompression.Decompress(TavrinStringCompression.Compress("Grüße, 港")));
        Assert.Equal("", TavrinStringCompression.Decompress(TavrinStringCompression.Compress("")));
        Assert.Throws<InvalidDataException>(() => TavrinStringCompression.Decompress([1, 2, 3]));

        var bomb = new MemoryStream();
        using (var gzip = new GZipStream(bomb, CompressionLevel.Fastest))
            gzip.Write(new byte[65 << 20]);
        Assert.Throws<InvalidDataException>(() => TavrinStringCompression.Decompress(bomb.ToArray()));
    }

    [Fact]
    public void Damaged_texts_and_archives_cause_no_unexpected_exceptions()
    {
        Assert.False(MiniJsonDictionary.TryParseJson("{\"half a character\":\"\ud800\"}", out _));
        var json = """{"sales":[{"id":1.5e3,"ab":{"group":"A\u00e9"},"p":["a.b = 1"]}]}"""u8.ToArray();
        foreach (var damaged in ByteCorruptor.CreateDamagedCopies(json, 1000).Select(Encoding.Latin1.GetString))
        {
            MiniJsonDictionary.TryParseJson(damaged, out _);
            new JsonHelper(damaged).GetIntArray("sales[0].p");
        }
        foreach (var damaged in ByteCorruptor.CreateDamagedCopies(TavrinStringCompression.Compress("some text"), 1000))
            Attempt(() => TavrinStringCompression.Decompress(damaged));
        foreach (var damaged in ByteCorruptor.CreateDamagedCopies(CreateZip(), 1000))
            Attempt(() => ZipHelper.Read(damaged).GetString("folder/manifest.json"));

        static void Attempt(Action read) => Assert.True(Record.Exception(read) is null or InvalidDataException);
    }

    [Fact]
    public void Zip_entries_are_found_by_their_exact_name()
    {
        using var zip = ZipHelper.Read(CreateZip());
        Assert.Equal("{}", zip.GetString("folder/manifest.json"));
        Assert.Equal("No 'folder/Manifest.json' was found", Assert.Throws<InvalidDataException>(() => zip.GetBytes("folder/Manifest.json")).Message);
        Assert.Throws<InvalidDataException>(() => ZipHelper.Read([1, 2, 3]));
    }

    [Fact]
    public void Parameters_of_an_address_are_read_without_decoding()
    {
        var parameters = ParsingUtility.ParseUrlParameters("https://gifts.example/x?code=A B&ref=1&&ref=2&odd=A=B&much=1e999");
        Assert.Equal(("A B", 2, 7, 0.5), (parameters["code"], parameters.Get("ref", 0), parameters.Get("code", 7), parameters.Get("much", 0.5)));
        Assert.Equal(["Invalid url query value: odd=A=B"], _log.Take());
        Assert.Empty(ParsingUtility.ParseUrlParameters("https://gifts.example"));
        var address = new URLBuilder("https://gifts.example").AddParameter("friendcode", "A").AddParameter("giftcode", "B");
        Assert.Equal("https://gifts.example?friendcode=A&giftcode=B", $"{address}");
    }

    private static byte[] CreateZip()
    {
        var folder = Directory.CreateTempSubdirectory("harborside-test-").FullName;
        var path = Path.Combine(folder, "new/pack.zip");
        using (var zip = ZipHelper.CreateNew(path))
            zip.Add("folder/manifest.json", "{}");
        var bytes = File.ReadAllBytes(path);
        Directory.Delete(folder, recursive: true);
        return bytes;
    }

    private enum Kind
    {
        None,
        GZip,
    }
}
