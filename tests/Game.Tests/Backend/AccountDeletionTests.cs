using System.Net;
using System.Net.Http.Json;
using Harborside.Game.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

public sealed class AccountDeletionTests
{
    private const string Api = "api/harborside/", HomeAddress = "10.0.0.1";

    [Fact]
    public async Task No_table_contains_the_id_of_a_deleted_account()
    {
        using var server = new TestServer();
        using var clients = new ProxiedClients(server);
        var (wilma, theo) = (await clients.SignUpAsync("Wilma", HomeAddress), await clients.SignUpAsync("Theo", HomeAddress));
        var other = await clients.SignUpAsync("Wilma's other account", HomeAddress);
        var (id, friend) = (FindId("Wilma"), FindId("Theo"));
        await SendAsync(other, "users/linkAccount", $"linkCode={await GetLinkCodeAsync()}");
        await GetLinkCodeAsync();
        var save = Uri.EscapeDataString(TavrinStringCompression.Pack("a town"));
        var town = $"saveGameBlob={save}&visitingDataBlob={save}&gameVersion=1&dataVersion=1&pushedMillis=1&saveStateGuid=a&saveGuid=a&deviceId=a"
            + "&playerLevel=3";
        foreach (var operation in (string[])["cloudsaving/v2/updateCloudSave", "visiting/v1/updateVisitingData"])
            await SendAsync(wilma, operation, town);
        await SendAsync(wilma, "gameprofile/v1/updateProfileData", "playerLevel=3");
        await SendAsync(wilma, "simpleLeaderboards/postscore", "primaryScore=1&secondaryScore=1&tertiaryScore=1&xpLevel=1");
        await SendAsync(wilma, "eventleaderboards/v1/postscore", "eventId=1&score=1&xpLevel=1");
        await SendAsync(wilma, "gamefriends/v1/getInviteCode", "");
        await SendAsync(wilma, "gamefriends/v1/sendFriendRequestToUserId", $"toUserId={friend}");
        await SendAsync(theo, "gamefriends/v1/acceptFriendRequest", $"targetUserId={id}");
        await SendAsync(theo, "gamefriends/v1/sendGiftToUserId", $"toUserId={id}&giftType=cake&expireDurationSeconds=60");
        await SendAsync(theo, "visiting/v1/addLike", $"userId={id}");
        Assert.Equal(
            [
                "accounts", "event_scores", "friend_codes", "friendships", "gifts", "link_codes", "profiles", "saves", "scores", "sessions", "visitors",
                "visits",
            ],
            FindTables());

        await SendAsync(wilma, "users/deleteAccount", "");
        Assert.Empty(FindTables());
        Assert.Equal(["Theo"], server.Database.Read("SELECT name FROM accounts", row => row.GetString(0)));

        async Task SendAsync(string session, string operation, string form) =>
            Assert.Equal(HttpStatusCode.OK, await clients.SendAsync(Api + operation, form, HomeAddress, session));

        async Task<string> GetLinkCodeAsync()
        {
            using var response = await clients.PostAsync($"{Api}users/getLinkCode", ProxiedClients.Form(""), HomeAddress, wilma);
            return (await response.Content.ReadFromJsonAsync<GetAccountLinkCodeResponse>())!.LinkCode!.Code;
        }

        string FindId(string name) => server.Database.Read("SELECT id FROM accounts WHERE name = $1", row => row.GetString(0), name).Single();

        List<string> FindTables() =>
        [
            .. server.Database.Read("SELECT name FROM sqlite_schema WHERE type = 'table' ORDER BY name", row => row.GetString(0)).Where(table =>
                server.Database.Read($"SELECT * FROM {table}", row => Enumerable.Range(0, row.FieldCount).Any(column => id.Equals(row.GetValue(column))))
                    .Contains(true)),
        ];
    }

    /// <summary>A proxy can send such a response while the server is being maintained.</summary>
    [Fact]
    public void Account_does_not_count_as_deleted_if_the_response_has_no_code()
    {
        using var client = new BackendTestClient();
        using var proxy = new LoopbackServer("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}");
        client.SignUp("Wilma");
        ServerAddresses.Current.UseOnly(proxy.Address.TrimEnd('/'));
        Assert.Equal(TavrinAPIResponseCode.Unknown, client.Send<TavrinBaseAPIResponse>(client.Users.DeleteAccount).Code);
    }
}
