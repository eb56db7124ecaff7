using System.Collections.Concurrent;
using System.Net;
using System.Net.Http.Json;
using System.Net.Sockets;
using System.Text;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Backend;

/// <summary>How the server responds to forbidden, conflicting and malformed requests.</summary>
public sealed class ServerErrorResponseTests : IDisposable
{
    private const string SignIn = "auth/authenticateUsernamePassword";
    private const string Push = "cloudsaving/v2/updateCloudSave";

    private readonly ConcurrentQueue<Exception> _faults = [];
    private readonly TestServer _server;
    private readonly HttpClient _client;

    public ServerErrorResponseTests()
    {
        _server = new TestServer(report: _faults.Enqueue);
        _client = new HttpClient(new SocketsHttpHandler { Expect100ContinueTimeout = TimeSpan.FromMinutes(1) })
        {
            BaseAddress = new Uri($"{_server.Address}/api/harborside/"),
        };
    }

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
        Assert.Empty(_faults);
    }

    [Fact]
    public async Task Wrong_passwords_invalid_sessions_and_outdated_saves_are_refused()
    {
        var wilma = await SignUpAsync("Wilma");
        foreach (var password in (string[])["porridge", "oatmeal"])
            Assert.Equal(TavrinAPIResponseCode.AccountExists, await PostAsync("users/createUserUsernamePassword", $"username=WILMA&password={password}"));
        Assert.Equal(TavrinAPIResponseCode.InvalidCredential, await PostAsync(SignIn, "username=Wilma&password=porridge"));
        Assert.Equal(TavrinAPIResponseCode.InvalidCredential, await PostAsync(SignIn, "username=Nobody&password=oatmeal"));
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, await PostAsync("auth/authenticateGooglePlay", "serverAuthCode=x&registerIfNotExist=True"));
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, await PostAsync("users/deleteAccount", "", "somebody's"));

        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync(Push, CreatePush("a", seen: ""), wilma));
        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync(Push, CreatePush("a", seen: ""), wilma));
        Assert.Equal(TavrinAPIResponseCode.CloudStorageNotOwned, await PostAsync(Push, CreatePush("b", seen: ""), wilma));
        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync(Push, CreatePush("b", seen: "a"), wilma));

        // Clients that don't say what they have seen can only replace the saves of their own device.
        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync(Push, CreatePush("c", seen: null), wilma));
        Assert.Equal(TavrinAPIResponseCode.CloudStorageNotOwned, await PostAsync(Push, CreatePush("d", seen: null, device: "laptop"), wilma));

        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync("auth/signOut", $"sessionToken={wilma}"));
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, await PostAsync("users/getCurrentMasterUser", "", wilma));
    }

    [Fact]
    public async Task Two_accounts_that_are_linked_to_each_other_become_one_on_every_device()
    {
        string[] devices = [await SignUpAsync("Wilma"), await SignInAsync("Wilma"), await SignUpAsync("Theo")];
        var (wilma, theo) = (await GetLinkCodeAsync(devices[0]), await GetLinkCodeAsync(devices[2]));
        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync("users/linkAccount", $"linkCode={theo}", devices[0]));
        Assert.Equal(TavrinAPIResponseCode.LinkCodeInvalidOrExpired, await PostAsync("users/linkAccount", $"linkCode={wilma}", devices[2]));
        theo = await GetLinkCodeAsync(devices[2]);
        Assert.Equal(TavrinAPIResponseCode.LinkingSameAccountBlocked, await PostAsync("users/linkAccount", $"linkCode={theo}", devices[1]));
        foreach (var session in (string[])[.. devices, await SignInAsync("Wilma"), await SignInAsync("Theo")])
            Assert.Equal("Theo", await GetPlayerAsync(session));
    }

    [Fact]
    public async Task Link_code_can_be_used_by_only_one_of_eight_concurrent_requests()
    {
        var code = await GetLinkCodeAsync(await SignUpAsync("Wilma"));
        var sessions = await Task.WhenAll(Enumerable.Range(0, 8).Select(computer => SignUpAsync($"Theo {computer}")));
        var codes = await Task.WhenAll(sessions.Select(session => PostAsync("users/linkAccount", $"linkCode={code}", session)));
        Assert.Equal(TavrinAPIResponseCode.OK, codes.Min());
        Assert.Equal(7, codes.Count(code => code is TavrinAPIResponseCode.LinkCodeInvalidOrExpired));
    }

    [Fact]
    public async Task Two_accounts_that_are_linked_to_each_other_at_the_same_time_keep_their_friends()
    {
        for (var pair = 0; pair < 10; pair++)
        {
            string[] names = [$"Wilma {pair}", $"Theo {pair}"];
            var sessions = await Task.WhenAll(names.Select(SignUpAsync));
            foreach (var name in names)
                _server.Database.Write("INSERT INTO friendships SELECT id, $1, 3, 1 FROM accounts WHERE name = $2", $"A friend of {name}", name);
            var codes = await Task.WhenAll(sessions.Select(GetLinkCodeAsync));
            await Task.WhenAll(
                PostAsync("users/linkAccount", $"linkCode={codes[1]}", sessions[0]), PostAsync("users/linkAccount", $"linkCode={codes[0]}", sessions[1]));
            Assert.Equal(2, _server.Database.Read("SELECT 1 FROM friendships WHERE other LIKE $1", _ => true, $"A friend of % {pair}").Count);
            Assert.Equal(await GetPlayerAsync(await SignInAsync(names[0])), await GetPlayerAsync(await SignInAsync(names[1])));
        }
    }

    [Fact]
    public async Task Linked_account_passes_friend_requests_on()
    {
        var wilma = await SignUpAsync("Wilma");
        var theo = await SignUpAsync("Theo");
        var salome = await SignUpAsync("Salome");
        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync("users/linkAccount", $"linkCode={await GetLinkCodeAsync(theo)}", wilma));

        // Salome's game has loaded the id of Wilma's account before it was linked.
        var id = _server.Database.Read("SELECT id FROM accounts WHERE name = 'Wilma'", row => row.GetString(0)).Single();
        Assert.Equal(TavrinAPIResponseCode.GameFriendRequestSent, await PostAsync("gamefriends/v1/sendFriendRequestToUserId", $"toUserId={id}", salome));
        Assert.Equal(["Theo"], _server.Database.Read("SELECT name FROM friendships JOIN accounts ON id = other WHERE status = 1", row => row.GetString(0)));
    }

    [Fact]
    public async Task Expired_gift_is_refused()
    {
        var wilma = await SignUpAsync("Wilma");
        _server.Database.Write("INSERT INTO gifts SELECT 'stale', 'Theo', id, 'cake', 1, 2, 0 FROM accounts");
        Assert.Equal(TavrinAPIResponseCode.GameFriendGiftExpired, await PostAsync("gamefriends/v1/redeemGift", "giftId=stale", wilma));
    }

    [Fact]
    public async Task Requests_with_an_expired_session_or_code_or_for_the_gift_of_another_player_are_refused()
    {
        var (wilma, theo) = (await SignUpAsync("Wilma"), await SignUpAsync("Theo"));
        var ids = _server.Database.Read("SELECT id FROM accounts ORDER BY name DESC", row => row.GetString(0));
        _server.Database.Write("INSERT INTO gifts VALUES ('cake', 'Salome', $1, 'cake', 1, 99999999999, 0)", ids[0]);
        Assert.Equal(TavrinAPIResponseCode.GameFriendGiftNotForUserId, await PostAsync("gamefriends/v1/redeemGift", "giftId=cake", theo));
        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync("gamefriends/v1/redeemGift", "giftId=cake", wilma));
        Assert.Equal(
            TavrinAPIResponseCode.GameFriendsNoSuchRequest, await PostAsync("gamefriends/v1/acceptFriendRequest", $"targetUserId={ids[0]}", theo));

        var code = await GetLinkCodeAsync(wilma);
        _server.Database.Write("UPDATE link_codes SET expires = 1");
        Assert.Equal(TavrinAPIResponseCode.LinkCodeInvalidOrExpired, await PostAsync("users/linkAccount", $"linkCode={code}", theo));
        _server.Database.Write("UPDATE sessions SET expires = 1 WHERE user = $1", ids[0]);
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, await PostAsync("users/getCurrentMasterUser", "", wilma));
        Assert.Equal("Theo", await GetPlayerAsync(theo));
    }

    [Fact]
    public async Task Player_can_send_only_two_thousand_gifts_before_the_first_ones_expire()
    {
        var wilma = await SignUpAsync("Wilma");
        _server.Database.Write("INSERT INTO friendships SELECT id, 'Theo', 3, 1 FROM accounts");
        _server.Database.Write(
            "WITH RECURSIVE numbers (number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM numbers WHERE number < 1999) "
            + "INSERT INTO gifts SELECT number, id, 'Theo', 'cake', 1, 2, 0 FROM accounts, numbers");
        const string Cake = "toUserId=Theo&giftType=cake&expireDurationSeconds=60";
        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync("gamefriends/v1/sendGiftToUserId", Cake, wilma));
        Assert.Equal(TavrinAPIResponseCode.BadRequest, await PostAsync("gamefriends/v1/sendGiftToUserId", Cake, wilma));
    }

    [Fact]
    public async Task Save_that_arrives_after_its_account_was_deleted_is_refused()
    {
        var wilma = await SignUpAsync("Wilma");
        Assert.Equal(
            TavrinAPIResponseCode.Unauthorized,
            await PostAsync(Push, CreatePush("a", seen: ""), wilma, beforeForm: () => PostAsync("users/deleteAccount", "", wilma)));
    }

    [Fact]
    public async Task Signing_in_while_the_account_is_linked_to_another_gives_a_session_of_the_other()
    {
        await SignUpAsync("Wilma");
        await SignUpAsync("Theo");
        var signIn = _server.Database.Change(() =>
        {
            var signIn = SignInAsync("Wilma");

            // Time for the server to look up the account. It can't go on before this change ends.
            Thread.Sleep(300);
            _server.Database.Write("UPDATE accounts SET joined = (SELECT id FROM accounts WHERE name = 'Theo') WHERE name = 'Wilma'");
            return signIn;
        });
        Assert.Equal("Theo", await GetPlayerAsync(await signIn));
    }

    [Fact]
    public async Task Like_for_a_player_whose_account_is_just_being_deleted_is_refused()
    {
        var wilma = await SignUpAsync("Wilma");
        await SignUpAsync("Theo");
        var theo = _server.Database.Read("SELECT id FROM accounts WHERE name = 'Theo'", row => row.GetString(0)).Single();
        Task<TavrinAPIResponseCode>? like = null;
        _server.Database.Change(() =>
        {
            _server.Database.Write("DELETE FROM accounts WHERE id = $1", theo);

            // Until this change ends, the request still finds the account, and waits for its own change.
            like = Task.Run(() => PostAsync("visiting/v1/addLike", $"userId={theo}", wilma));
            Thread.Sleep(500);
        });
        Assert.Equal(TavrinAPIResponseCode.Visiting_AddLikeError, await like!);
    }

    [Fact]
    public async Task Requests_that_are_huge_or_become_so_when_unpacked_are_refused()
    {
        var wilma = await SignUpAsync("Wilma");
        Assert.Equal(HttpStatusCode.BadRequest, (await SendAsync(SignIn, $"username={new string('x', 100_000)}")).StatusCode);
        Assert.Equal(HttpStatusCode.BadRequest, (await SendAsync(Push, $"saveGameBlob={new string('x', 9 << 20)}", wilma)).StatusCode);
        Assert.Equal("HTTP/1.1 400", await SendEndlessPartAsync());
        var bomb = TavrinStringCompression.Pack(new string('x', TavrinStringCompression.MaxSaveBytes + 1));
        Assert.Equal(TavrinAPIResponseCode.BadRequest, await PostAsync(Push, CreatePush("a", seen: "", bomb), wilma));
    }

    [Fact]
    public Task Two_thousand_damaged_requests_get_a_valid_response() => SendDamagedAsync(2_000);

    [Fact(Explicit = true)]
    public async Task Hundred_thousand_damaged_requests_get_a_valid_response_and_leave_no_memory_in_use()
    {
        var memory = GC.GetTotalMemory(forceFullCollection: true);
        await SendDamagedAsync(100_000);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - memory, long.MinValue, 32 << 20);
    }

    private static string CreatePush(string state, string? seen, string? town = null, string device = "desktop") =>
        $"saveGameBlob={Uri.EscapeDataString(town ?? TavrinStringCompression.Pack("a town"))}&gameVersion=1.1.1&pushedMillis=1&saveStateGuid={state}"
        + $"&saveGuid=town&deviceId={device}&playerLevel=3" + (seen == null ? "" : $"&lastSeenSaveStateGuid={seen}");

    private async Task SendDamagedAsync(int count)
    {
        var wilma = await SignUpAsync("Wilma");
        (string EndPoint, string Form)[] requests =
        [
            (SignIn, "username=Wilma&password=oatmeal"), ("users/getLinkCodeMetaData", "linkCode=ABCDEFGH"), (Push, CreatePush("c", seen: "b")),
            ("cloudsaving/v2/getCloudSave", ""), ("../../v2/playstore/userprops.php", "userId=1&userKey=ABC"), ("users/linkAccount", "linkCode=ABCDEFGH"),
        ];
        var damaged = requests.SelectMany(request => ByteCorruptor.CreateDamagedCopies(Encoding.UTF8.GetBytes(request.Form), count / requests.Length)
            .Select((form, number) => (request.EndPoint, Form: Encoding.Latin1.GetString(form), Number: number)));
        await Parallel.ForEachAsync(damaged, new ParallelOptions { MaxDegreeOfParallelism = 8 }, async (request, _) =>
        {
            var path = request.Number % 8 == 0 ? Uri.EscapeDataString(request.Form[..Math.Min(50, request.Form.Length)]) : request.EndPoint;
            using var response = await SendAsync(path, request.Form, request.Number % 9 == 0 ? "wrong" : wilma);
            Assert.True((int)response.StatusCode is 200 or 400 or 404 or 413 or 418, $"{response.StatusCode} for {path} {request.Form}");
        });
        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync("users/getCurrentMasterUser", "", wilma));
    }

    private async Task<string> SignUpAsync(string name)
    {
        Assert.Equal(TavrinAPIResponseCode.OK, await PostAsync("users/createUserUsernamePassword", $"username={name}&password=oatmeal"));
        return await SignInAsync(name);
    }

    private async Task<string> SignInAsync(string name)
    {
        using var response = await SendAsync(SignIn, $"username={name}&password=oatmeal");
        return (await response.Content.ReadFromJsonAsync<UserAuthenticateResponse>())!.SessionToken;
    }

    private async Task<string> GetPlayerAsync(string session)
    {
        using var response = await SendAsync("users/getCurrentMasterUser", "", session);
        return (await response.Content.ReadFromJsonAsync<GetMasterUserAccountResponse>())!.MasterAccountData!.DisplayName;
    }

    private async Task<string> GetLinkCodeAsync(string session)
    {
        using var response = await SendAsync("users/getLinkCode", "", session);
        return (await response.Content.ReadFromJsonAsync<GetAccountLinkCodeResponse>())!.LinkCode!.Code;
    }

    private async Task<TavrinAPIResponseCode> PostAsync(string endPoint, string form, string session = "", Func<Task>? beforeForm = null)
    {
        using var response = await SendAsync(endPoint, form, session, beforeForm);
        return response.StatusCode switch
        {
            HttpStatusCode.OK => (await response.Content.ReadFromJsonAsync<TavrinBaseAPIResponse>())!.ResponseCode,
            HttpStatusCode.BadRequest => TavrinAPIResponseCode.BadRequest,
            _ => (await response.Content.ReadFromJsonAsync<TavrinErrorResponse>())!.ErrorCode,
        };
    }

    /// <param name="beforeForm">Runs after the server has checked the session and before it receives the form.</param>
    private async Task<HttpResponseMessage> SendAsync(string endPoint, string form, string session = "", Func<Task>? beforeForm = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, endPoint)
        {
            Content = new LateForm(form, beforeForm),
        };
        request.Headers.Add("AuthAPIKey", "");

        // The client waits for the consent of the server before it sends the form.
        request.Headers.ExpectContinue = form.Length > 50_000 || beforeForm != null;
        request.Headers.TryAddWithoutValidation("Authorization", $"Bearer {session}");
        return await _client.SendAsync(request);
    }

    // Written by hand, because HttpClient can't announce a longer body than it sends.
    private async Task<string> SendEndlessPartAsync()
    {
        using var line = new TcpClient(_client.BaseAddress!.Host, _client.BaseAddress.Port);
        await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes(
            $"POST {_client.BaseAddress.AbsolutePath}{SignIn} HTTP/1.1\r\nHost: localhost\r\nAuthAPIKey: \r\n"
            + "Transfer-Encoding: chunked\r\n\r\nffffffffff\r\n"));
        var status = new byte[12];
        await line.GetStream().ReadExactlyAsync(status);
        return Encoding.ASCII.GetString(status);
    }

    private sealed class LateForm(string form, Func<Task>? before) : StringContent(form, Encoding.Latin1, "application/x-www-form-urlencoded")
    {
        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
        {
            if (before != null)
                await before();
            await base.SerializeToStreamAsync(stream, context);
        }
    }
}
