namespace Harborside.Engine.Tests;

public sealed class PreferencesTests
{
    [Fact]
    public void Preferences_outlive_the_program_and_a_damaged_file()
    {
        var folder = Directory.CreateTempSubdirectory();
        using (var application = new Application { DataFolder = folder.FullName })
        {
            Assert.True(application.Preferences.GetBool("Music", true));
            application.Preferences.SetBool("Music", false);
            application.Preferences.SetString("Name", "a = \"b\"\n");
        }
        using (var application = new Application { DataFolder = folder.FullName })
        {
            Assert.False(application.Preferences.GetBool("Music", true));
            Assert.Equal("a = \"b\"\n", application.Preferences.GetString("Name", ""));
        }
        foreach (var file in folder.GetFiles())
            File.WriteAllText(file.FullName, "{\"Music");
        using (var application = new Application { DataFolder = folder.FullName })
        {
            Assert.True(application.Preferences.GetBool("Music", true));
            application.Preferences.SetBool("Music", false);
            Assert.False(application.Preferences.GetBool("Music", true));
        }
        folder.Delete(recursive: true);
    }
}
