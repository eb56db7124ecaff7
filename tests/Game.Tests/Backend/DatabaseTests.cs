using System.Net;
using Harborside.Server;
using Microsoft.Data.Sqlite;

namespace Harborside.Game.Tests.Backend;

/// <summary>How the database of the server is opened.</summary>
public sealed class DatabaseTests : IDisposable
{
    private const string Friends = "CREATE TABLE friends (name TEXT NOT NULL)";

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("harborside-test-");

    private string File => Path.Combine(_folder.FullName, "server.db");

    public void Dispose() => _folder.Delete(recursive: true);

    [Theory]
    [InlineData("PRAGMA user_version = 1000")]
    [InlineData("PRAGMA user_version = 0")]
    [InlineData(null)]
    public async Task Server_for_several_players_leaves_a_database_alone_that_is_damaged_or_from_another_version(string? change)
    {
        using (var database = new Database(File))
            database.Write(change ?? "PRAGMA user_version");
        if (change == null)
        {
            using var file = System.IO.File.OpenWrite(File);
            file.Position = 5000;
            file.Write(Enumerable.Repeat((byte)'?', 40_000).ToArray());
        }
        var before = await System.IO.File.ReadAllBytesAsync(File, TestContext.Current.CancellationToken);
        await using var host = new GameHost(new ServerOptions { Address = new(IPAddress.Loopback, 0), DataFolder = _folder.FullName });
        await Assert.ThrowsAsync<InvalidDataException>(host.StartAsync);
        Assert.Equal(before, await System.IO.File.ReadAllBytesAsync(File, TestContext.Current.CancellationToken));
        Assert.Single(_folder.GetFiles());
    }

    [Fact]
    public void New_steps_change_the_tables_and_keep_their_rows()
    {
        using (var database = new Database(File, [Friends]))
            database.Write("INSERT INTO friends VALUES ('Theo')");

        // The second of these steps fails, so the first isn't kept either.
        const string AddLevel = "ALTER TABLE friends ADD level INTEGER NOT NULL DEFAULT 3";
        Assert.Throws<SqliteException>(() => new Database(File, [Friends, AddLevel, "DROP TABLE enemies"]));
        for (var start = 0; start < 2; start++)
        {
            using var database = new Database(File, [Friends, AddLevel]);
            Assert.Equal([("Theo", 3)], database.Read("SELECT name, level FROM friends", row => (row.GetString(0), row.GetInt32(1))));
        }
    }

    /// <summary>In older versions, players also had friends without accounts, and neighbours everywhere.</summary>
    [Theory]
    [InlineData(true, "neighbour-theo, salome")]
    [InlineData(false, "salome")]
    public async Task Friends_who_still_exist_are_kept(bool isEmbedded, string expected)
    {
        using (var database = new Database(File))
        {
            database.Write("INSERT INTO accounts (id, name, created, secret) VALUES ('me', 'Me', 0, x'00'), ('salome', 'Salome', 0, x'01')");
            database.Write("INSERT INTO friendships VALUES ('me', 'local-7', 3, 0), ('me', 'neighbour-theo', 3, 0), ('me', 'salome', 3, 0)");
        }
        var options = new ServerOptions { Address = new(IPAddress.Loopback, 0), DataFolder = _folder.FullName, IsEmbedded = isEmbedded };
        for (var start = 0; start < 2; start++)
        {
            await using var host = new GameHost(options);
            await host.StartAsync();
            Assert.Equal(expected, string.Join(", ", host.Database.Read("SELECT other FROM friendships ORDER BY other", row => row.GetString(0))));
        }
    }
}
