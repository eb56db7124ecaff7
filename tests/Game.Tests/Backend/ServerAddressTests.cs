using Harborside.Game.Backend;
using Harborside.Game.Persistence;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

public sealed class ServerAddressTests
{
    [Theory]
    [InlineData("https://harbor.example.org", true)]
    [InlineData("http://harbor.example.org", false)]
    [InlineData("http://localhost:8080", true)]
    [InlineData("http://192.168.178.20:8080", true)]
    [InlineData("http://172.31.0.1:8080", true)]
    [InlineData("http://172.32.0.1:8080", false)]
    [InlineData("http://[fe80::1]:8080", true)]
    [InlineData("http://[2001:db8::1]:8080", false)]
    [InlineData("http://192.168.178.20.example.org", false)]
    public void Only_servers_in_the_own_network_need_no_encryption(string address, bool isSafe) =>
        Assert.Equal(isSafe, ServerAddresses.IsSafe(new Uri(address)));

    [Theory]
    [InlineData("192.168.178.20", 8080)]
    [InlineData("0.0.0.0", 8080)]
    [InlineData("::1", 8080)]
    [InlineData("192.168.178.20:80", 80)]
    public void Server_has_the_usual_port_if_its_address_names_none(string address, int port) =>
        Assert.Equal(port, ServerOptions.Parse(["--address", address])!.Address.Port);

    [Theory]
    [InlineData("", null, "Harborside", "")]
    [InlineData("", "http://a:1", "Harborside", "-a-1")]
    [InlineData("Harborside", "http://a:1", "Harborside", "-a-1")]
    [InlineData("Harborside Harborside-a-1", "http://a:1", "Harborside-a-1", "")]
    [InlineData("Harborside Harborside-a-1", "http://b:1", "Harborside", "-b-1")]
    [InlineData("Harborside Harborside-a-1", null, "Harborside", "")]
    [InlineData("Harborside-a-1", "http://b:1", "Harborside-a-1", "-b-1")]
    [InlineData("Harborside-a-1", null, "Harborside-a-1", "-own")]
    [InlineData("Harborside-copy", null, "Harborside-copy", "")]
    [InlineData("Harborside-2", null, "Harborside-2", "")]
    public void Towns_of_older_versions_that_belonged_to_an_address_are_found(string towns, string? server, string folder, string suffix)
    {
        using var root = new Application();
        var parent = root.DataFolder;
        foreach (var town in towns.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Directory.CreateDirectory(Path.Combine(parent, town, "Storage"));
        var address = server == null ? null : new Uri(server);
        var found = ServerAddresses.FindDataFolder(parent, address);
        Assert.Equal(folder, Path.GetFileName(found));

        using var application = new Application { DataFolder = found };
        ServerAddresses.Current.Use(address);
        Assert.Equal(suffix, ChosenServer.Current.NameSuffix);
    }

    [Fact]
    public void Data_folder_is_named_even_if_its_drive_is_missing()
    {
        var parent = Path.Combine(Path.GetTempPath(), "no drive", "AppData");
        Assert.Equal(Path.Combine(parent, "Harborside"), ServerAddresses.FindDataFolder(parent, server: null));
    }
}
