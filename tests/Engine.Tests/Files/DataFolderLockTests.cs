using System.Collections.Concurrent;

namespace Harborside.Engine.Tests;

public sealed class DataFolderLockTests
{
    [Fact]
    public void Second_start_activates_the_running_game_and_a_later_one_gets_the_folder()
    {
        var folder = Directory.CreateTempSubdirectory();

        // Windows ignores case, but only lets some users create links.
        var otherPath = OperatingSystem.IsWindows()
            ? folder.FullName.ToUpperInvariant()
            : Directory.CreateSymbolicLink(folder.FullName + "-link", folder.FullName).FullName;
        var received = new ConcurrentQueue<string>();
        using (var first = DataFolderLock.TryAcquire(folder.FullName))
        {
            first!.SecondStart = message =>
            {
                received.Enqueue(message);
                return message != "hangs";
            };
            Assert.Null(DataFolderLock.TryAcquire(folder.FullName));
            Assert.Null(DataFolderLock.TryAcquire(Path.Combine(otherPath, "."), "harborside:shop"));
            Assert.Throws<FileLockedException>(() => DataFolderLock.TryAcquire(folder.FullName, "hangs"));
            Assert.Equal(["", "harborside:shop", "hangs"], received.Distinct());
        }
        if (!OperatingSystem.IsWindows())
            Directory.Delete(otherPath);
        using (var second = DataFolderLock.TryAcquire(folder.FullName))
            Assert.NotNull(second);
        folder.Delete(recursive: true);
    }
}
