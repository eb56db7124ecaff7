using Harborside.Game.Backend;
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
}
