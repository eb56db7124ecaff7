namespace Harborside.Engine.Tests;

public sealed class DataFolderTests
{
    [Fact]
    public void Temporary_data_folder_is_deleted_with_the_application()
    {
        string folder;
        using (var application = new Application())
        {
            folder = application.DataFolder;
            File.WriteAllText(Path.Combine(folder, "picture"), "");
        }
        Assert.False(Directory.Exists(folder));
    }

    [Fact]
    public void Given_data_folder_is_kept()
    {
        var folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        using (new Application { DataFolder = folder })
            Assert.True(Directory.Exists(folder));
        Assert.True(Directory.Exists(folder));
        Directory.Delete(folder);
    }
}
