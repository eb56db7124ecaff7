namespace Harborside.Engine.Tests;

public sealed class DataFolderLockTests
{
    [Fact]
    public void A_second_start_calls_the_first_and_a_later_one_gets_the_folder()
    {
        var folder = Directory.CreateTempSubdirectory();
        using var called = new SemaphoreSlim(0);
        using (var first = DataFolderLock.Take(folder.FullName))
        {
            first!.SecondStart += () => called.Release();
            for (var start = 0; start < 2; start++)
            {
                Assert.Null(DataFolderLock.Take(folder.FullName));
                Assert.True(called.Wait(TimeSpan.FromSeconds(10), TestContext.Current.CancellationToken));
            }
        }
        using (var second = DataFolderLock.Take(folder.FullName))
            Assert.NotNull(second);
        folder.Delete(recursive: true);
    }
}
