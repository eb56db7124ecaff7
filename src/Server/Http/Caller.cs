using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>Callers who share limits on requests and uploads, such as all that call from one household.</summary>
/// <param name="Share">By how much the limits of one household are multiplied for this group.</param>
public readonly record struct Group(string Name, int Share = 1);

/// <summary>Where a request comes from.</summary>
/// <param name="Network">
/// The addresses of one household, in hexadecimal: a whole IPv4 address, or the first half of an IPv6 address.
/// </param>
/// <param name="Groups">
/// The groups whose limits apply to the caller: the household, and in IPv6 also larger networks, because some customers have many addresses
/// with different first halves. Empty for callers on the server's own computer, who have no limits.
/// </param>
public sealed record Caller(string Network, IReadOnlyList<Group> Groups)
{
    /// <summary>Whether the request comes from the server's own computer.</summary>
    public bool IsLocal => Groups.Count == 0;

    /// <summary>The largest network that one customer can have: a whole IPv4 address, or the first 48 bits of an IPv6 address.</summary>
    public string CustomerNetwork => Network[..Math.Min(Network.Length, 12)];

    /// <summary>Adds the limits of a player, which apply to all devices of that player together. Does nothing if the id is empty.</summary>
    public Caller WithPlayer(string userId) => userId == "" ? this : this with { Groups = [.. Groups, new(userId)] };

    /// <param name="proxy">The only address whose header X-Forwarded-For is trusted.</param>
    public static Caller Of(HttpContext context, IPAddress proxy)
    {
        var address = Normalize(context.Connection.RemoteIpAddress);
        if (address.Equals(proxy) && context.Request.Headers["X-Forwarded-For"] is [.., { } forwarded]
            && IPEndPoint.TryParse(forwarded[(forwarded.LastIndexOf(',') + 1)..].Trim(), out var client))
        {
            address = Normalize(client.Address);
        }
        return Of(address);
    }

    /// <param name="address">An address that <see cref="Normalize"/> has returned.</param>
    public static Caller Of(IPAddress address)
    {
        var name = Convert.ToHexString(address.GetAddressBytes());
        if (address.AddressFamily is AddressFamily.InterNetwork)
            return new Caller(name, address.Equals(IPAddress.Loopback) ? [] : [new(name)]);
        return new Caller(name[..16], [new(name[..16]), new(name[..14], Share: 2), new(name[..12], Share: 4)]);
    }

    /// <summary>Converts addresses that can be written in several ways, such as IPv4 addresses in IPv6 notation, to a single one.</summary>
    public static IPAddress Normalize(IPAddress? address) => address switch
    {
        null => IPAddress.None,
        { IsIPv4MappedToIPv6: true } => address.MapToIPv4(),
        _ when address.Equals(IPAddress.IPv6Loopback) => IPAddress.Loopback,
        _ => address,
    };
}
