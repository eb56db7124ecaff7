using System.Diagnostics;
using System.Net;
using System.Net.Http.Json;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>A server whose clock is wrong for some hours.</summary>
public sealed class ServerClockTests : IDisposable
{
    private const string Api = "api/harborside/", HomeAddress = "93.184.7.1";

    private static readonly TimeSpan Years = TimeSpan.FromDays(1000);

    private readonly JumpingClock _clock = new();
    private readonly TestServer _server;
    private readonly ProxiedClients _clients;

    public ServerClockTests()
    {
        _server = new TestServer(options: new() { Clock = _clock });
        _clients = new ProxiedClients(_server);
    }

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
    }

    [Fact]
    public async Task Expired_rows_are_deleted_only_after_the_clock_has_shown_a_later_date_for_a_whole_day()
    {
        Database[] files = [_server.Database, _server.Host.Reports.Database];
        foreach (var file in files)
        {
            var rows = new TableRows(file);
            foreach (var limit in file.Limits.Where(limit => limit.ExpiryColumn != null))
            {
                for (var row = 0; row < (limit.Player == null ? 25 : Math.Min(limit.Rows, 25)); row++)
                    rows.Add(limit, TableRows.Mallory, due: (_clock.GetUtcNow() + (Years / 2)).ToUnixTimeSeconds());
            }
        }
        var all = FindFilled();
        Assert.Equal(files.SelectMany(file => file.Limits).Count(limit => limit.ExpiryColumn != null), all.Count);

        await RunAsync(hours: 30);
        _clock.Jump(Years);
        await RunAsync(hours: 23);
        _clock.Jump(-Years);
        await RunAsync(hours: 50);
        Assert.Equal(all, FindFilled());

        _clock.Jump(Years);
        await RunAsync(hours: 50);
        Polling.Until(() => FindFilled().Count == 0, () => Thread.Sleep(10));

        List<string> FindFilled() =>
        [
            .. files.SelectMany(file => file.Limits.Where(
                limit => limit.ExpiryColumn != null && file.Read($"SELECT 1 FROM {limit.Table} LIMIT 1", _ => true).Count > 0)
                .Select(limit => limit.Table)),
        ];
    }

    [Fact]
    public async Task Data_that_a_wrong_clock_makes_expire_returns_when_the_clock_is_corrected()
    {
        var wilma = await _clients.SignUpAsync("Wilma", HomeAddress);
        var id = _server.Database.Read("SELECT id FROM accounts", row => row.GetString(0)).Single();
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync(
            $"{Api}cloudsaving/v2/archiveCloudSave",
            $"saveGameBlob={Uri.EscapeDataString(TavrinStringCompression.Pack("a town"))}&gameVersion=1.1.1&pushedMillis=1"
                + "&saveStateGuid=a&saveGuid=town&deviceId=desktop&playerLevel=3",
            HomeAddress,
            wilma));
        await PostAsync<GetGameFriendsListResponse>("gamefriends/v1/getFriendsList", wilma);
        var code = (await PostAsync<GetAccountLinkCodeResponse>("users/getLinkCode", wilma)).LinkCode!.Code;
        Assert.Equal((1, 1, true), await ReadStateAsync(wilma));

        _clock.Jump(Years);
        Assert.Equal((HttpStatusCode)418, await _clients.SendAsync($"{Api}users/getCurrentMasterUser", "", HomeAddress, wilma));
        for (var guess = 0; guess < 11; guess++)
            await _clients.SendAsync($"{Api}auth/authenticateUsernamePassword", "username=Wilma&password=guess", HomeAddress);
        Assert.Equal((0, 0, false), await ReadStateAsync(await _clients.SignInAsync("Wilma", "93.184.7.2")));

        _clock.Jump(-Years);
        Assert.Equal((1, 1, true), await ReadStateAsync(wilma));
        Assert.NotEqual("", await _clients.SignInAsync("Wilma", HomeAddress));

        async Task<(int Saves, int Gifts, bool HasCode)> ReadStateAsync(string session) => (
            (await PostAsync<TavrinGetCloudStoragesResponse>("cloudsaving/v2/getArchivedCloudSaves", session)).CloudSaves.Count,
            new GiftsTable(_server.Database).FindAll(id, "neighbour-wilma", _clock.GetUtcNow().ToUnixTimeSeconds()).Count,
            new LinkCodesTable(_server.Database).FindUser(code, _clock.GetUtcNow()) != null);
    }

    [Fact]
    public async Task Neighbours_accept_requests_and_exchange_gifts_after_the_clock_was_ahead()
    {
        await _clients.SignUpAsync("Wilma", HomeAddress);
        _clock.Jump(Years);
        var session = await _clients.SignInAsync("Wilma", HomeAddress);
        await PostAsync<GetGameFriendsListResponse>("gamefriends/v1/getFriendsList", session);
        foreach (var (operation, form) in new Dictionary<string, string>
        {
            ["gameprofile/v1/updateProfileData"] = """playerLevel=3&customDataJSON={"GuestBuildings":"cafe"}""",
            ["gamefriends/v1/sendFriendRequestToUserId"] = "toUserId=neighbour-theo",
            ["gamefriends/v1/sendGiftToUserId"] = "toUserId=neighbour-wilma&giftType=cake&expireDurationSeconds=1000000",
            ["gamefriends/v1/getFriendsList"] = "",
        })
        {
            Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync($"{Api}{operation}", form, HomeAddress, session));
        }

        _clock.Jump(-Years);
        _clock.Run(TimeSpan.FromHours(1));
        session = await _clients.SignInAsync("Wilma", HomeAddress);
        var friends = (await PostAsync<GetGameFriendsListResponse>("gamefriends/v1/getFriendsList", session)).Friends.ToDictionary(friend => friend.UserId);
        Assert.Equal(EGameFriendStatus.Friends, friends["neighbour-theo"].FriendStatus);
        Assert.True(friends["neighbour-wilma"].Gifts.Single(gift => gift.GiftType == "cake").Redeemed);
        Assert.Contains(friends["neighbour-wilma"].Gifts, gift => gift.CreationTimeStamp == _clock.GetUtcNow().ToUnixTimeSeconds());
    }

    [Fact]
    public async Task Players_who_were_active_while_the_clock_was_ahead_are_not_suggested_as_friends_until_they_return()
    {
        var (wilma, theo) = (await _clients.SignUpAsync("Wilma", HomeAddress), await _clients.SignUpAsync("Theo", HomeAddress));
        await PostAsync<TavrinBaseAPIResponse>("gameprofile/v1/updateProfileData", wilma, "playerLevel=3");
        Assert.Equal("Wilma", await SuggestAsync());
        _clock.Jump(Years);
        wilma = await _clients.SignInAsync("Wilma", HomeAddress);
        await PostAsync<TavrinBaseAPIResponse>("gameprofile/v1/updateProfileData", wilma, "playerLevel=3");
        _clock.Jump(-Years);
        Assert.NotEqual("Wilma", await SuggestAsync());
        await PostAsync<TavrinBaseAPIResponse>("gameprofile/v1/updateProfileData", wilma, "playerLevel=3");
        Assert.Equal("Wilma", await SuggestAsync());

        async Task<string> SuggestAsync() =>
            (await PostAsync<GetGameFriendsSuggestionResponse>("gamefriends/v1/getFriendSuggestions", theo, "amount=1")).SuggestedFriends.Single().DisplayName;
    }

    [Fact]
    public void Upload_quota_of_an_address_still_counts_earlier_uploads_after_the_clock_is_set_back()
    {
        var (growth, home, tenth) =
            (new UploadQuotaTable(_server.Host), Caller.Of(IPAddress.Parse(HomeAddress)), new ServerOptions().MaxSaveBytesPerMonth / 10);
        growth.Add(home, 4 * tenth, _clock.GetUtcNow() + (Years / 100));
        growth.Add(home, 5 * tenth, _clock.GetUtcNow());
        Assert.Throws<RequestRefusedException>(() => growth.Add(home, 2 * tenth, _clock.GetUtcNow()));
    }

    private async Task<T> PostAsync<T>(string operation, string session, string form = "")
    {
        using var response = await _clients.PostAsync($"{Api}{operation}", ProxiedClients.Form(form), HomeAddress, session);
        return (await response.Content.ReadFromJsonAsync<T>())!;
    }

    private async Task RunAsync(int hours)
    {
        for (var hour = 0; hour < hours; hour++)
        {
            _clock.Run(TimeSpan.FromHours(1));
            Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("time.html", "", HomeAddress));
        }
    }

    private sealed class JumpingClock : TimeProvider
    {
        private DateTimeOffset _now = new(2027, 5, 1, 12, 0, 0, TimeSpan.Zero);
        private TimeSpan _ran;

        public override DateTimeOffset GetUtcNow() => _now;

        public override long GetTimestamp() => (long)(_ran.TotalSeconds * Stopwatch.Frequency);

        public void Jump(TimeSpan ahead) => _now += ahead;

        public void Run(TimeSpan time) => (_now, _ran) = (_now + time, _ran + time);
    }
}
