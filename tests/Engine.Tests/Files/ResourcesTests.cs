namespace Harborside.Engine.Tests;

public sealed class ResourcesTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private readonly Resources _resources;

    public ResourcesTests()
    {
        Write("outside.txt", "secret");
        Write("content-old/too.txt", "secret");
        Write("content/Properties/game.objects.properties", "a=1");
        Write("content/Islands/a", "second");
        Write("content/Islands/Z", "first");
        Write("content/Islands/more/a", "third");
        _resources = new Resources(Path.Combine(_folder.FullName, "content"));
    }

    [Fact]
    public void Files_are_found_by_their_whole_path()
    {
        Assert.Equal("a=1", _resources.ReadText("Properties/game.objects.properties"));
        Assert.Null(_resources.ReadText("Properties/game.objects"));
    }

    [Fact]
    public void A_folder_lists_its_files_in_a_stable_order()
    {
        Assert.Equal(["Islands/Z", "Islands/a", "Islands/more/a"], _resources.List("Islands/"));
        Assert.Empty(_resources.List("Nowhere"));
    }

    [Fact]
    public void Replacing_the_content_while_the_game_runs_keeps_the_old_files()
    {
        Directory.Move(Path.Combine(_folder.FullName, "content"), Path.Combine(_folder.FullName, "old"));
        Write("content/Properties/game.objects.properties", "b=2");

        Assert.Equal("a=1", _resources.ReadText("Properties/game.objects.properties"));
        Assert.Equal("second", _resources.ReadText("Islands/a"));
    }

    [Theory]
    [InlineData("../outside.txt")]
    [InlineData("../content-old/too.txt")]
    [InlineData("Islands/../../outside.txt")]
    [InlineData("ROOT/outside.txt")]
    public void Files_outside_of_the_folder_cannot_be_read(string path)
    {
        path = path.Replace("ROOT", _folder.FullName);
        Assert.Null(_resources.ReadText(path));
        Assert.Empty(_resources.List(Path.GetDirectoryName(path)!));
    }

    // The output folder of these tests contains neither content nor pictures.
    [Fact]
    public void Missing_content_and_pictures_are_noticed() => Assert.False(Resources.AreInstalled);

    public void Dispose() => _folder.Delete(recursive: true);

    private void Write(string path, string text)
    {
        var file = Path.Combine(_folder.FullName, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
