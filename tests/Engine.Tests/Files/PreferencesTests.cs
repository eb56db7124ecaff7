namespace Harborside.Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();

    private string File => Path.Combine(_folder.FullName, "preferences.json");

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void Values_are_kept_after_a_restart()
    {
        var first = new Preferences(File);
        Assert.True(first.GetBool("Music_Enabled", true));
        first.SetBool("Music_Enabled", false);
        first.SetInt("Count", 5);
        first.SetString("UserKey", "ü\"{");

        var second = new Preferences(File);
        Assert.False(second.GetBool("Music_Enabled", true));
        Assert.True(second.GetBool("Count", false));
        Assert.Equal("ü\"{", second.GetString("UserKey", ""));
        Assert.Equal(3, second.GetInt("UserKey", 3));
    }

    [Fact]
    public void Setting_the_same_value_does_not_write_the_file()
    {
        new Preferences(File).SetInt("Music_Enabled", 1);
        var second = new Preferences(File);
        System.IO.File.Delete(File);
        second.SetInt("Music_Enabled", 1);
        Assert.False(System.IO.File.Exists(File));
    }

    [Theory]
    [InlineData("")]
    [InlineData("[1]")]
    [InlineData("{\"a\":")]
    public void Damaged_file_is_renamed_and_replaced(string content)
    {
        System.IO.File.WriteAllText(File, content);
        var preferences = new Preferences(File);
        preferences.SetInt("a", 1);
        Assert.Equal(1, new Preferences(File).GetInt("a", 0));
        Assert.Contains(_folder.GetFiles(), file => file.FullName != File && System.IO.File.ReadAllText(file.FullName) == content);
    }

    [Fact]
    public void Locked_file_is_not_overwritten()
    {
        new Preferences(File).SetInt("a", 1);
        using (System.IO.File.Open(File, FileMode.Open, FileAccess.Read, FileShare.None))
            new Preferences(File).SetInt("a", 2);
        Assert.Equal(1, new Preferences(File).GetInt("a", 0));
    }
}
