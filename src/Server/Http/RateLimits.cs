using System.Net.Sockets;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.RateLimiting;

namespace Harborside.Server;

/// <summary>How many requests the server accepts from each address.</summary>
internal static class RateLimits
{
    /// <summary>The name of the policy for routes that check a password or a code, so that nobody can guess one.</summary>
    public const string Secrets = "secrets";

    /// <summary>The name of the policy for all other routes.</summary>
    public const string Others = "others";

    public static void Configure(RateLimiterOptions options)
    {
        options.RejectionStatusCode = StatusCodes.Status429TooManyRequests;
        options.AddPolicy(Secrets, context => Limit(context, atOnce: 30, pause: TimeSpan.FromSeconds(30)));
        options.AddPolicy(Others, context => Limit(context, atOnce: 500, pause: TimeSpan.FromMilliseconds(20)));
    }

    /// <param name="atOnce">How many requests can come without a pause.</param>
    /// <param name="pause">The time between two requests after that.</param>
    private static RateLimitPartition<string> Limit(HttpContext context, int atOnce, TimeSpan pause) => RateLimitPartition.GetTokenBucketLimiter(
        GetNetwork(context), _ => new TokenBucketRateLimiterOptions { TokenLimit = atOnce, TokensPerPeriod = 1, ReplenishmentPeriod = pause });

    // One internet connection has all IPv6 addresses with the same first half.
    private static string GetNetwork(HttpContext context) => context.Connection.RemoteIpAddress switch
    {
        { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false } address => Convert.ToHexString(address.GetAddressBytes(), 0, 8),
        var address => $"{address?.MapToIPv4()}",
    };
}
