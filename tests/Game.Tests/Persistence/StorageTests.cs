using Harborside.Game.Persistence;

namespace Harborside.Game.Tests.Persistence;

public sealed class StorageTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private readonly ManualTime _time = new();

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void New_file_begins_each_day_and_the_last_fourteen_are_kept()
    {
        var storage = Open();
        Assert.Empty(storage.Root);
        Assert.True(storage.Save());
        Assert.Equal(["Data1"], Files());
        var now = _time.UtcNow.Ticks;
        Assert.Equal([now, now, 1L], new[] { "~Creation~", "~Update~", "~Version~" }.Select(key => storage.Root[key]));

        _time.Advance(TimeSpan.FromHours(24) - TimeSpan.FromTicks(1));
        storage.Save();
        Assert.Equal(["Data1", "previous_Data1"], Files());
        _time.Advance(TimeSpan.FromTicks(1));
        storage.Save();
        Assert.Equal(["Data1", "Data2"], Files());

        for (var day = 0; day < 20; day++)
        {
            _time.Advance(TimeSpan.FromDays(-1));
            storage.Save();
        }
        Assert.Equal(Enumerable.Range(9, 14).Select(version => $"Data{version}").Order(StringComparer.Ordinal), Files());
    }

    [Fact]
    public void Newest_valid_file_is_loaded_and_damaged_ones_are_kept()
    {
        Write(9, "nine");
        Write(10, "ten");
        File.WriteAllText(PathOf("Data11"), "{ damaged");
        File.WriteAllText(PathOf("DataX"), "no number");
        File.WriteAllText(PathOf("tmp_Data12"), "never finished");

        var storage = Open();
        Assert.Equal("ten", storage.Root["content"]);
        _time.Advance(TimeSpan.FromDays(1));
        storage.Save();
        Assert.Equal("ten", Open().Root["content"]);
        Assert.Equal(["Data10", "Data12", "Data9", "DataX", "damaged1_Data11"], Files());
        Assert.Equal("{ damaged", File.ReadAllText(PathOf("damaged1_Data11")));
    }

    [Fact]
    public void Skipped_saves_are_followed_by_a_new_one_and_only_damaged_ones_are_renamed()
    {
        var first = Open();
        first.Root["content"] = "whole";
        first.Save();
        Write(2, "useless");
        File.Copy(PathOf("Data1"), PathOf("Data3"));
        var file = File.ReadAllBytes(PathOf("Data3"));
        file[file.AsSpan().IndexOf("whole"u8)]++;
        File.WriteAllBytes(PathOf("Data3"), file);

        Assert.Equal(["useless", "whole", "xhole"], Enumerable.Range(0, 3).Select(skipped => Open(skipped).Root["content"]));
        Assert.Throws<NoSaveLeftException>(() => Open(3));
        Assert.Equal(["Data1", "Data2", "Data3"], Files());

        var storage = Open(skipped: 1);
        Assert.True(storage.IsFallback);
        storage.Save();
        Assert.Equal(["Data1", "Data2", "Data4", "damaged1_Data3"], Files());
        Assert.False(Open().IsFallback);
    }

    [Fact]
    public void Previous_save_of_the_first_day_replaces_a_damaged_one()
    {
        var storage = Open();
        foreach (var content in (string[])["first", "second", "third"])
        {
            storage.Root["content"] = content;
            storage.Save();
        }
        File.WriteAllText(PathOf("Data1"), "{ damaged");

        // A folder in place of the temporary file makes saving fail. Until a save succeeds, the older file is needed.
        _time.Advance(TimeSpan.FromDays(1));
        Directory.CreateDirectory(PathOf("tmp_Data2"));
        storage = Open();
        Assert.False(storage.Save());
        Assert.Equal("second", storage.Root["content"]);
        Assert.True(storage.IsFallback);
        Directory.Delete(PathOf("tmp_Data2"));

        storage = Open();
        storage.Root["content"] = "fourth";
        storage.Save();
        Assert.Equal("fourth", Open().Root["content"]);
        Assert.Equal(["Data2", "damaged1_Data1"], Files());

        // Only a damaged save is left, so the new one counts as a fallback, too.
        File.Delete(PathOf("Data2"));
        Assert.True(Open().IsFallback);
    }

    [Fact]
    public void New_save_begins_only_if_all_files_are_damaged()
    {
        File.WriteAllText(PathOf("Data1"), "{ damaged");
        var storage = Open();
        Assert.Equal(["~Version~"], storage.Root.Keys);
        Assert.True(storage.IsFallback);
        Assert.Null(storage.UpdateTimestamp);
    }

    [Fact]
    public void Save_that_another_program_has_locked_is_neither_skipped_nor_replaced()
    {
        Write(1, "old");
        Write(2, "new");
        using (new FileStream(PathOf("Data2"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Throws<FileLockedException>(() => Open());
        Assert.Equal("new", Open().Root["content"]);
        Assert.Equal(["Data1", "Data2"], Files());
    }

    [Fact]
    public void Copy_of_an_older_save_with_a_higher_number_is_continued()
    {
        Write(1, "good old days");
        Write(2, "bad");
        File.Copy(PathOf("Data1"), PathOf("Data3"));
        var storage = Open();
        storage.Root["content"] = "better";
        storage.Save();
        Assert.Equal("better", Open().Root["content"]);
        Assert.Equal(["Data1", "Data2", "Data3", "previous_Data3"], Files());
    }

    [Fact]
    public void Failed_save_reports_the_reason_and_keeps_the_old_file()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Needs a device that is always full");
        Write(1, "old");
        File.CreateSymbolicLink(PathOf("tmp_Data1"), "/dev/full");
        var storage = Open();
        storage.Root["content"] = "new";
        Assert.False(storage.Save());
        Assert.Equal(StorageWarning.DiskFull, storage.StorageWarning);
        Assert.Equal("old", Open().Root["content"]);
        Assert.Equal("new", TaggedReader.ReadMap(storage.LastSave.Span)["content"]);

        File.Delete(PathOf("tmp_Data1"));
        Assert.True(storage.Save());
        Assert.Equal(StorageWarning.DiskFull, storage.StorageWarning);

        storage.Root["content"] = DateTimeKind.Utc;
        Assert.False(storage.Save());
        Assert.Equal(StorageWarning.Unknown, storage.StorageWarning);
        Assert.Equal("new", Open().Root["content"]);
    }

    [Fact]
    public void New_game_moves_the_old_saves_into_a_subfolder()
    {
        var (storage, isNew) = (Open(), false);
        storage.NewGameEvent += () => isNew = true;
        storage.Save();
        storage.Save();
        Assert.True(Storage.HasStorageAt(_folder.FullName));
        storage.NewGame();
        Assert.Equal((true, false), (isNew, Storage.HasStorageAt(_folder.FullName)));
        Assert.Equal(0, Open().Version);
        Assert.Equal(2, _folder.GetDirectories().Single().GetFiles().Length);
    }

    [Theory]
    [InlineData("1.2.3", true)]
    [InlineData("1.2.3-4", true)]
    [InlineData("1.2.2-9", false)]
    [InlineData("0.9.9", false)]
    [InlineData("10.0.0", true)]
    [InlineData("1.2", true)]
    public void Versions_are_compared_number_by_number(string version, bool isAtLeast) =>
        Assert.Equal(isAtLeast, Storage.VersionIsAtLeast(version, 1, 2, 3, 0));

    [Fact]
    public void Copy_of_a_tree_is_independent()
    {
        var (list, array) = (new List<object?> { 1 }, new object?[] { 2 });
        var node = new Dictionary<string, object?> { ["list"] = list };
        var copy = Storage.CloneDictionary(new Dictionary<string, object?> { ["node"] = node, ["array"] = array });
        list.Clear();
        array[0] = null;
        Assert.Equal("{node:{list:[1]},array:[2]}", new SaveObject(copy).ToString());
        Assert.Throws<InvalidOperationException>(() => Storage.VerifyType(DayOfWeek.Friday, shouldThrow: true));
    }

    [Fact]
    public void Storage_without_a_folder_never_saves() => Assert.False(new Storage(null).Save());

    private Storage Open(int skipped = 0) => new(_folder.FullName, _time, skipped);

    private string PathOf(string file) => Path.Combine(_folder.FullName, file);

    private IEnumerable<string> Files() => _folder.GetFiles().Select(file => file.Name).Order(StringComparer.Ordinal);

    private void Write(long version, string content)
    {
        var root = new Dictionary<string, object?>
        {
            ["~Creation~"] = _time.UtcNow.Ticks,
            ["~Version~"] = version,
            ["content"] = content,
        };
        File.WriteAllBytes(PathOf($"Data{version}"), new TaggedWriter().Write(root).Span);
    }
}
