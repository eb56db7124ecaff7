using System.Net;
using Harborside.Server;
using Microsoft.Data.Sqlite;

namespace Harborside.Game.Tests.Backend;

/// <summary>A server whose database is used by another program, such as a backup.</summary>
public sealed class ServerBackupTests : IDisposable
{
    private const string Api = "api/harborside/", HomeAddress = "10.0.0.1";

    private readonly TestServer _server = new();
    private readonly ProxiedClients _clients;

    public ServerBackupTests() => _clients = new ProxiedClients(_server);

    public void Dispose()
    {
        _clients.Dispose();
        _server.Dispose();
    }

    /// <summary>Restoring a backup can give a save the number that one of another player had.</summary>
    [Fact]
    public async Task Player_gets_no_save_of_another_player_while_a_backup_is_restored()
    {
        var wilma = await _clients.SignUpAsync("Wilma", HomeAddress);
        await _clients.SignUpAsync("Theo", HomeAddress);
        _server.Database.Write(
            """
            INSERT INTO saves (number, user, game_version, level, town, state, device, pushed, payload)
            SELECT CASE name WHEN 'Theo' THEN 1 ELSE 2 END, id, '', 1, '', name, '', 0, x'00' FROM accounts
            """);
        using var end = new CancellationTokenSource();
        var restoring = Task.Run(SwapNumbers, TestContext.Current.CancellationToken);
        for (var time = 0; time < 300; time++)
        {
            using var response = await _clients.PostAsync($"{Api}cloudsaving/v2/getCloudSave", ProxiedClients.Form(""), HomeAddress, wilma);
            Assert.Contains("\"SaveStateGuid\":\"Wilma\"", await response.Content.ReadAsStringAsync(TestContext.Current.CancellationToken));
        }
        await end.CancelAsync();
        await restoring;

        void SwapNumbers()
        {
            while (!end.IsCancellationRequested)
            {
                _server.Database.Change(() =>
                {
                    _server.Database.Write("UPDATE saves SET number = -number");
                    _server.Database.Write("UPDATE saves SET number = 3 + number");
                });
            }
        }
    }

    /// <summary>The server can be started again as root, to appoint an administrator. A folder that root creates can't be used by the first server.</summary>
    [Fact]
    public async Task Second_server_deletes_incomplete_uploads_but_not_their_folder()
    {
        var (upload, content) = (_server.GetPath("incoming/left.tmp"), Directory.CreateDirectory(_server.GetPath("incoming/content")));
        await File.WriteAllTextAsync(upload, "", TestContext.Current.CancellationToken);

        await using var second = new GameHost(ServerOptions.Parse(["--address", "127.0.0.1:0", "--data", content.Parent!.Parent!.FullName])!);
        await second.StartAsync();
        Assert.Equal((false, true), (File.Exists(upload), Directory.Exists(content.FullName)));
    }

    /// <summary>A damaged database can't be copied, nor any other if the disk becomes full.</summary>
    [Fact]
    public void Failed_copy_for_another_day_is_deleted()
    {
        var original = _server.GetPath("original/server.db");
        File.WriteAllText(original, new string('?', 10_000));
        var folder = Path.GetDirectoryName(original)!;
        Assert.Throws<SqliteException>(() => new TemporaryDatabase(folder));
        Assert.Empty(Directory.GetDirectories(folder));
    }

    [Fact]
    public async Task Data_of_accounts_deleted_during_a_backup_leaves_the_log_when_the_backup_ends()
    {
        string[] sessions = [await _clients.SignUpAsync("Wilma", HomeAddress), await _clients.SignUpAsync("Theo", HomeAddress)];
        var log = new FileInfo(_server.GetPath("server.db-wal"));
        using (var backup = Open())
        {
            using var transaction = backup.BeginTransaction(deferred: true);
            using var command = backup.CreateCommand();
            command.CommandText = "SELECT count(*) FROM accounts";
            Assert.Equal(2L, command.ExecuteScalar());
            foreach (var session in sessions)
                Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync($"{Api}users/deleteAccount", "", HomeAddress, session));
            log.Refresh();
            Assert.NotEqual(0, log.Length);
        }
        Polling.Until(() => log.Length == 0, log.Refresh);
    }

    /// <summary>SQLite only reuses the log at a moment at which nobody reads. Without help, it would grow until the disk is full.</summary>
    [Fact]
    public async Task Log_stays_small_even_if_some_players_read_at_every_moment()
    {
        var log = new FileInfo(_server.GetPath("server.db-wal"));
        using var end = new CancellationTokenSource();
        var readers = Enumerable.Range(0, 8).Select(_ => Task.Run(Read, TestContext.Current.CancellationToken)).ToList();
        Polling.Until(() => log.Length > 70_000_000, WriteMegabyte);
        Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("time.html", "", HomeAddress));
        Polling.Until(() => log.Length < 30_000_000, WriteMegabyte);
        await end.CancelAsync();
        await Task.WhenAll(readers);

        void Read()
        {
            while (!end.IsCancellationRequested)
            {
                _server.Database.Read("SELECT count(*) FROM accounts", _ =>
                {
                    Thread.Sleep(10);
                    return true;
                });
            }
        }

        void WriteMegabyte()
        {
            _server.Database.Write("INSERT OR REPLACE INTO steps VALUES ('a large row', zeroblob(1000000))");
            log.Refresh();
        }
    }

    /// <summary>Each request that writes takes milliseconds. If all of one address were handled at once, those of others would wait for seconds.</summary>
    [Fact]
    public async Task Only_a_few_requests_of_one_address_are_handled_at_the_same_time()
    {
        const string OtherAddress = "10.0.0.2";
        var session = await _clients.SignUpAsync("Mallory", HomeAddress);
        using var program = Open();
        using var transaction = program.BeginTransaction(deferred: false);
        var requests = Enumerable.Range(0, 20).Select(_ => _clients.SendAsync($"{Api}gamefriends/v1/getFriendsList", "", HomeAddress, session)).ToList();
        var next = Task.FromResult(HttpStatusCode.OK);
        while (next.IsCompleted)
        {
            next = _clients.SendAsync("time.html", "", HomeAddress);
            for (var other = 0; other < 10; other++)
                Assert.Equal(HttpStatusCode.OK, await _clients.SendAsync("time.html", "", OtherAddress));
            Assert.DoesNotContain(requests, request => request.IsCompleted);
        }
        transaction.Rollback();
        Assert.All(await Task.WhenAll([next, .. requests]), status => Assert.Equal(HttpStatusCode.OK, status));
    }

    private SqliteConnection Open()
    {
        var connection = new SqliteConnection($"Data Source={_server.GetPath("server.db")};Pooling=False");
        connection.Open();
        return connection;
    }
}
