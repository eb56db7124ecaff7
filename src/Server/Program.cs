using System.Globalization;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Harborside.Server;
using Microsoft.Data.Sqlite;

// Runs the server alone, as ./serve starts it.
if (ServerOptions.Parse(args) is not { } options)
{
    Console.Error.WriteLine($"Usage: {ServerOptions.Usage}");
    return 2;
}

// What the server writes must not depend on the region of the system.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
try
{
    await using var host = new GameHost(options);
    await host.StartAsync();
    var isForAll = options.Address.Address.Equals(IPAddress.Any) || options.Address.Address.Equals(IPAddress.IPv6Any);
    var address = isForAll ? $"http://{FindOwnAddress()}:{options.Address.Port}" : host.Address;
    Console.WriteLine($"The server of Harborside stores its data in {options.DataFolder}. Players start the game with: ./play --server {address}");
    await host.WaitForShutdownAsync();
    return 0;
}
catch (Exception exception) when (exception is InvalidDataException or SqliteException or SocketException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"The server can't start: {exception.Message}");
    return 1;
}

// The address of this computer for others in the same network. A network with a gateway is more likely than that of a virtual machine.
static IPAddress FindOwnAddress() => NetworkInterface.GetAllNetworkInterfaces()
    .Where(network => network.OperationalStatus is OperationalStatus.Up && network.NetworkInterfaceType is not NetworkInterfaceType.Loopback)
    .Select(network => network.GetIPProperties())
    .OrderByDescending(network => network.GatewayAddresses.Count)
    .SelectMany(network => network.UnicastAddresses)
    .Select(own => own.Address)
    .FirstOrDefault(address => address.AddressFamily is AddressFamily.InterNetwork, IPAddress.Loopback);
