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

/// <summary>Strangers with accounts fill neither the memory nor the disk with towns.</summary>
public sealed class ServerFloodTests : IDisposable
{
    private const string Push = "api/harborside/cloudsaving/v2/updateCloudSave", Archive = "api/harborside/cloudsaving/v2/archiveCloudSave";
    private const string GetKept = "api/harborside/cloudsaving/v2/getKeptCloudSaves";
    private const string Home = "10.0.0.1", Elsewhere = "10.0.0.2";

    private static readonly TimeSpan LongestAnswer = TimeSpan.FromSeconds(2);

    private readonly ConcurrentQueue<Exception> _faults = [];
    private readonly TestServer _server;
    private readonly ProxiedClients _clients;

    public ServerFloodTests()
    {
        _server = new TestServer(report: _faults.Enqueue, options: new() { MaxSaveBytesPerMonth = 48 << 20, TransferTimeout = LongestAnswer });
        _clients = new ProxiedClients(_server);
    }

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
        Assert.Empty(_faults);
    }

    [Fact]
    public async Task Few_large_answers_are_under_way_and_whoever_doesnt_read_his_is_cut_off()
    {
        var session = await _clients.SignUpAsync("Mallory", Home);
        for (var town = 1; town <= 3; town++)
            Assert.Equal(HttpStatusCode.OK, await PushAsync(town, 1_000_000, Home, session));
        List<Socket> connections = [];
        var start = Stopwatch.GetTimestamp();
        for (var connection = 0; connection < 20; connection++)
            connections.Add(await _clients.BeginAsync(GetKept, "", 0, Home, session));

        // The ninth has his turn when the first is cut off, and not before, however slow the machine is.
        Polling.Until(() => connections.Count(connection => connection.Available > 0) > 8, () => Thread.Sleep(10));
        Assert.InRange(Stopwatch.GetElapsedTime(start), 0.95 * LongestAnswer, TimeSpan.MaxValue);
        connections.ForEach(connection => connection.Dispose());
    }

    [Fact]
    public async Task Whoever_takes_a_little_now_and_then_is_cut_off_as_soon()
    {
        var session = await _clients.SignUpAsync("Mallory", Home);
        for (var town = 1; town <= 3; town++)
            Assert.Equal(HttpStatusCode.OK, await PushAsync(town, 1_000_000, Home, session));
        using var connection = await _clients.BeginAsync(GetKept, "", 0, Home, session);
        var (piece, taken) = (new byte[50_000], 0);
        for (var read = 1; read > 0; taken += read)
        {
            await Task.Delay(50, TestContext.Current.CancellationToken);
            try
            {
                read = await connection.ReceiveAsync(piece);
            }
            catch (SocketException)
            {
                break;
            }
        }
        Assert.InRange(taken, 1, 3_500_000);
    }

    /// <summary>Sixteen who take all they can, and one who asks for the first time.</summary>
    [Fact]
    public void There_is_a_place_for_the_next_however_many_the_others_want()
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

    [Fact]
    public async Task Networks_take_turns_however_many_requests_of_others_wait()
    {
        var limiter = new ConcurrencyLimiter(atOnce: 4, ofEach: 2);
        var crowd = Enumerable.Range(0, 400).Select(request => EnterAsync(limiter, $"10.0.0.{request % 10}")).ToList();
        var newcomer = EnterAsync(limiter, "10.0.1.1");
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
        var third = EnterAsync(limiter, Home, "mallory");
        await EnterAsync(limiter, Home, "wilma").WaitAsync(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
        Assert.False(third.IsCompleted);
        second.Dispose();
        await third.WaitAsync(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
    }

    [Fact]
    public async Task Requests_of_one_address_are_limited_and_those_that_wait_too_long_are_refused()
    {
        var session = await _clients.SignUpAsync("Mallory", Home);
        for (var town = 1; town <= 3; town++)
            Assert.Equal(HttpStatusCode.OK, await PushAsync(town, 1_000_000, Home, session));
        List<Socket> connections = [];
        for (var connection = 0; connection < 300; connection++)
            connections.Add(await _clients.BeginAsync(GetKept, "", 0, Home, session));
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("time.html", "", Elsewhere));
        var statuses = connections.ConvertAll(ReadStatus);
        Assert.Contains("429", statuses);
        Assert.Contains("408", statuses);
        connections.ForEach(connection => connection.Dispose());
    }

    [Fact]
    public async Task Request_that_arrives_too_slowly_is_refused()
    {
        using var connection = await _clients.BeginAsync("error.php", "log=", 50_000, Home, "");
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
        var (mallory, wilma) = (await _clients.SignUpAsync("Mallory", Home), await _clients.SignUpAsync("Wilma", Elsewhere));
        List<Socket> connections = [];
        for (var connection = 0; connection < 60; connection++)
            connections.Add(await _clients.BeginAsync(Push, new string('a', 50_000), 1_000_000, Home, mallory));
        Polling.Until(() => CountIncoming() == 32, () => Thread.Sleep(1));
        Assert.Equal(HttpStatusCode.OK, await PushAsync(1, 500_000, Elsewhere, wilma));
        Assert.InRange(CountIncoming(), 0, 32);
        connections.ForEach(connection => connection.Dispose());
    }

    [Fact]
    public async Task A_town_that_never_arrives_as_a_whole_is_thrown_away()
    {
        var session = await _clients.SignUpAsync("Mallory", Home);
        using var connection = await _clients.BeginAsync(Push, new string('a', 500_000), 1_000_000, Home, session);
        Polling.Until(() => CountIncoming() == 1, () => Thread.Sleep(1));
        Polling.Until(() => CountIncoming() == 0, () => Thread.Sleep(10));
    }

    [Fact]
    public async Task Towns_larger_than_any_are_refused_but_those_that_are_there_can_be_fetched()
    {
        var session = await _clients.SignUpAsync("Mallory", Home);
        Assert.Equal(HttpStatusCode.OK, await PushAsync(1, 1_000_000, Home, session));
        Assert.True(await IsTooLargeAsync());

        // From before there was a limit.
        _server.Database.Write("DROP TRIGGER limit_saves_changed_texts");
        _server.Database.Write("UPDATE saves SET payload = zeroblob(4000000)");
        using var answer = await _clients.AskAsync(GetKept, ProxiedClients.Form(""), Home, session);
        var kept = await answer.Content.ReadFromJsonAsync<TavrinGetCloudStoragesResponse>(TestContext.Current.CancellationToken);
        Assert.Equal(4_000_000, Convert.FromBase64String(kept!.CloudSaves.Single().GamePayloadBase64).Length);

        async Task<bool> IsTooLargeAsync()
        {
            try
            {
                return await _clients.SendAsync(Push, new string('a', 2_000_000), Home, session) is HttpStatusCode.RequestEntityTooLarge;
            }
            catch (HttpRequestException)
            {
                // The server hangs up on whoever talks on.
                return true;
            }
        }
    }

    [Fact]
    public async Task A_drawer_holds_a_hundred_large_towns_and_a_household_fills_no_more_than_its_share()
    {
        var wilma = await _clients.SignUpAsync("Wilma", Home);
        Assert.Equal(HttpStatusCode.OK, await PushAsync(1, 200_000, Home, wilma));
        for (var town = 0; town < 100; town++)
            Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync(Archive, CreateTown($"{town}", 200_000), Home, wilma));

        var (stored, isFull) = (0, false);
        for (var account = 0; account < 4; account++)
        {
            var mallory = await _clients.SignUpAsync($"Mallory {account}", Home);
            for (var town = 0; town < 40 && await _clients.SendAsync(Archive, CreateTown($"{town}", 1_000_000), Home, mallory) is HttpStatusCode.OK; town++)
                stored++;
            isFull = await PushAsync(1, 10, Home, mallory) is not HttpStatusCode.OK;
        }
        Assert.True(isFull);
        Assert.InRange(stored, 20, 40);
        for (var town = 2; town < 8; town++)
            Assert.Equal(HttpStatusCode.OK, await PushAsync(town, 1_000_000, Home, wilma));
        Assert.Equal(HttpStatusCode.OK, await PushAsync(1, 1_000_000, Elsewhere, await _clients.SignUpAsync("Theo", Elsewhere)));
    }

    private static Task<IDisposable> EnterAsync(ConcurrencyLimiter limiter, string address, string player = "") =>
        limiter.EnterAsync(Caller.Of(IPAddress.Parse(address)).As(player), TestContext.Current.CancellationToken);

    private static string ReadStatus(Socket connection)
    {
        var line = new byte["HTTP/1.1 200".Length];
        connection.ReceiveTimeout = (int)TimeSpan.FromMinutes(1).TotalMilliseconds;
        return Encoding.ASCII.GetString(line, 0, connection.Receive(line))[^3..];
    }

    private int CountIncoming() => Directory.GetFiles(_server.GetPath("incoming")).Length;

    private Task<HttpStatusCode> PushAsync(int number, int length, string from, string session) =>
        _clients.SendAsync(Push, CreateTown($"{number}", length, seen: number == 1 ? "" : $"{number - 1}"), from, session);

    /// <param name="length">Of the packed town.</param>
    private static string CreateTown(string state, int length, string seen = "")
    {
        var bytes = new byte[length * 3 / 4];
        new Random(length).NextBytes(bytes);
        var town = new MemoryStream();
        using (var gzip = new GZipStream(town, CompressionLevel.NoCompression))
            gzip.Write(bytes);
        return $"saveGameBlob={Uri.EscapeDataString(Convert.ToBase64String(town.ToArray()))}&gameVersion=1.1.1&pushedMillis=1&saveStateGuid={state}"
            + $"&saveGuid=town&deviceId=desktop&playerLevel=3&lastSeenSaveStateGuid={seen}";
    }
}
