using System.Collections.Concurrent;

namespace Harborside.Engine.Tests;

public sealed class DataFolderLockTests
{
    [Fact]
    public void A_second_start_calls_the_first_and_a_later_one_gets_the_folder()
    {
        var folder = Directory.CreateTempSubdirectory();
        var link = Directory.CreateSymbolicLink(folder.FullName + "-link", folder.FullName);
        var heard = new ConcurrentQueue<string>();
        using (var first = DataFolderLock.Take(folder.FullName))
        {
            first!.SecondStart = message =>
            {
                heard.Enqueue(message);
                return message != "hangs";
            };
            Assert.Null(DataFolderLock.Take(folder.FullName));
            Assert.Null(DataFolderLock.Take(Path.Combine(link.FullName, "."), "harborside:shop"));
            Assert.Throws<FileLockedException>(() => DataFolderLock.Take(folder.FullName, "hangs"));
            Assert.Equal(["", "harborside:shop", "hangs"], heard.Distinct());
        }
        link.Delete();
        using (var second = DataFolderLock.Take(folder.FullName))
            Assert.NotNull(second);
        folder.Delete(recursive: true);
    }
}
