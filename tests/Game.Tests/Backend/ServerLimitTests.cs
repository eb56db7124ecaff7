using System.Collections.Concurrent;
using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Net.Sockets;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>
/// Limits that protect a public server from strangers. Their requests come through a proxy that passes on their addresses.
/// </summary>
public sealed class ServerLimitTests : IDisposable
{
    private const string SignIn = "api/harborside/auth/authenticateUsernamePassword";
    private const string Consent = """data={"InstallId":"1","ConsentGiven":true,"TimeAnswered":1}""";
    private const int RoomForReports = 1 << 20;

    private readonly ConcurrentQueue<Exception> _faults = [];
    private readonly TestServer _server;
    private readonly ProxiedClients _clients;

    public ServerLimitTests()
    {
        // On a busy machine, checking many passwords takes longer than players would wait.
        _server = new TestServer(report: _faults.Enqueue, options: new() { MaxReportBytes = RoomForReports, TransferTimeout = TimeSpan.FromMinutes(5) });
        _clients = new ProxiedClients(_server);
    }

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
        Assert.Empty(_faults);
    }

    [Fact]
    public async Task Strangers_who_guess_a_password_are_stopped_and_dont_lock_its_owner_out()
    {
        const string home = "93.184.7.1", homeTomorrow = "93.184.200.9";
        await _clients.SignUpAsync("Wilma", home);

        // IPv6 addresses with the same first half share one limit.
        for (var guess = 0; guess < 10; guess++)
            Assert.Equal(TavrinAPIResponseCode.InvalidCredential, await GuessAsync($"2001:db8:1:1::{guess}"));
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, await GuessAsync("2001:db8:1:1::ffff"));

        await GuessFromManyAsync(90, guess => $"10.{guess}.0.1");
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, await GuessAsync("11.0.0.1"));
        Assert.Equal(HttpStatusCode.OK, await TryPasswordAsync("oatmeal", homeTomorrow));

        // These addresses are close to the owner's, as those of other customers of the same provider.
        await GuessFromManyAsync(100, guess => $"93.184.{guess + 10}.3");
        Assert.Equal(TavrinAPIResponseCode.Unauthorized, await GuessAsync("93.184.9.3"));
        Assert.Equal(HttpStatusCode.OK, await TryPasswordAsync("oatmeal", home));
    }

    /// <summary>A household can have an IPv4 address and 65,536 IPv6 networks.</summary>
    [Fact]
    public async Task One_household_cannot_lock_out_a_player_who_travels()
    {
        await _clients.SignUpAsync("Wilma", "93.184.7.1");
        await GuessFromManyAsync(10, _ => "10.0.0.1");
        await GuessFromManyAsync(40, guess => $"2001:db8:1:{guess}00::1");
        Assert.Equal(HttpStatusCode.OK, await TryPasswordAsync("oatmeal", "11.0.0.1"));
    }

    /// <summary>Some providers assign only one IPv6 network to each customer, and mobile phones get a new one each time they connect.</summary>
    [Fact]
    public async Task Neighbour_with_several_networks_cannot_lock_out_a_player_at_a_known_address()
    {
        await _clients.SignUpAsync("Wilma", "2001:db8:1:1::1");
        await GuessFromManyAsync(20, guess => $"2001:db8:1:{(guess / 10) + 2}::1");
        Assert.Equal(HttpStatusCode.OK, await TryPasswordAsync("oatmeal", "2001:db8:1:1::1"));
    }

    /// <summary>Players of many providers get another IPv6 network each day.</summary>
    [Fact]
    public async Task One_customer_of_the_same_provider_cannot_lock_out_a_player_whose_address_has_changed()
    {
        await _clients.SignUpAsync("Wilma", "2001:db8:1:1::1");
        for (var guess = 0; guess < 60; guess++)
            await GuessAsync($"2001:db8:2:{guess % 10}::1");
        Assert.Equal(HttpStatusCode.OK, await TryPasswordAsync("oatmeal", "2001:db8:3:1::1"));
    }

    /// <summary>The server knows the player's address only by a checksum, which 256 of the customer's networks have too.</summary>
    [Fact]
    public async Task One_customer_of_the_same_provider_can_try_only_forty_passwords()
    {
        await _clients.SignUpAsync("Wilma", "2001:db8:1:1::1");
        var wrong = 0;
        for (var guess = 0; guess < 60; guess++)
            wrong += await GuessAsync($"2001:db8:2:{guess:x2}{guess ^ 2:x2}::1") is TavrinAPIResponseCode.InvalidCredential ? 1 : 0;
        Assert.Equal(40, wrong);
        Assert.Equal(HttpStatusCode.OK, await TryPasswordAsync("oatmeal", "2001:db8:1:1::1"));
    }

    /// <summary>Providers assign up to 256 IPv6 networks to one customer.</summary>
    [Fact]
    public async Task IPv6_networks_of_one_customer_share_a_limit()
    {
        var refused = 0;
        for (var network = 0; network < 256; network++)
            refused += await AskForIdAsync($"2001:db8:1:{network:x}::1") is HttpStatusCode.OK ? 0 : 1;
        Assert.Equal(56, refused);
        Assert.Equal(HttpStatusCode.OK, await AskForIdAsync("2001:db8:1:1234::1"));
        Assert.Equal(HttpStatusCode.OK, await AskForIdAsync("2001:db8:2::1"));

        Task<HttpStatusCode> AskForIdAsync(string from) => _clients.SendAsync("v2/playstore/userprops.php", "userId=-1&userKey=", from);
    }

    /// <summary>The others are one customer with many networks, or many households that have sent wrong passwords before.</summary>
    [Theory]
    [InlineData("2001:db8:1:{0:x}::1", 0)]
    [InlineData("10.0.{0}.1", 3)]
    public async Task Player_can_sign_in_while_others_guess_many_passwords(string addresses, int wrongBefore)
    {
        await _clients.SignUpAsync("Wilma", "93.184.7.1");

        // These guesses never end, so that the speed of the machine makes no difference.
        var limiter = _server.Host.Get<AccountService>().PasswordLimiter;
        for (var guess = 0; guess < 250; guess++)
        {
            var caller = Caller.Of(IPAddress.Parse(string.Format(CultureInfo.InvariantCulture, addresses, guess)));
            for (var wrong = 0; wrong < wrongBefore; wrong++)
                limiter.CountWrongPassword(caller);
            _ = limiter.EnterAsync(caller, CancellationToken.None);
        }
        Assert.Equal(HttpStatusCode.OK, await TryPasswordAsync("oatmeal", "93.184.7.1"));
    }

    [Fact]
    public async Task Reports_are_limited_for_each_address_and_new_ones_replace_the_oldest_but_no_consents()
    {
        for (var player = 0; player < 100; player++)
            Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("consent/", Consent, $"10.1.0.{player}"));
        var stranger = 0;
        for (var report = 0; report < 60; report++)
            Assert.Equal(HttpStatusCode.OK, await ReportAsync(report, $"10.0.0.{stranger++}"));
        var kept = _server.Host.Reports.Database.Read("SELECT version FROM reports ORDER BY rowid", row => int.Parse(row.GetString(0)));
        Assert.Equal(59, kept[^1]);
        Assert.InRange(kept[0], 30, 55);
        Assert.Equal(100, _server.Host.Reports.Database.Read("SELECT 1 FROM consents", _ => true).Count);
        Assert.InRange(new FileInfo(_server.GetPath("reports.db")).Length, 0, RoomForReports);

        var refused = 0;
        for (var report = 0; report < 150 && refused == 0; report++)
            refused += await ReportAsync(report, "10.0.1.1") is HttpStatusCode.TooManyRequests ? 1 : 0;
        Assert.Equal(1, refused);
        Assert.Equal(HttpStatusCode.OK, await ReportAsync(0, "10.0.1.2"));
    }

    [Fact]
    public async Task Consents_fill_at_most_a_quarter_of_the_file_and_leave_room_for_reports()
    {
        var (consent, accepted) = ($$$"""data={"InstallId":"1","ConsentGiven":true,"TimeAnswered":1,"Ids":{"a":"{{{new string('ä', 400)}}}"}}""", 0);
        while (await _clients.SendAsync("consent/", consent, $"10.1.0.{accepted % 250}") is HttpStatusCode.OK)
            accepted++;
        Assert.InRange(accepted * 900, 0.9 * RoomForReports / 4, 1.1 * RoomForReports / 4);
        for (var report = 0; report < 30; report++)
            Assert.Equal(HttpStatusCode.OK, await ReportAsync(report, $"10.0.0.{report}"));

        // Expired consents make room for new ones.
        _server.Host.Reports.Database.Write("DELETE FROM consents WHERE rowid % 2 = 0");
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("consent/", consent, "10.2.0.1"));
    }

    [Theory]
    [InlineData("sign in", 300)]
    [InlineData("link code", 100)]
    public async Task Right_passwords_and_codes_dont_count_as_attempts_of_an_address(string attempt, int max)
    {
        const string address = "10.0.0.1";
        var wilma = await _clients.SignUpAsync("Wilma", address);
        _server.Database.Write(
            "INSERT OR REPLACE INTO attempts VALUES ($1, $2, $3)", $"{attempt} 0A000001", max - 1, DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        for (var time = 0; time < 3; time++)
            Assert.Equal(HttpStatusCode.OK, await TryAsync(isRight: true));
        Assert.Equal((HttpStatusCode)418, await TryAsync(isRight: false));
        Assert.Equal((HttpStatusCode)418, await TryAsync(isRight: true));

        async Task<HttpStatusCode> TryAsync(bool isRight)
        {
            if (attempt == "sign in")
                return await TryPasswordAsync(isRight ? "oatmeal" : "guess", address);
            using var response = await _clients.PostAsync("api/harborside/users/getLinkCode", ProxiedClients.Form(""), address, wilma);
            var code = (await response.Content.ReadFromJsonAsync<GetAccountLinkCodeResponse>())!.LinkCode!.Code;
            return await _clients.SendAsync("api/harborside/auth/authenticateLinkCode", $"linkCode={(isRight ? code : "guess")}&password=oatmeal", address);
        }
    }

    [Fact]
    public async Task School_class_can_register_even_if_many_names_are_taken()
    {
        const string school = "10.0.0.1", register = "api/harborside/users/createUserUsernamePassword";
        await _clients.SignUpAsync("Wilma", school);
        for (var pupil = 0; pupil < 12; pupil++)
            Assert.Equal(TavrinAPIResponseCode.AccountExists, await RegisterAsync($"guess{pupil}"));

        // As if the class had tried many other names, too.
        _server.Database.Write("UPDATE attempts SET count = 300 WHERE what = 'taken names 0A000001'");
        Assert.Equal(TavrinAPIResponseCode.AccountExists, await RegisterAsync("oatmeal"));
        Assert.NotEqual("", await _clients.SignUpAsync("Max", school));
        Assert.NotEqual("", await _clients.SignInAsync("Wilma", school));

        async Task<TavrinAPIResponseCode> RegisterAsync(string password)
        {
            using var response = await _clients.PostAsync(register, ProxiedClients.Form($"username=Wilma&password={password}"), school);
            return (await response.Content.ReadFromJsonAsync<TavrinErrorResponse>(TestContext.Current.CancellationToken))!.ErrorCode;
        }
    }

    [Fact]
    public async Task One_household_with_many_accounts_cannot_fill_the_friend_suggestions_of_others()
    {
        const string profile = "api/harborside/gameprofile/v1/updateProfileData", suggestions = "api/harborside/gamefriends/v1/getFriendSuggestions";
        var (wilma, theo) = (await _clients.SignUpAsync("Wilma", "93.184.7.1"), await _clients.SignUpAsync("Theo", "93.184.7.2"));
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync(profile, "playerLevel=5", "93.184.7.2", theo));
        _server.Database.Write("UPDATE profiles SET seen = seen - 60");
        await Task.WhenAll(Enumerable.Range(0, 25).Select(async account =>
        {
            var address = account % 2 == 0 ? "10.0.0.1" : $"2001:db8:1:{account}::1";
            var mallory = await _clients.SignUpAsync($"Mallory {account}", address);
            Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync(profile, "playerLevel=5", address, mallory));
        }));
        using var response = await _clients.PostAsync(suggestions, ProxiedClients.Form("amount=20"), "93.184.7.1", wilma);
        var suggested = await response.Content.ReadFromJsonAsync<GetGameFriendsSuggestionResponse>(TestContext.Current.CancellationToken);
        Assert.Contains("Theo", suggested!.SuggestedFriends.Select(friend => friend.DisplayName));
    }

    [Fact]
    public async Task Silent_connections_of_one_address_do_not_block_others()
    {
        Assert.SkipWhen(OperatingSystem.IsMacOS(), "It has only one loopback address");
        List<Socket> silent = [];
        for (var connection = 0; connection < 500; connection++)
        {
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
            socket.Bind(new IPEndPoint(new IPAddress([127, 0, 0, 2]), 0));
            silent.Add(socket);
            try
            {
                await socket.ConnectAsync(IPEndPoint.Parse(new Uri(_server.Address).Authority), TestContext.Current.CancellationToken);
            }
            catch (SocketException)
            {
            }
        }
        Polling.Until(() => silent.Count(socket => socket.Connected && !socket.Poll(0, SelectMode.SelectRead)) == 400, () => Thread.Sleep(10));
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("time.html", "", "10.0.0.1"));
        silent.ForEach(socket => socket.Dispose());
    }

    /// <summary>TLS handshakes cost the server far more than an attacker.</summary>
    [Fact]
    public async Task Address_that_opens_new_connections_without_pause_is_refused()
    {
        Assert.SkipWhen(OperatingSystem.IsMacOS(), "It has only one loopback address");
        var answered = 0;
        await Parallel.ForAsync(0, 1000, new ParallelOptions { MaxDegreeOfParallelism = 20 }, async (_, _) =>
        {
            if (await IsAnsweredAsync())
                Interlocked.Increment(ref answered);
        });
        Assert.InRange(answered, 400, 999);
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("time.html", "", "10.0.0.1"));

        async Task<bool> IsAnsweredAsync()
        {
            using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
            socket.Bind(new IPEndPoint(new IPAddress([127, 0, 0, 2]), 0));
            try
            {
                await socket.ConnectAsync(IPEndPoint.Parse(new Uri(_server.Address).Authority), TestContext.Current.CancellationToken);
                await socket.SendAsync("GET /time.html HTTP/1.1\r\nHost: x\r\n\r\n"u8.ToArray());
                return await socket.ReceiveAsync(new byte[100]) > 0;
            }
            catch (SocketException)
            {
                return false;
            }
        }
    }

    /// <summary>Other requests from the server's own computer have no limits, so a web page that is open there could fill the disk.</summary>
    [Theory]
    [InlineData("127.0.0.1", HttpStatusCode.NotFound)]
    [InlineData("10.0.0.1", HttpStatusCode.OK)]
    public async Task Requests_of_web_pages_are_refused_if_their_browser_runs_on_the_servers_computer(string address, HttpStatusCode expected)
    {
        using var client = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Post, $"{_server.Address}/v2/playstore/userprops.php");
        request.Content = ProxiedClients.Form("userId=-1&userKey=x");
        request.Headers.Add("X-Forwarded-For", address);
        request.Headers.Add("Origin", "https://example.org");
        using var response = await client.SendAsync(request, TestContext.Current.CancellationToken);
        Assert.Equal(expected, response.StatusCode);
    }

    [Theory]
    [InlineData("events", "application/octet-stream", "\n~ cut")]
    [InlineData("error.php", "multipart/form-data; boundary=x", "--x\r\nContent-Disposition: form-data; name=\"log\"\r\n\r\ncut")]
    [InlineData("error.php", "application/x-www-form-urlencoded; charset=utf-7", "log=1")]
    [InlineData("promotion/", "application/x-www-form-urlencoded", "command=report&data={\"ads\":[null]}")]
    [InlineData("promotion/", "application/x-www-form-urlencoded", "command=report&data={\"ads\":[{\"id\":null}]}")]
    [InlineData("promotion/", "application/x-www-form-urlencoded", "command=report&data=null,")]
    [InlineData("consent/", "application/x-www-form-urlencoded", "data={\"InstallId\":null,\"ConsentGiven\":true,\"TimeAnswered\":1}")]
    public async Task Malformed_requests_are_refused(string path, string type, string body)
    {
        var content = new StringContent(body);
        content.Headers.ContentType = MediaTypeHeaderValue.Parse(type);
        Assert.Equal(HttpStatusCode.BadRequest, await _clients.SendAsync(path, content, "10.0.0.1"));
    }

    /// <summary>The smallest element takes three bytes in the request, but hundreds in the memory of the server.</summary>
    [Fact]
    public async Task Requests_with_too_many_elements_are_refused()
    {
        var session = await _clients.SignUpAsync("Mallory", "10.0.0.1");
        Assert.Equal(HttpStatusCode.BadRequest, await SendFiguresAsync(AnalyticsFormat.MaxEvents + 1));
        Assert.Equal(HttpStatusCode.OK, await SendFiguresAsync(AnalyticsFormat.MaxEvents));
        Dictionary<string, object> nothing = [], much = Enumerable.Range(0, 60).ToDictionary(number => $"{number}", _ => (object)true);
        var largeEvent = new AnalyticsEvent("x", 1, much, nothing, nothing, nothing);
        Assert.Equal(HttpStatusCode.BadRequest, await _clients.SendAsync(
            "events", new ByteArrayContent(AnalyticsFormat.Write("", Enumerable.Repeat(largeEvent, AnalyticsFormat.MaxEvents))), "10.0.0.1"));
        Assert.Equal(HttpStatusCode.BadRequest, await AskForProfilesAsync(2000));
        Assert.Equal(HttpStatusCode.OK, await AskForProfilesAsync(500));

        Task<HttpStatusCode> SendFiguresAsync(int count) => _clients.SendAsync(
            "events", new ByteArrayContent([.. Enumerable.Repeat<byte[]>([0x82, 0x01, 0x00], count).SelectMany(figure => figure)]), "10.0.0.1");

        Task<HttpStatusCode> AskForProfilesAsync(int count) => _clients.SendAsync(
            "api/harborside/gameprofile/v1/getProfileDataForUsers", $"userIdsJSON=[{string.Join(',', Enumerable.Repeat("\"\"", count))}]", "10.0.0.1", session);
    }

    [Fact]
    public async Task Analytics_event_with_the_value_NaN_is_accepted()
    {
        var nothing = new Dictionary<string, object>();
        var figure = new AnalyticsEvent("odd", 1, new Dictionary<string, object> { ["value"] = double.NaN }, nothing, nothing, nothing);
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("events", new ByteArrayContent(AnalyticsFormat.Write("", [figure])), "10.0.0.1"));
    }

    [Fact]
    public void Files_of_the_server_can_only_be_read_by_their_owner()
    {
        if (OperatingSystem.IsWindows())
            return;
        foreach (var path in (string[])[_server.GetPath("."), _server.GetPath("server.db"), _server.GetPath("server.db-wal")])
            Assert.Equal(UnixFileMode.None, File.GetUnixFileMode(path) & (UnixFileMode)0b111_111);
    }

    [Fact]
    public void Reserve_file_frees_the_disk_in_small_steps_and_is_refilled_when_there_is_space()
    {
        var reports = 0;
        var (disk, reserve) = (new DiskSpaceGuard(_server.GetPath("."), _ => reports++), new FileInfo(_server.GetPath("reserve")));
        Assert.True(disk.HasSpaceForLargeRequests());
        var kept = reserve.Length;
        for (var signIn = 0; signIn < 100; signIn++)
            Assert.True(disk.ReleaseReserve());
        reserve.Refresh();
        Assert.InRange(reserve.Length, kept / 2, kept - 1);
        Assert.Equal(1, reports);

        Assert.True(disk.HasSpaceForLargeRequests());
        reserve.Refresh();
        Assert.Equal(kept, reserve.Length);
    }

    /// <summary>Some changes are much larger than a save, such as updates of the tables.</summary>
    [Fact]
    public void Changes_can_be_larger_than_what_SQLite_keeps_in_memory()
    {
        _server.Database.Write("INSERT INTO steps VALUES ('a large row', zeroblob(20000000))");
        Assert.Equal(1, _server.Database.Write("DELETE FROM steps WHERE subject = 'a large row'"));
    }

    [Fact]
    public async Task On_a_full_disk_players_can_sign_in_and_load_their_save_but_other_changes_are_refused()
    {
        const string from = "93.184.7.1", scores = "api/harborside/simpleLeaderboards/postscore",
            score = "primaryScore=1&secondaryScore=1&tertiaryScore=1&xpLevel=1";
        var wilma = await _clients.SignUpAsync("Wilma", from);
        _server.Host.Disk.MeasureFreeSpace = () => 1 << 20;
        Assert.Equal(HttpStatusCode.InsufficientStorage, await _clients.SendAsync(scores, score, from, wilma));
        Assert.Equal(HttpStatusCode.InsufficientStorage, await _clients.SendAsync("consent/", Consent, from));
        wilma = await _clients.SignInAsync("Wilma", from);
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("api/harborside/cloudsaving/v2/getCloudSave", "deviceId=desktop&takeOver=True", from, wilma));
        _server.Host.Disk.MeasureFreeSpace = () => 1 << 30;
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync(scores, score, from, wilma));
    }

    private Task<HttpStatusCode> ReportAsync(int number, string from) =>
        _clients.SendAsync("error.php", $"log=error&game_version={number}&stacktrace={new string('x', 50_000)}", from);

    private Task<HttpStatusCode> TryPasswordAsync(string password, string from) => _clients.SendAsync(SignIn, $"username=Wilma&password={password}", from);

    // Sends wrong passwords at the same time, none of which may be refused because of too many attempts.
    private async Task GuessFromManyAsync(int count, Func<int, string> getAddress) => Assert.All(
        await Task.WhenAll(Enumerable.Range(0, count).Select(guess => GuessAsync(getAddress(guess)))),
        code => Assert.Equal(TavrinAPIResponseCode.InvalidCredential, code));

    private async Task<TavrinAPIResponseCode> GuessAsync(string from)
    {
        using var response = await _clients.PostAsync(SignIn, ProxiedClients.Form("username=wilma&password=guess"), from);
        return (await response.Content.ReadFromJsonAsync<TavrinErrorResponse>())!.ErrorCode;
    }
}
