using System.Net;

namespace Harborside.Engine;

/// <summary>The player's own network: this computer, and the addresses that exist only within homes, offices and the like.</summary>
public static class OwnNetwork
{
    private static readonly IPNetwork[] Ranges =
        [.. ((string[])["10.0.0.0/8", "172.16.0.0/12", "192.168.0.0/16", "169.254.0.0/16", "fc00::/7", "fe80::/10"]).Select(IPNetwork.Parse)];

    public static bool Contains(Uri address) =>
        address.IsLoopback || (IPAddress.TryParse(address.DnsSafeHost, out var host) && Ranges.Any(network => network.Contains(host)));
}
