using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Harborside.Server;

/// <summary>
/// Limits the connections of each address, so that silent connections of one address can't use up those of all others, and how many each
/// address opens in a short time. Connections of the server's own computer and of the reverse proxy aren't limited.
/// </summary>
/// <param name="maxConnections">How many connections the server accepts in all.</param>
internal sealed class ConnectionLimiter(IPAddress proxy, int maxConnections)
{
    // Enough for 50 games behind one address: each keeps up to five connections open while it starts.
    private const int MaxOfAddress = 400;

    private readonly ConcurrencyLimiter _connections = new(atOnce: maxConnections, ofEach: MaxOfAddress);

    // Each new connection costs the server some milliseconds for the TLS handshake, but an attacker nearly nothing. Without this limit, one address
    // could delay the requests of all others by a second. Router allows as many requests a second, because the proxies of some schools open a
    // connection for each.
    private readonly TokenBucket _newConnections = new(atOnce: MaxOfAddress, perSecond: 50);

    public ConnectionDelegate Guard(ConnectionDelegate next) => async connection =>
    {
        var address = Caller.Normalize((connection.RemoteEndPoint as IPEndPoint)?.Address);
        var caller = Caller.Of(address);
        if (caller.IsLocal || address.Equals(proxy))
        {
            await next(connection);
            return;
        }
        using var place = _newConnections.TryTake(caller) ? _connections.TryEnter(caller) : null;
        if (place != null)
            await next(connection);
        else
            connection.Abort();
    };
}
