using System.Net;
using Microsoft.Data.Sqlite;

namespace Harborside.Game.Tests.Backend;

/// <summary>A server whose database is being copied by another program.</summary>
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

    [Fact]
    public async Task Data_of_accounts_deleted_during_a_backup_leaves_the_log_when_the_backup_ends()
    {
        string[] sessions = [await _clients.SignUpAsync("Wilma", HomeAddress), await _clients.SignUpAsync("Theo", HomeAddress)];
        var log = new FileInfo(_server.GetPath("server.db-wal"));
        using (var backup = new SqliteConnection($"Data Source={_server.GetPath("server.db")};Pooling=False"))
        {
            backup.Open();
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
}
