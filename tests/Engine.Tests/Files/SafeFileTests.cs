namespace Harborside.Engine.Tests;

public sealed class SafeFileTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private readonly string _path;

    public SafeFileTests()
    {
        _path = Path.Combine(_folder.FullName, "file");
        SafeFile.Write(_path, "old"u8);
    }

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void Writing_replaces_a_file_and_leaves_no_others()
    {
        SafeFile.Write(_path, "new"u8);
        Assert.Equal("new"u8.ToArray(), SafeFile.Read(_path));
        Assert.Single(_folder.GetFiles());
    }

    [Fact]
    public void Full_disk_keeps_the_old_content_and_is_recognised()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Needs a device that is always full");
        var error = Assert.ThrowsAny<IOException>(() => SafeFile.Write(_path, "new"u8, temporaryPath: "/dev/full"));
        Assert.True(SafeFile.IsDiskFull(error));
        Assert.True(SafeFile.IsDiskFull(new InvalidOperationException("", error)));
        Assert.False(SafeFile.IsDiskFull(new IOException("Broken")));
        Assert.Equal("old"u8.ToArray(), SafeFile.Read(_path));
    }

    [Fact]
    public void Reading_waits_for_a_locked_file_but_not_forever()
    {
        var holder = new FileStream(_path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        Assert.Throws<FileLockedException>(() => SafeFile.Read(_path));

        // On a thread of its own, because timers can be very late while other tests use the thread pool.
        var unlocking = new Thread(() =>
        {
            Thread.Sleep(200);
            holder.Dispose();
        });
        unlocking.Start();
        Assert.Equal("old"u8.ToArray(), SafeFile.Read(_path));
        unlocking.Join();
    }

    [Fact]
    public void Damaged_files_that_are_set_aside_never_replace_each_other()
    {
        SafeFile.SetAside(_path);
        SafeFile.Write(_path, "new"u8);
        SafeFile.SetAside(_path);
        Assert.False(File.Exists(_path));
        Assert.Equal(["new", "old"], _folder.GetFiles().Select(file => File.ReadAllText(file.FullName)).Order());
    }
}
