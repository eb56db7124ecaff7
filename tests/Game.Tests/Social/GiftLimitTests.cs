using System.Net;
using System.Net.Http.Json;
using System.Text.Json;
using Harborside.Game.Tests.Backend;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Social;

/// <summary>How many gifts the server accepts, keeps and lists for one player.</summary>
public sealed class GiftLimitTests : IDisposable
{
    private const string Api = "api/harborside/gamefriends/v1/", HomeAddress = "93.184.7.1";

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
                Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync($"{Api}redeemGifts", $"giftIdsJSON=[{string.Join(',', some)}]", HomeAddress, amelie));
        }
    }

    /// <summary>The server inside the game rarely runs long enough to delete expired gifts.</summary>
    [Fact]
    public async Task Thousands_of_expired_gifts_block_neither_new_gifts_nor_the_friend_list()
    {
        var (amelie, id) = await SignUpAsync("Amelie");
        await OfferGuestBuildingAsync(amelie);
        AddGifts(id, expires: "number");
        Assert.Equal(["FriendBuildingInteraction/stand", "NewFriend"], (await GetGiftsAsync(amelie)).Select(gift => gift.GiftType).Order());
    }

    /// <summary>Otherwise each request for the friend list would write, and all players would wait for that.</summary>
    [Fact]
    public async Task Neighbours_leave_only_one_gift_even_if_the_player_has_as_many_as_possible_that_last_longer()
    {
        var (amelie, id) = await SignUpAsync("Amelie");
        await GetGiftsAsync(amelie);
        await OfferGuestBuildingAsync(amelie);
        AddGifts(id, expires: $"{new DateTimeOffset(_time.Device.UtcNow).AddDays(30).ToUnixTimeSeconds()} + number");
        await GetGiftsAsync(amelie);
        var before = FindGifts();
        Assert.Single(before, type => type == "FriendBuildingInteraction/stand");
        await GetGiftsAsync(amelie);
        Assert.Equal(before, FindGifts());

        List<string> FindGifts() => _server.Database.Read("SELECT type FROM gifts ORDER BY id", row => row.GetString(0));
    }

    /// <summary>Nobody else can write meanwhile.</summary>
    [Fact]
    public async Task Neighbours_collect_thousands_of_gifts_in_several_steps()
    {
        var (amelie, id) = await SignUpAsync("Amelie");
        await GetGiftsAsync(amelie);
        AddGifts(id, expires: $"{new DateTimeOffset(_time.Device.UtcNow).AddDays(30).ToUnixTimeSeconds()}");
        _server.Database.Write("UPDATE gifts SET sender = receiver, receiver = 'neighbour-wilma' WHERE type = 'cake'");
        foreach (var collected in (int[])[50, 100])
        {
            await GetGiftsAsync(amelie);
            Assert.Equal(collected, _server.Database.Read("SELECT count(*) FROM gifts WHERE redeemed", row => row.GetInt32(0)).Single());
        }
    }

    /// <summary>
    /// Nobody else can write while accounts are linked, so the server deletes excess gifts in small steps before. Then the first account keeps only 500.
    /// </summary>
    [Theory]
    [InlineData(false, 8502)]
    [InlineData(true, 8003)]
    public async Task Linked_accounts_keep_as_many_gifts_as_one_player_may_have(bool areDeletedBefore, int earliest)
    {
        var ((_, first), (_, second)) = (await SignUpAsync("Amelie"), await SignUpAsync("Bruno"));
        AddGifts(first, expires: "2 * number");
        AddGifts(second, expires: "2 * number + 1");
        if (areDeletedBefore)
            Assert.Equal(1500, DeleteExcess(first, second));
        new AccountsTable(_server.Database).Join(first, second);
        Assert.Equal((1500, earliest), _server.Database.Read(
            "SELECT count(*), min(expires) FROM gifts WHERE receiver = $1", row => (row.GetInt32(0), row.GetInt32(1)), second).Single());
    }

    /// <summary>A hundred accounts can be linked to one, and each of them can have sent thousands of gifts.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Linked_accounts_keep_the_latest_gifts_that_they_have_sent(bool areDeletedBefore)
    {
        var ((_, first), (_, second), (_, friend)) = (await SignUpAsync("Amelie"), await SignUpAsync("Bruno"), await SignUpAsync("Clara"));
        AddGifts(friend, expires: "number");
        _server.Database.Write("UPDATE gifts SET sender = CASE WHEN created % 2 THEN $1 ELSE $2 END", first, second);
        if (areDeletedBefore)
            Assert.Equal(1000, DeleteExcess(first, second));
        new AccountsTable(_server.Database).Join(first, second);
        Assert.Equal((1000, 4001), _server.Database.Read(
            "SELECT count(*), min(created) FROM gifts WHERE sender = $1 AND receiver = $2",
            row => (row.GetInt32(0), row.GetInt32(1)),
            second,
            friend).Single());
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
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync($"{Api}deleteFriend", $"friendUserId={friend}", HomeAddress, session));
        Assert.Empty(_server.Database.Read("SELECT 1 FROM gifts", _ => true));
    }

    [Fact]
    public async Task Gifts_are_redeemed_together_or_not_at_all()
    {
        var (amelie, id) = await SignUpAsync("Amelie");
        var now = new DateTimeOffset(_time.Device.UtcNow).ToUnixTimeSeconds();
        _server.Database.Write(
            """
            INSERT INTO gifts (id, sender, receiver, type, created, expires, owner) VALUES
                ('first', 'bruno', $1, 'cake', 0, $2 + 60, $1),
                ('second', 'bruno', $1, 'cake', 0, $2 + 60, $1),
                ('expired', 'bruno', $1, 'cake', 0, $2 - 60, $1)
            """,
            id, now);
        Assert.Equal((HttpStatusCode)418, await RedeemAsync("first", "expired"));
        Assert.Equal((HttpStatusCode)418, await RedeemAsync("first", "missing"));
        Assert.Equal(HttpStatusCode.OK, await RedeemAsync("first", "second"));
        Assert.Equal((HttpStatusCode)418, await RedeemAsync("second"));
        Assert.Equal(["first", "second"], _server.Database.Read("SELECT id FROM gifts WHERE redeemed ORDER BY id", row => row.GetString(0)));

        Task<HttpStatusCode> RedeemAsync(params string[] ids) =>
            _clients.SendAsync($"{Api}redeemGifts", $"giftIdsJSON={JsonSerializer.Serialize(ids)}", HomeAddress, amelie);
    }

    /// <summary>Linked accounts can have two hundred neighbours together, and no other player can write while these leave their gifts.</summary>
    [Fact]
    public async Task Neighbours_leave_at_most_thirty_gifts_at_each_request_and_each_of_them_one()
    {
        var (amelie, id) = await SignUpAsync("Amelie");
        await OfferGuestBuildingAsync(amelie);
        for (var neighbour = 0; neighbour < 70; neighbour++)
            _server.Database.Write("INSERT INTO friendships VALUES ($1, $2, $3, 0)", id, $"local-{neighbour}", (int)EGameFriendStatus.Friends);
        foreach (var expected in (int[])[30, 60, 70, 70])
        {
            await GetGiftsAsync(amelie);
            Assert.Equal(expected, _server.Database.Read("SELECT DISTINCT sender FROM gifts WHERE type = 'FriendBuildingInteraction/stand'", _ => true).Count);
        }
        Assert.Equal(70, _server.Database.Read("SELECT 1 FROM gifts", _ => true).Count);
    }

    private async Task<(string Session, string Id)> SignUpAsync(string name)
    {
        var session = await _clients.SignUpAsync(name, HomeAddress);
        return (session, _server.Database.Read("SELECT id FROM accounts WHERE name = $1", row => row.GetString(0), name).Single());
    }

    private async Task OfferGuestBuildingAsync(string session) => Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync(
        "api/harborside/gameprofile/v1/updateProfileData", """playerLevel=20&customDataJSON={"GuestBuildings":"stand"}""", HomeAddress, session));

    /// <summary>A player has as many gifts of a neighbour as the server keeps.</summary>
    /// <param name="expires">The time, in SQL.</param>
    private void AddGifts(string player, string expires) => _server.Database.Write(
        $"""
        WITH RECURSIVE numbers (number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM numbers WHERE number < 5000)
        INSERT INTO gifts (id, sender, receiver, type, created, expires, owner)
        SELECT $1 || number, 'neighbour-theo', $1, 'cake', number, {expires}, $1 FROM numbers
        """,
        player);

    /// <summary>Returns how many gifts remain.</summary>
    private int DeleteExcess(string user, string other)
    {
        new GiftsTable(_server.Database).DeleteExcess(user, other);
        return _server.Database.Read("SELECT count(*) FROM gifts", row => row.GetInt32(0)).Single();
    }

    private void Befriend(string user, string other) =>
        _server.Database.Write("INSERT INTO friendships VALUES ($1, $2, $3, 0), ($2, $1, $3, 0)", user, other, (int)EGameFriendStatus.Friends);

    private Task<HttpStatusCode> SendGiftAsync(string session, string receiver, string type) =>
        _clients.SendAsync($"{Api}sendGiftToUserId", $"toUserId={receiver}&giftType={type}&expireDurationSeconds=604800", HomeAddress, session);

    private async Task<List<TavrinGameGift>> GetGiftsAsync(string session)
    {
        using var response = await _clients.PostAsync($"{Api}getFriendsList", ProxiedClients.Form(""), HomeAddress, session);
        return [.. (await response.Content.ReadFromJsonAsync<GetGameFriendsListResponse>())!.Friends.SelectMany(friend => friend.Gifts)];
    }
}
