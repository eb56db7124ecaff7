using System.Net;
using System.Net.Http.Json;
using Harborside.Game.Tests.Backend;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

/// <summary>How many gifts the server accepts, keeps and lists for one player.</summary>
public sealed class GiftLimitTests : IDisposable
{
    private const string Api = "api/harborside/gamefriends/v1/", Home = "93.184.7.1";

    private readonly TestTime _time = new();
    private readonly TestServer _server;
    private readonly ProxiedClients _clients;

    public GiftLimitTests()
    {
        _server = new TestServer(_time);
        _clients = new ProxiedClients(_server);
    }

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
        _time.Dispose();
    }

    [Fact]
    public async Task Friends_can_send_gifts_every_day_and_collected_ones_do_not_remove_others_from_the_list()
    {
        const string Help = "BurningBuildingsSuccess";
        var (amelie, id) = await SignUpAsync("Amelie");
        (string Session, string Id)[] friends = [await SignUpAsync("Bruno"), await SignUpAsync("Clara")];
        foreach (var friend in friends)
            Befriend(id, friend.Id);
        Assert.Equal(HttpStatusCode.OK, await SendGiftAsync(friends[0].Session, id, Help));
        for (var day = 1; day <= 5; day++)
        {
            _time.Device.Advance(TimeSpan.FromDays(1));
            foreach (var (session, _) in friends)
            {
                for (var gift = 0; gift < 50; gift++)
                    Assert.Equal(HttpStatusCode.OK, await SendGiftAsync(session, id, "FriendBuildingInteraction/stand"));
            }
            var waiting = (await GetGiftsAsync(amelie)).Where(gift => !gift.Redeemed && gift.TargetUserId == id).ToList();
            Assert.Single(waiting, gift => gift.GiftType == Help);
            var collected = waiting.Where(gift => gift.GiftType != Help).Select(gift => $"\"{gift.GiftId}\"").ToList();
            Assert.Equal(100, collected.Count);
            foreach (var some in collected.Chunk(50))
                Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync($"{Api}redeemGifts", $"giftIdsJSON=[{string.Join(',', some)}]", Home, amelie));
        }
    }

    /// <summary>The server inside the game rarely runs long enough to delete expired gifts.</summary>
    [Fact]
    public async Task Thousands_of_expired_gifts_block_neither_new_gifts_nor_the_friend_list()
    {
        var (amelie, id) = await SignUpAsync("Amelie");
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync(
            "api/harborside/gameprofile/v1/updateProfileData", """playerLevel=20&customDataJSON={"GuestBuildings":"stand"}""", Home, amelie));
        _server.Database.Write(
            """
            WITH RECURSIVE numbers (number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM numbers WHERE number < 5000)
            INSERT INTO gifts (id, sender, receiver, type, created, expires)
            SELECT 'expired' || number, 'neighbour-theo', $1, 'cake', number, number FROM numbers
            """,
            id);
        Assert.Equal(["FriendBuildingInteraction/stand", "NewFriend"], (await GetGiftsAsync(amelie)).Select(gift => gift.GiftType).Order());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Uncollected_gifts_are_deleted_when_one_of_the_players_ends_the_friendship(bool isEndedBySender)
    {
        var ((amelie, amelieId), (bruno, brunoId)) = (await SignUpAsync("Amelie"), await SignUpAsync("Bruno"));
        Befriend(amelieId, brunoId);
        Assert.Equal(HttpStatusCode.OK, await SendGiftAsync(bruno, amelieId, "cake"));
        Assert.Equal(HttpStatusCode.OK, await SendGiftAsync(amelie, brunoId, "cake"));
        var (session, friend) = isEndedBySender ? (bruno, amelieId) : (amelie, brunoId);
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync($"{Api}deleteFriend", $"friendUserId={friend}", Home, session));
        Assert.Empty(_server.Database.Read("SELECT 1 FROM gifts", _ => true));
    }

    private async Task<(string Session, string Id)> SignUpAsync(string name)
    {
        var session = await _clients.SignUpAsync(name, Home);
        return (session, _server.Database.Read("SELECT id FROM accounts WHERE name = $1", row => row.GetString(0), name).Single());
    }

    private void Befriend(string user, string other) =>
        _server.Database.Write("INSERT INTO friendships VALUES ($1, $2, $3, 0), ($2, $1, $3, 0)", user, other, (int)EGameFriendStatus.Friends);

    private Task<HttpStatusCode> SendGiftAsync(string session, string receiver, string type) =>
        _clients.SendAsync($"{Api}sendGiftToUserId", $"toUserId={receiver}&giftType={type}&expireDurationSeconds=604800", Home, session);

    private async Task<List<TavrinGameGift>> GetGiftsAsync(string session)
    {
        using var answer = await _clients.AskAsync($"{Api}getFriendsList", ProxiedClients.Form(""), Home, session);
        return [.. (await answer.Content.ReadFromJsonAsync<GetGameFriendsListResponse>())!.Friends.SelectMany(friend => friend.Gifts)];
    }
}
