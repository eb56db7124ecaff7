using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Harborside.Server;

/// <summary>Lets a few connections of each network in, so that nobody can take the places of all others by saying nothing.</summary>
internal sealed class Doorkeeper(IPAddress proxy)
{
    private const int MaxConnections = 64;

    private readonly ConcurrentDictionary<string, int> _connections = new();

    public ConnectionDelegate Guard(ConnectionDelegate next) => async connection =>
    {
        var address = Caller.Of((connection.RemoteEndPoint as IPEndPoint)?.Address);
        if (address.Equals(proxy) || address.Equals(IPAddress.Loopback))
        {
            await next(connection);
            return;
        }
        var network = Caller.GetNetwork(address);
        var count = _connections.AddOrUpdate(network, 1, (_, count) => count + 1);
        try
        {
            if (count <= MaxConnections)
                await next(connection);
            else
                connection.Abort();
        }
        finally
        {
            if (_connections.AddOrUpdate(network, 0, (_, count) => count - 1) == 0)
                _connections.TryRemove(KeyValuePair.Create(network, 0));
        }
    };
}
