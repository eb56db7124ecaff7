using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Http;

namespace Harborside.Server;

/// <summary>Where a request comes from.</summary>
/// <param name="Network">All addresses that one household can call from: one, or in IPv6 the many that share its first half.</param>
/// <param name="IsLocal">Whether he sits at the server's own computer, whom no limit keeps out.</param>
public sealed record Caller(string Network, bool IsLocal)
{
    /// <summary>Where somebody stays when his provider gives him another address.</summary>
    public string Region => Network[..(Network.Length / 2)];

    /// <summary>
    /// One of 256 parts of the region. It is the same as long as the address is, tells nobody which one that is, and few strangers share it.
    /// </summary>
    public string Home => $"{Region}/{Convert.FromHexString(Network).Aggregate((sum, part) => (byte)(sum ^ part)):X2}";

    /// <param name="proxy">The computer that is believed when it says for whom it asks.</param>
    public static Caller Of(HttpContext context, IPAddress proxy)
    {
        var address = Of(context.Connection.RemoteIpAddress);
        if (address.Equals(proxy) && context.Request.Headers["X-Forwarded-For"] is [.., { } forwarded]
            && IPEndPoint.TryParse(forwarded[(forwarded.LastIndexOf(',') + 1)..].Trim(), out var client))
        {
            address = Of(client.Address);
        }
        return new Caller(GetNetwork(address), address.Equals(IPAddress.Loopback));
    }

    public static string GetNetwork(IPAddress address) =>
        Convert.ToHexString(address.GetAddressBytes().AsSpan(0, address.AddressFamily is AddressFamily.InterNetwork ? 4 : 8));

    /// <summary>One address for each computer, however it is written.</summary>
    public static IPAddress Of(IPAddress? address) => address switch
    {
        null => IPAddress.None,
        { IsIPv4MappedToIPv6: true } => address.MapToIPv4(),
        _ when address.Equals(IPAddress.IPv6Loopback) => IPAddress.Loopback,
        _ => address,
    };
}
