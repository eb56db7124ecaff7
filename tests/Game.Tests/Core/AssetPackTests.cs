using System.Collections;
using System.Collections.Concurrent;
using System.Text;
using System.Text.Json;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Core;

public sealed class AssetPackTests : IDisposable
{
    private const string Manifest =
        """
        {
            "Texts": { "Title": { "Text": "Melon Day", "TextStyleType": "shadow_whiteonblack" }, "Left": { "Text": "{0} of {1}" } },
            "Images": {
                "Melon": { "ImagePath": "images/melon(1)+,@2x&50%.png", "Usage": 1, "SpriteSheet": { "Columns": 4, "Rows": 2 } },
                "Card": { "ImagePath": "card.png", "Sliced": { "Left": 1, "Right": 2, "Top": 3, "Bottom": 4 } }
            }
        }
        """;

    private readonly TestTime _time = new();
    private readonly LogCapture _log = new();
    private readonly Dictionary<string, byte[]> _files = new()
    {
        ["manifest.json"] = Encoding.UTF8.GetBytes("""{ "_cdnVersion": 4, "_assets": [{ "_key": "melons", "_version": 3 }] }"""),
        ["melons/en.zip"] = Zip(Manifest),
    };

    private readonly ConcurrentQueue<string> _requested = [];
    private readonly LoopbackServer _server;

    public AssetPackTests() => _server = new LoopbackServer(RespondAsync);

    private string Folder => Path.Combine(_time.Application.DataFolder, "DownloadedAssets");

    public void Dispose()
    {
        _server.Dispose();
        _log.Dispose();
        _time.Dispose();
    }

    [Fact]
    public void Pack_is_downloaded_before_its_start_and_becomes_invalid_after_its_end()
    {
        var packs = Start(new StorageDictionary());
        var loaded = new List<LoadedAsset>();
        var request = packs.RequestAsset("melons", InDays(4), InDays(6), loaded.Add);
        _time.Await(() => !_requested.IsEmpty);
        Wait(2);
        Assert.Equal(["manifest.json"], _requested);

        _time.Pass(TimeSpan.FromDays(1));
        _time.Await(() => File.Exists(Path.Combine(Folder, "melons/en/images/melon(1)+,@2x&50%.png")));
        Wait(2);
        Assert.False(request.HasLoadedAsset);

        _time.Pass(TimeSpan.FromDays(3));
        _time.Await(() => request.HasLoadedAsset);
        Assert.Same(request.LoadedAsset, Assert.Single(loaded));
        packs.RequestAsset("melons", InDays(0), InDays(3), loaded.Add);
        Assert.Equal(2, loaded.Count);

        _time.Pass(TimeSpan.FromDays(2.5));
        Wait(2);
        Assert.True(loaded[0].IsValid);
        _time.Pass(TimeSpan.FromDays(1));
        Wait(2);
        Assert.False(loaded[0].IsValid);
        Assert.False(request.HasLoadedAsset);
    }

    [Fact]
    public void Exception_in_one_callback_does_not_prevent_others()
    {
        var packs = Start(new StorageDictionary());
        packs.RequestAsset("melons", InDays(-1), InDays(1), _ => throw new InvalidOperationException("no use for melons"));
        var request = packs.RequestAsset("melons", InDays(-1), InDays(1));
        var hasArrived = false;
        request.AssetLoadedEvent += _ => hasArrived = true;
        _time.Await(() => hasArrived);
    }

    [Fact]
    public void Total_size_of_the_pictures_in_a_pack_is_limited()
    {
        var image = new AssetManifestImageMetadata("melon.png", default, Columns: 1, Rows: 1, SpriteUsage.UI);
        var picture = new Texture(40, 10).ToPng();
        var pixelsLeft = 799L;
        Assert.Single(image.LoadImages(picture, ref pixelsLeft));
        Assert.Throws<InvalidDataException>(() => image.LoadImages(picture, ref pixelsLeft));
    }

    [Fact]
    public void Texts_and_pictures_are_found_by_key()
    {
        var pack = Load();
        Assert.True(pack.TryGetText("Title", out var title, out var style, out _));
        Assert.Equal(("Melon Day", TextStyleType.Shadow_WhiteOnBlack), (title.Translate(), style));
        Assert.True(pack.TryGetText("Left", 2, out _, out _, out _));
        Assert.False(pack.TryGetText("Left", 1, out _, out _, out _));
        Assert.False(pack.TryGetText("Right", out _, out _, out var error));
        Assert.Equal("Missing text with key 'Right'", error);

        Assert.True(pack.TryGetSpriteSheet("Melon", out var melons, out var size, out _));
        Assert.Equal((8, (4, 2)), (melons.Count, size));
        Assert.Equal(new Rect(0, 0, 10, 5), melons[0].Rectangle);
        Assert.Equal((new Rect(0, 5, 10, 5), 0f), (melons[4].Rectangle, melons[4].Pivot.Y));
        Assert.Equal((new Insets(1, 4, 2, 3), 0.5f), (pack.GetImage("Card")!.Border, pack.GetImage("Card")!.Pivot.Y));
        Assert.Null(pack.GetImage("Plum"));
        Assert.Contains("[LoadedAsset] Missing image with key 'Plum'", _log.Take());
    }

    [Fact]
    public void Downloaded_pack_is_requested_again_only_if_its_files_have_changed()
    {
        var packs = Start(new StorageDictionary());
        var request = packs.RequestAsset("melons", InDays(-1), InDays(9));
        _time.Await(() => request.HasLoadedAsset);
        var saved = packs.Serialize();
        Directory.CreateDirectory(Path.Combine(Folder, "plums"));

        _time.Restart(TimeSpan.FromDays(1));
        _requested.Clear();
        request = new RequestableAssets(saved, new RoutineRunner("Forever"), () => "").RequestAsset("melons", InDays(-1), InDays(9));
        _time.Await(() => request.HasLoadedAsset);
        Assert.Equal([Path.Combine(Folder, "melons")], Directory.GetDirectories(Folder));

        File.AppendAllText(Path.Combine(Folder, "melons/en/card.png"), "!");
        _time.Restart(TimeSpan.FromDays(1));
        request = Start(saved).RequestAsset("melons", InDays(-1), InDays(9));
        _time.Await(() => _log.Entries.Any(entry => entry.Text.Contains("Image hashcode does not match")));
        Wait(12);
        _time.Await(() => request.HasLoadedAsset);
        Assert.Equal(["manifest.json", "melons/en.zip"], _requested);
    }

    [Fact]
    public void Newer_version_of_a_pack_replaces_the_old_one()
    {
        var packs = Start(new StorageDictionary());
        packs.RequestAsset("melons", InDays(2), InDays(9));
        _time.Await(() => Directory.Exists(Path.Combine(Folder, "melons/en/images")));
        Wait(1);
        var saved = packs.Serialize();
        _files["manifest.json"] = Encoding.UTF8.GetBytes("""{ "_assets": [{ "_key": "melons", "_version": 4 }] }""");
        _files["melons/en.zip"] = Zip(Manifest.Replace("Melon Day", "Plum Day"));

        _time.Restart(TimeSpan.FromDays(3));
        var titles = new List<string>();
        Start(saved).RequestAsset("melons", InDays(-1), InDays(9), pack => titles.Add(pack.GetText("Title", out _).Translate()));
        _time.Await(() =>
        {
            // A download that fails on a busy machine is tried again after a while.
            _time.Pass(0.1);
            return titles.Contains("Plum Day");
        });
    }

    [Fact]
    public void Pack_that_becomes_outdated_while_it_is_loaded_does_not_affect_the_newer_one()
    {
        var packs = new PackFolder(Folder);
        var asset = new RequestableAsset(new StorageDictionary(), "melons", packs);
        var request = new AssetRequest(asset, InDays(-1), InDays(1));
        asset.AddRequest(request);
        asset.AddLanguage(Extract(3, "Melon Day"));
        var reading = asset.Update()!;
        asset.DeleteOutdatedAssets(version: 4);
        asset.AddLanguage(Extract(4, "Plum Day"));

        Run(reading);
        Assert.False(request.HasLoadedAsset);
        Run(asset.Update()!);
        Assert.Equal("Plum Day", request.LoadedAsset!.GetText("Title", out _).Translate());

        DownloadedAssetLanguage Extract(int version, string title) =>
            DownloadedAssetLanguage.ExtractZip(Zip(Manifest.Replace("Melon Day", title)), "melons", "en", version, packs);

        void Run(IEnumerator steps)
        {
            var routine = _time.Application.StartRoutine(steps);
            _time.Await(() => !routine.IsRunning);
        }
    }

    [Fact]
    public void Failed_download_is_repeated_after_increasing_delays()
    {
        _files["melons/en.zip"] = Encoding.UTF8.GetBytes("no archive");
        var request = Start(new StorageDictionary()).RequestAsset("melons", InDays(-1), InDays(9));
        foreach (var seconds in new[] { 10, 20, 40 })
        {
            _time.Await(() => _log.Entries.Any(entry => entry.Text.StartsWith("[RequestableAssets] Error downloading asset 'melons v3'")));
            _log.Take();
            var count = _requested.Count;
            Wait(seconds - 2);
            Assert.Equal(count, _requested.Count);
            Wait(3);
        }
        _files["melons/en.zip"] = Zip(Manifest);
        _time.Await(() =>
        {
            // The last failure may be noticed only now, which starts the delay of the next attempt.
            _time.Pass(0.1);
            return request.HasLoadedAsset;
        });
    }

    [Theory]
    [InlineData("../melons")]
    [InlineData("..")]
    [InlineData("C:melons")]
    [InlineData("melons:stream")]
    [InlineData("nul.txt")]
    [InlineData("CONOUT$")]
    [InlineData("melons/")]
    [InlineData("melons\n")]
    [InlineData("melons.")]
    [InlineData("")]
    public void Names_in_a_downloaded_pack_cannot_lead_out_of_its_folder(string name)
    {
        var folder = new PackFolder(Folder);
        Assert.Throws<InvalidDataException>(() => folder.GetAssetPath(name, "en"));
        Assert.Throws<InvalidDataException>(() => folder.GetAssetPath("melons", name));
        Assert.Throws<InvalidDataException>(() => DownloadedAssetLanguage.ExtractZip(
            Zip(
                $$"""{ "Texts": {}, "Images": { "Melon": { "ImagePath": {{JsonSerializer.Serialize("images/" + name)}} } } }""",
                "images/" + name),
            "plums", "en", 1, folder));
        Assert.False(Directory.Exists(Path.Combine(Folder, "plums", "en")));
    }

    [Theory]
    [InlineData("""{ "Images": {} }""", "Cannot find 'Texts' in AssetManifest json")]
    [InlineData("""{ "Texts": { "A": "B" }, "Images": {} }""", "Cannot parse object to MiniJsonDictionary: String")]
    [InlineData("""{ "Texts": { "A": {} }, "Images": {} }""", "Unable to get value for 'Text'")]
    [InlineData("""{ "Texts": {}, "Images": { "A": { "ImagePath": "a", "Sliced": { "Left": 0, "Right": 1 } } } }""", "Missing data for key Top")]
    [InlineData("""{ "Texts": {}, "Images": { "A": { "ImagePath": "a", "Sliced": { "Left": -2 } } } }""", "The value for Left (-2) should be >= 0")]
    [InlineData("""{ "Texts": {}, "Images": { "A": { "ImagePath": "a", "SpriteSheet": { "Columns": 1 } } } }""", "Missing data for key Rows")]
    [InlineData(
        """{ "Texts": {}, "Images": { "A": { "ImagePath": "a", "SpriteSheet": { "Columns": 0, "Rows": 1 } } } }""",
        "The value for Columns (0) should be >= 1")]
    public void Invalid_manifest_causes_a_descriptive_error(string text, string error) =>
        Assert.Equal(error, Assert.Throws<InvalidDataException>(() => AssetManifest.ParseFromJson(text)).Message);

    private static DateTime InDays(double days) => AntiCheatDateTime.UtcNow.AddDays(days);

    private static byte[] Zip(string manifest, params string[] images)
    {
        var path = Path.GetTempFileName();
        using (var zip = ZipHelper.CreateNew(path))
        {
            zip.Add("manifest.json", manifest);
            foreach (var name in images.Append("images/melon(1)+,@2x&50%.png").Append("card.png"))
                zip.Add(name, new Texture(40, 10).ToPng());
        }
        var bytes = File.ReadAllBytes(path);
        File.Delete(path);
        return bytes;
    }

    private RequestableAssets Start(StorageDictionary storage) => new(storage, new RoutineRunner("Forever"), () => _server.Address.TrimEnd('/'));

    private LoadedAsset Load()
    {
        var request = Start(new StorageDictionary()).RequestAsset("melons", InDays(-1), InDays(1));
        _time.Await(() => request.HasLoadedAsset);
        return request.LoadedAsset!;
    }

    private void Wait(int seconds)
    {
        for (var second = 0; second < seconds; second++)
            _time.Pass(1);
    }

    private async Task RespondAsync(string request, Stream stream)
    {
        var path = request.Split(' ')[1].Replace("/requestableassets/korv2/v4/", "");
        _requested.Enqueue(path);
        var exists = _files.TryGetValue(path, out var body);
        var head = $"HTTP/1.1 {(exists ? "200 OK" : "404 Not Found")}\r\nContent-Length: {body?.Length ?? 0}\r\nConnection: close\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head));
        await stream.WriteAsync(body ?? []);
    }
}
