using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>People who share limits.</summary>
/// <param name="Share">How many times what a household may.</param>
public readonly record struct Group(string Name, int Share = 1);

/// <summary>Where a request comes from.</summary>
/// <param name="Network">All addresses that one household can call from: one, or in IPv6 the many that share its first half.</param>
/// <param name="Groups">
/// With whom he shares limits: his household, and in IPv6 all whose addresses begin like his, because some customers have many such halves. Nobody
/// who sits at the server's own computer has any.
/// </param>
public sealed record Caller(string Network, IReadOnlyList<Group> Groups)
{
    /// <summary>Whether he sits at the server's own computer.</summary>
    public bool IsLocal => Groups.Count == 0;

    /// <summary>Where somebody stays when his provider gives him another address.</summary>
    public string Region => Network[..(Network.Length / 2)];

    /// <summary>
    /// One of 256 parts of the region. It is the same as long as the address is, tells nobody which one that is, and few strangers share it.
    /// </summary>
    public string AddressHash => $"{Region}/{Convert.FromHexString(Network).Aggregate((sum, part) => (byte)(sum ^ part)):X2}";

    /// <summary>The same caller, who shares limits also with whoever else is signed in as this player.</summary>
    public Caller As(string userId) => userId == "" ? this : this with { Groups = [.. Groups, new(userId)] };

    /// <param name="proxy">The computer that is believed when it says for whom it asks.</param>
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

    /// <param name="address">A normal one.</param>
    public static Caller Of(IPAddress address)
    {
        var name = Convert.ToHexString(address.GetAddressBytes());
        if (address.AddressFamily is AddressFamily.InterNetwork)
            return new Caller(name, address.Equals(IPAddress.Loopback) ? [] : [new(name)]);
        return new Caller(name[..16], [new(name[..16]), new(name[..14], Share: 2), new(name[..12], Share: 4)]);
    }

    /// <summary>One address for each computer, however it is written.</summary>
    public static IPAddress Normalize(IPAddress? address) => address switch
    {
        null => IPAddress.None,
        { IsIPv4MappedToIPv6: true } => address.MapToIPv4(),
        _ when address.Equals(IPAddress.IPv6Loopback) => IPAddress.Loopback,
        _ => address,
    };
}
