using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

public sealed class SaveFileTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private readonly string _path;

    public SaveFileTests() => _path = Path.Combine(_folder.FullName, "Package", "progress.dat");

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void Saved_values_are_loaded_unchanged()
    {
        Assert.Equal(SaveError.None, SaveFile.TryLoad(_path, out var file));
        var date = new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc);
        file.Root.Set("date", date);
        file.Root.Set("numbers", new Dictionary<string, uint> { ["one"] = 1 });
        file.Root.Set("events", new Queue<Event>([new("start"), new("stop")]));
        file.Root.SetEnum("day", DayOfWeek.Friday);
        Assert.Equal(SaveError.None, file.Save());
        Assert.Single(Directory.GetFiles(Path.GetDirectoryName(_path)!));

        Assert.Equal(SaveError.None, SaveFile.TryLoad(_path, out file));
        Assert.Equal(date, file.Root.Get("date", default(DateTime)));
        Assert.Equal(1u, file.Root.GetDictionaryUInt("numbers")["one"]);
        Assert.Equal([new("start"), new("stop")], file.Root.GetQueueModel("events", Event.Create));
        Assert.Equal(DayOfWeek.Friday, file.Root.GetEnum("day", DayOfWeek.Monday));
    }

    [Fact]
    public void Backup_replaces_a_missing_file_and_a_damaged_file_is_renamed()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
        File.WriteAllBytes(_path + "_back", [TaggedFormat.Map, 0]);
        Assert.Equal(SaveError.None, SaveFile.TryLoad(_path, out _));
        Assert.True(File.Exists(_path));

        File.WriteAllBytes(_path, [TaggedFormat.Null]);
        Assert.Equal(SaveError.Unknown, SaveFile.TryLoad(_path, out var file));
        file.Save();
        var files = Directory.GetFiles(Path.GetDirectoryName(_path)!).Select(Path.GetFileName);
        Assert.Equal(["damaged1_progress.dat", "progress.dat"], files.Order());
    }

    [Fact]
    public void A_save_that_fails_returns_its_error()
    {
        var file = SaveFile.New(_path);
        file.Root.SetNullable("day", DayOfWeek.Friday);
        Assert.Equal(SaveError.Unknown, file.Save());
    }

    [Fact]
    public void Reading_does_not_change_a_node_and_setting_null_removes_a_value()
    {
        var node = new SaveObject();
        node.GetStorageDict("child").Set("value", 1);
        Assert.False(node.Contains("child"));
        node.Set("text", "here");
        node.Set("text", (string?)null);
        Assert.Equal("default", node.Get("text", "default"));
        node.Set("date", 5);
        Assert.Equal(DateTime.MaxValue, node.Get("date", DateTime.MaxValue));
        Assert.ThrowsAny<Exception>(() => node.Get("date", "text"));
    }

    [Fact]
    public void Auto_saver_saves_at_intervals_on_pause_and_on_quit()
    {
        var time = new ManualTime();
        using var application = new Application(time);
        var package = new Package(SaveFile.New(_path));
        var autoSaver = new AutoSaver(package, intervalSeconds: 60);
        RunAfter(59);
        Assert.Equal(0, package.Saves);
        RunAfter(1);
        Assert.Equal(1, package.Saves);

        application.SetPaused(true);
        Assert.Equal(2, package.Saves);
        time.Advance(TimeSpan.FromHours(1));
        application.SetPaused(false);
        RunAfter(59);
        Assert.Equal(2, package.Saves);
        RunAfter(1);
        Assert.Equal(3, package.Saves);

        application.Quit();
        Assert.Equal(4, package.Saves);
        autoSaver.Release();

        void RunAfter(double seconds)
        {
            time.Advance(TimeSpan.FromSeconds(seconds));
            application.RunFrame();
        }
    }

    private sealed record Event(string Name) : ICanSerialize
    {
        public static Event Create(SaveObject node) => new(node.Get("Name", ""));

        public SaveObject Serialize()
        {
            var node = new SaveObject();
            node.Set("Name", Name);
            return node;
        }
    }

    private sealed class Package(SaveFile file) : IStorageController
    {
        public int Saves { get; private set; }

        public SaveFile Serialize()
        {
            Saves++;
            return file;
        }
    }
}
