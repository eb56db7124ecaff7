namespace Harborside.Engine.Tests;

public sealed class UrlSchemeRegistrationTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("harborside-test-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("", "[Default Applications]\nx-scheme-handler/hens=hens.desktop\n")]
    [InlineData(
        "[Added Associations]\nx-scheme-handler/hens=coop.desktop;",
        "[Added Associations]\nx-scheme-handler/hens=coop.desktop;\n[Default Applications]\nx-scheme-handler/hens=hens.desktop\n")]
    [InlineData(
        "[Default Applications]\ntext/html=reader.desktop\n[Removed Associations]\n",
        "[Default Applications]\nx-scheme-handler/hens=hens.desktop\ntext/html=reader.desktop\n[Removed Associations]\n")]
    [InlineData("[Default Applications]\nx-scheme-handler/hens=coop.desktop\n", "[Default Applications]\nx-scheme-handler/hens=coop.desktop\n")]
    public void Links_open_the_program_unless_the_player_has_chosen_another(string settings, string expected)
    {
        var path = Path.Combine(_folder, "mimeapps.list");
        File.WriteAllText(path, settings);
        Claim("/games/hens");
        Assert.Equal(expected, File.ReadAllText(path));
    }

    [Fact]
    public void Only_outdated_files_are_rewritten()
    {
        Claim("/old/hens");
        var entry = Path.Combine(_folder, "applications", "hens.desktop");
        Claim("""/my games/100% "$hens\""");
        var icon = Path.Combine(_folder, "icons", "hens.png");
        Assert.Contains($"Icon={icon}\n", File.ReadAllText(entry), StringComparison.Ordinal);
        Assert.Contains("""Exec="/my games/100%% \\"\\$hens\\\\" %u""", File.ReadAllText(entry), StringComparison.Ordinal);

        string[] files = [entry, icon, Path.Combine(_folder, "mimeapps.list")];
        foreach (var file in files)
            File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch);
        Claim("""/my games/100% "$hens\""");
        Assert.All(files, file => Assert.Equal(DateTime.UnixEpoch, File.GetLastWriteTimeUtc(file)));
    }

    private void Claim(string program) =>
        new UrlSchemeRegistration("hens", "Hen House", new Texture(1, 1).ToPng()).ClaimOnLinux(program, _folder, _folder);
}
