namespace Harborside.Engine.Tests;

public sealed class DataFolderTests
{
    [Fact]
    public void An_application_without_a_folder_keeps_nothing()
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
    public void A_folder_of_its_own_stays()
    {
        var folder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        using (new Application { DataFolder = folder })
            Assert.True(Directory.Exists(folder));
        Assert.True(Directory.Exists(folder));
        Directory.Delete(folder);
    }
}
