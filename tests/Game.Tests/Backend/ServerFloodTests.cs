using System.Collections.Concurrent;
using System.Diagnostics;
using System.IO.Compression;
using System.Net;
using System.Net.Http.Json;
using System.Net.Sockets;
using System.Text;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>
/// Players who upload or request many large saves can't fill the memory or the disk of the server, and don't block others.
/// </summary>
public sealed class ServerFloodTests : IDisposable
{
    private const string Push = "api/harborside/cloudsaving/v2/updateCloudSave", Archive = "api/harborside/cloudsaving/v2/archiveCloudSave";
    private const string GetKept = "api/harborside/cloudsaving/v2/getKeptCloudSaves";
    private const string HomeAddress = "10.0.0.1", OtherAddress = "10.0.0.2";

    private static readonly TimeSpan TransferTimeout = TimeSpan.FromSeconds(2);

    private readonly ConcurrentQueue<Exception> _faults = [];
    private readonly TestServer _server;
    private readonly ProxiedClients _clients;

    public ServerFloodTests()
    {
        _server = new TestServer(report: _faults.Enqueue, options: new() { MaxSaveBytesPerMonth = 48 << 20, TransferTimeout = TransferTimeout });
        _clients = new ProxiedClients(_server);
    }

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
        Assert.Empty(_faults);
    }

    [Fact]
    public async Task Large_responses_are_limited_and_clients_that_do_not_read_theirs_are_disconnected()
    {
        var session = await _clients.SignUpAsync("Mallory", HomeAddress);
        for (var save = 1; save <= 3; save++)
            Assert.Equal(HttpStatusCode.OK, await PushAsync(save, 1_000_000, HomeAddress, session));
        List<Socket> connections = [];
        var start = Stopwatch.GetTimestamp();
        for (var connection = 0; connection < 20; connection++)
            connections.Add(await _clients.BeginAsync(GetKept, "", 0, HomeAddress, session));

        // The ninth response begins only when a client is disconnected after the time limit, however slow the machine is.
        Polling.Until(() => connections.Count(connection => connection.Available > 0) > 8, () => Thread.Sleep(10));
        Assert.InRange(Stopwatch.GetElapsedTime(start), 0.95 * TransferTimeout, TimeSpan.MaxValue);
        connections.ForEach(connection => connection.Dispose());
    }

    [Fact]
    public async Task Response_that_is_not_read_does_not_stay_in_the_memory_of_the_system()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems have no such limits");
        var session = await _clients.SignUpAsync("Mallory", HomeAddress);
        Assert.Equal(HttpStatusCode.OK, await PushAsync(1, 200_000, HomeAddress, session));
        using var connection = await _clients.BeginAsync(GetKept, "", 0, HomeAddress, session);
        await Task.Delay(3 * TransferTimeout, TestContext.Current.CancellationToken);
        Assert.InRange(await ReadAsync(connection, pause: TimeSpan.Zero), 0, 150_000);
    }

    [Fact]
    public async Task Requests_that_wait_behind_an_unread_response_do_not_fill_the_memory_of_server_and_system()
    {
        var session = await _clients.SignUpAsync("Mallory", HomeAddress);
        Assert.Equal(HttpStatusCode.OK, await PushAsync(1, 1_000_000, HomeAddress, session));

        // After fast uploads, some systems would buffer megabytes for this connection.
        var uploads = string.Concat(Enumerable.Repeat(Write("events", new string('x', 1_000_000)), 30));
        using var connection = await _clients.BeginAsync("time.html", uploads + Write(GetKept, ""), length: 0, HomeAddress, session);
        (connection.SendBufferSize, connection.SendTimeout) = (4096, 500);
        var (piece, taken) = (new byte[4096], 0);
        try
        {
            while (taken < 4_000_000)
                taken += connection.Send(piece);
        }
        catch (SocketException)
        {
            // The server takes no more.
        }
        Assert.InRange(taken, 1, 300_000);

        string Write(string path, string body) =>
            $"POST /{path} HTTP/1.1\r\nHost: x\r\nX-Forwarded-For: {HomeAddress}\r\nAuthorization: Bearer {session}\r\n"
            + $"Content-Length: {body.Length}\r\n\r\n{body}";
    }

    [Fact]
    public void Queries_of_several_connections_do_not_wait_for_each_other_to_count_memory() => Assert.Equal(0, SQLitePCL.raw.sqlite3_memory_used());

    [Fact]
    public async Task Client_that_reads_its_response_too_slowly_is_disconnected()
    {
        var session = await _clients.SignUpAsync("Mallory", HomeAddress);
        for (var save = 1; save <= 3; save++)
            Assert.Equal(HttpStatusCode.OK, await PushAsync(save, 1_000_000, HomeAddress, session));
        using var connection = await _clients.BeginAsync(GetKept, "", 0, HomeAddress, session);
        Assert.InRange(await ReadAsync(connection, pause: TimeSpan.FromMilliseconds(50)), 1, 3_500_000);
    }

    /// <summary>Everybody can send such requests, without an account. They must not cost more than others.</summary>
    [Fact]
    public async Task Server_finds_the_route_of_a_path_with_thousands_of_slashes_without_copying_it_for_each()
    {
        var path = $"x{new string('/', 8000)}";
        var before = GC.GetTotalAllocatedBytes();
        for (var request = 0; request < 100; request++)
            Assert.Equal(HttpStatusCode.NotFound, await _clients.SendAsync(path, "", HomeAddress));

        // Copies would take 6.4 GB. Other tests run at the same time, so the limit is high.
        Assert.InRange(GC.GetTotalAllocatedBytes() - before, 0, 3L << 30);
    }

    /// <summary>Hundreds of thousands of refusals a second would keep all threads busy.</summary>
    [Fact]
    public async Task Client_that_sends_too_many_requests_without_waiting_for_responses_is_refused_slowly()
    {
        Assert.SkipWhen(OperatingSystem.IsMacOS(), "It has only one loopback address");
        using var connection = new Socket(SocketType.Stream, ProtocolType.Tcp);

        // The server doesn't limit 127.0.0.1.
        connection.Bind(new IPEndPoint(new IPAddress([127, 0, 0, 2]), 0));
        await connection.ConnectAsync(IPEndPoint.Parse(new Uri(_server.Address).Authority), TestContext.Current.CancellationToken);
        var requests = string.Concat(Enumerable.Repeat("GET /x HTTP/1.1\r\nHost: x\r\n\r\n", 620));
        var lastRequest = "GET /x HTTP/1.1\r\nHost: x\r\nConnection: close\r\n\r\n";
        await connection.SendAsync(Encoding.ASCII.GetBytes(requests + lastRequest), TestContext.Current.CancellationToken);
        using var reader = new StreamReader(new NetworkStream(connection));
        var responses = await reader.ReadToEndAsync(TestContext.Current.CancellationToken);

        // The first 500 are allowed. While the client waits for a refusal, it regains the right to five more.
        Assert.InRange(responses.Split("HTTP/1.1 429").Length - 1, 0, 60);
    }

    /// <summary>Sixteen addresses could fill the queue, if each got all of the eight places that it may have.</summary>
    [Fact]
    public void New_address_is_admitted_even_if_others_take_as_many_places_as_they_can_get()
    {
        var limiter = new ConcurrencyLimiter(atOnce: 128, ofEach: 8);
        for (var crowd = 0; crowd < 16; crowd++)
        {
            while (limiter.TryEnter(Caller.Of(new IPAddress([10, 0, 0, (byte)crowd]))) != null)
            {
            }
        }
        Assert.NotNull(limiter.TryEnter(Caller.Of(IPAddress.Parse("10.0.1.1"))));
    }

    [Theory]
    [InlineData("10.0.0.", 10, "10.0.1.1")]
    [InlineData("2001:db8:0:", 200, "10.0.1.1")]
    [InlineData("2001:db8:0:", 200, "2001:db8:0:a00::")]
    public async Task Customers_take_turns_however_many_requests_and_networks_others_have(string addresses, int count, string other)
    {
        var limiter = new ConcurrencyLimiter(atOnce: 2, ofEach: 1);
        var crowd = Enumerable.Range(0, 400)
            .Select(request => EnterAsync(limiter, $"{addresses}{request % count}{(addresses.Contains(':') ? "::" : "")}")).ToList();
        var newcomer = EnterAsync(limiter, other);
        for (var turn = 0; turn <= 10; turn++)
        {
            var inside = await Task.WhenAny(crowd);
            crowd.Remove(inside);
            (await inside).Dispose();
        }
        await newcomer.WaitAsync(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
    }

    [Fact]
    public async Task Player_whose_own_limit_is_reached_doesnt_block_others_at_the_same_address()
    {
        var limiter = new ConcurrencyLimiter(atOnce: 100, ofEach: 2);
        await EnterAsync(limiter, "10.0.1.1", "mallory");
        var second = await EnterAsync(limiter, "10.0.2.1", "mallory");
        var third = EnterAsync(limiter, HomeAddress, "mallory");
        await EnterAsync(limiter, HomeAddress, "wilma").WaitAsync(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
        Assert.False(third.IsCompleted);
        second.Dispose();
        await third.WaitAsync(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
    }

    [Fact]
    public async Task Requests_of_one_address_are_limited_and_those_that_wait_too_long_are_refused()
    {
        var session = await _clients.SignUpAsync("Mallory", HomeAddress);
        for (var save = 1; save <= 3; save++)
            Assert.Equal(HttpStatusCode.OK, await PushAsync(save, 1_000_000, HomeAddress, session));
        List<Socket> connections = [];
        for (var connection = 0; connection < 300; connection++)
            connections.Add(await _clients.BeginAsync(GetKept, "", 0, HomeAddress, session));
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("time.html", "", OtherAddress));
        var statuses = connections.ConvertAll(ReadStatus);
        Assert.Contains("429", statuses);
        Assert.Contains("408", statuses);
        connections.ForEach(connection => connection.Dispose());
    }

    [Fact]
    public async Task Request_that_arrives_too_slowly_is_refused()
    {
        using var connection = await _clients.BeginAsync("error.php", "log=", 50_000, HomeAddress, "");
        for (var sent = 0; sent < 45_000 && connection.Available == 0; sent += 500)
        {
            await connection.SendAsync(new byte[500]);
            await Task.Delay(100, TestContext.Current.CancellationToken);
        }
        Assert.Equal("408", ReadStatus(connection));
    }

    [Fact]
    public async Task Unfinished_uploads_of_one_address_take_little_room_on_the_disk_and_dont_block_others()
    {
        var (mallory, wilma) = (await _clients.SignUpAsync("Mallory", HomeAddress), await _clients.SignUpAsync("Wilma", OtherAddress));
        List<Socket> connections = [];
        for (var connection = 0; connection < 60; connection++)
            connections.Add(await _clients.BeginAsync(Push, new string('a', 50_000), 1_000_000, HomeAddress, mallory));
        Polling.Until(() => CountIncoming() == 32, () => Thread.Sleep(1));
        Assert.Equal(HttpStatusCode.OK, await PushAsync(1, 500_000, OtherAddress, wilma));
        Assert.InRange(CountIncoming(), 0, 32);
        connections.ForEach(connection => connection.Dispose());
    }

    [Fact]
    public async Task Incomplete_upload_is_deleted()
    {
        var session = await _clients.SignUpAsync("Mallory", HomeAddress);
        using var connection = await _clients.BeginAsync(Push, new string('a', 500_000), 1_000_000, HomeAddress, session);
        Polling.Until(() => CountIncoming() == 1, () => Thread.Sleep(1));
        Polling.Until(() => CountIncoming() == 0, () => Thread.Sleep(10));
    }

    [Fact]
    public async Task Saves_above_the_size_limit_are_refused_but_existing_ones_can_still_be_downloaded()
    {
        var session = await _clients.SignUpAsync("Mallory", HomeAddress);
        Assert.Equal(HttpStatusCode.OK, await PushAsync(1, 1_000_000, HomeAddress, session));
        Assert.True(await IsTooLargeAsync());

        // A save that was stored before the limit existed.
        _server.Database.Write("DROP TRIGGER limit_saves_changed_texts");
        _server.Database.Write("UPDATE saves SET payload = zeroblob(4000000)");
        using var response = await _clients.PostAsync(GetKept, ProxiedClients.Form(""), HomeAddress, session);
        var kept = await response.Content.ReadFromJsonAsync<TavrinGetCloudStoragesResponse>(TestContext.Current.CancellationToken);
        Assert.Equal(4_000_000, Convert.FromBase64String(kept!.CloudSaves.Single().GamePayloadBase64).Length);

        async Task<bool> IsTooLargeAsync()
        {
            try
            {
                return await _clients.SendAsync(Push, new string('a', 2_000_000), HomeAddress, session) is HttpStatusCode.RequestEntityTooLarge;
            }
            catch (HttpRequestException)
            {
                // The server closes the connection if the client continues to send after the refusal.
                return true;
            }
        }
    }

    [Fact]
    public async Task Archive_holds_a_hundred_large_saves_but_uploads_from_one_address_are_limited()
    {
        var wilma = await _clients.SignUpAsync("Wilma", HomeAddress);
        Assert.Equal(HttpStatusCode.OK, await PushAsync(1, 200_000, HomeAddress, wilma));
        for (var save = 0; save < 100; save++)
            Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync(Archive, CreateSave($"{save}", 200_000), HomeAddress, wilma));

        var (stored, isFull) = (0, false);
        for (var account = 0; account < 4; account++)
        {
            var mallory = await _clients.SignUpAsync($"Mallory {account}", HomeAddress);
            for (var save = 0; save < 40
                && await _clients.SendAsync(Archive, CreateSave($"{save}", 1_000_000), HomeAddress, mallory) is HttpStatusCode.OK; save++)
                stored++;
            isFull = await PushAsync(1, 10, HomeAddress, mallory) is not HttpStatusCode.OK;
        }
        Assert.True(isFull);
        Assert.InRange(stored, 20, 40);
        for (var save = 2; save < 8; save++)
            Assert.Equal(HttpStatusCode.OK, await PushAsync(save, 1_000_000, HomeAddress, wilma));
        Assert.Equal(HttpStatusCode.OK, await PushAsync(1, 1_000_000, OtherAddress, await _clients.SignUpAsync("Theo", OtherAddress)));
    }

    private static Task<IDisposable> EnterAsync(ConcurrencyLimiter limiter, string address, string player = "") =>
        limiter.EnterAsync(Caller.Of(IPAddress.Parse(address)).WithPlayer(player), TestContext.Current.CancellationToken);

    // Returns the size of the response, or of the part that has arrived when the server disconnects.
    private static async Task<int> ReadAsync(Socket connection, TimeSpan pause)
    {
        var (piece, taken) = (new byte[50_000], 0);
        try
        {
            for (var read = 1; read > 0; taken += read)
            {
                await Task.Delay(pause, TestContext.Current.CancellationToken);
                read = await connection.ReceiveAsync(piece);
            }
        }
        catch (SocketException)
        {
        }
        return taken;
    }

    private static string ReadStatus(Socket connection)
    {
        var line = new byte["HTTP/1.1 200".Length];
        connection.ReceiveTimeout = (int)TimeSpan.FromMinutes(1).TotalMilliseconds;
        return Encoding.ASCII.GetString(line, 0, connection.Receive(line))[^3..];
    }

    private int CountIncoming() => Directory.GetFiles(_server.GetPath("incoming")).Length;

    private Task<HttpStatusCode> PushAsync(int number, int length, string from, string session) =>
        _clients.SendAsync(Push, CreateSave($"{number}", length, seen: number == 1 ? "" : $"{number - 1}"), from, session);

    /// <param name="length">The length of the packed save, in characters.</param>
    private static string CreateSave(string state, int length, string seen = "")
    {
        var bytes = new byte[length * 3 / 4];
        new Random(length).NextBytes(bytes);
        var save = new MemoryStream();
        using (var gzip = new GZipStream(save, CompressionLevel.NoCompression))
            gzip.Write(bytes);
        return $"saveGameBlob={Uri.EscapeDataString(Convert.ToBase64String(save.ToArray()))}&gameVersion=1.1.1&pushedMillis=1&saveStateGuid={state}"
            + $"&saveGuid=save&deviceId=desktop&playerLevel=3&lastSeenSaveStateGuid={seen}";
    }
}
