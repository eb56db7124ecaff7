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
    public void A_file_is_replaced_and_nothing_else_stays()
    {
        SafeFile.Write(_path, "new"u8);
        Assert.Equal("new"u8.ToArray(), SafeFile.Read(_path));
        Assert.Single(_folder.GetFiles());
    }

    [Fact]
    public void A_full_disk_leaves_the_old_content_and_is_recognised()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Needs a device that is always full");
        var error = Assert.ThrowsAny<IOException>(() => SafeFile.Write(_path, "new"u8, temporaryPath: "/dev/full"));
        Assert.True(SafeFile.IsDiskFull(error));
        Assert.True(SafeFile.IsDiskFull(new InvalidOperationException("", error)));
        Assert.False(SafeFile.IsDiskFull(new IOException("Broken")));
        Assert.Equal("old"u8.ToArray(), SafeFile.Read(_path));
    }

    [Fact]
    public void A_file_that_somebody_holds_is_waited_for_but_not_for_ever()
    {
        var holder = new FileStream(_path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        Assert.Throws<FileLockedException>(() => SafeFile.Read(_path));

        // On a thread of its own: a timer waits for those that other tests keep busy.
        var letting = new Thread(() =>
        {
            Thread.Sleep(200);
            holder.Dispose();
        });
        letting.Start();
        Assert.Equal("old"u8.ToArray(), SafeFile.Read(_path));
        letting.Join();
    }

    [Fact]
    public void Files_set_aside_never_replace_each_other()
    {
        SafeFile.SetAside(_path);
        SafeFile.Write(_path, "new"u8);
        SafeFile.SetAside(_path);
        Assert.False(File.Exists(_path));
        Assert.Equal(["new", "old"], _folder.GetFiles().Select(file => File.ReadAllText(file.FullName)).Order());
    }
}
