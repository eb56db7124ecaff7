using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Harborside.Server;

/// <summary>Lets a few connections of each network in, so that nobody can take the places of all others by saying nothing.</summary>
internal sealed class Doorkeeper(IPAddress proxy)
{
    private readonly Queue _connections = new(atOnce: int.MaxValue, ofEach: 64);

    public ConnectionDelegate Guard(ConnectionDelegate next) => async connection =>
    {
        var address = Caller.Normalize((connection.RemoteEndPoint as IPEndPoint)?.Address);
        var caller = Caller.Of(address);
        if (caller.IsLocal || address.Equals(proxy))
        {
            await next(connection);
            return;
        }
        using var place = _connections.TryEnter(caller);
        if (place != null)
            await next(connection);
        else
            connection.Abort();
    };
}
