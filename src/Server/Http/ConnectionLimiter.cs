using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Harborside.Server;

/// <summary>
/// Limits the connections of each address, so that silent connections of one address can't use up those of all others. Connections of the
/// server's own computer and of the reverse proxy aren't limited.
/// </summary>
/// <param name="maxConnections">How many connections the server accepts in all.</param>
internal sealed class ConnectionLimiter(IPAddress proxy, int maxConnections)
{
    // Enough for 50 games behind one address: each keeps up to five connections open while it starts.
    private readonly ConcurrencyLimiter _connections = new(atOnce: maxConnections, ofEach: 400);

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
