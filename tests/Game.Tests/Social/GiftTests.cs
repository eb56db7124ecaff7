using System.Net;
using System.Text.Json;
using Harborside.Game.Tests.Backend;

namespace Harborside.Game.Tests.Social;

public sealed class GiftTests
{
    [Fact]
    public async Task Gifts_are_redeemed_together_or_not_at_all()
    {
        const string HomeAddress = "93.184.7.1";
        using var server = new TestServer();
        using var clients = new ProxiedClients(server);
        var amelie = await clients.SignUpAsync("Amelie", HomeAddress);
        server.Database.Write(
            """
            INSERT INTO gifts (id, sender, receiver, type, created, expires) SELECT gift, 'bruno', id, 'cake', 0, $1 + seconds FROM accounts
            JOIN (SELECT 'first' AS gift, 60 AS seconds UNION SELECT 'second', 60 UNION SELECT 'expired', -60)
            """,
            DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        Assert.Equal((HttpStatusCode)418, await RedeemAsync("first", "expired"));
        Assert.Equal((HttpStatusCode)418, await RedeemAsync("first", "missing"));
        Assert.Equal(HttpStatusCode.OK, await RedeemAsync("first", "second"));

        // The response may have got lost.
        Assert.Equal(HttpStatusCode.OK, await RedeemAsync("second"));
        Assert.Equal(["first", "second"], server.Database.Read("SELECT id FROM gifts WHERE redeemed ORDER BY id", row => row.GetString(0)));

        Task<HttpStatusCode> RedeemAsync(params string[] ids) => clients.SendAsync(
            "api/harborside/gamefriends/v1/redeemGifts", $"giftIdsJSON={JsonSerializer.Serialize(ids)}", HomeAddress, amelie);
    }
}
