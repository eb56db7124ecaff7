using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>What a server keeps of its players, once more in a folder of its own: whatever happens there is gone when it ends.</summary>
internal sealed class TemporaryDatabase : IDisposable
{
    public TemporaryDatabase(string original)
    {
        Folder = Path.Combine(original, "another-day");

        // One that was killed has left its own behind.
        Dispose();
        Directory.CreateDirectory(Folder);
        var database = Path.Combine(original, GameHost.MainFile);
        if (!File.Exists(database))
            return;

        // Another server may be at work on it.
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = database, Pooling = false }.ToString());
        connection.Open();
        Database.Execute(connection, "VACUUM INTO $1", Path.Combine(Folder, GameHost.MainFile));
    }

    public string Folder { get; }

    public void Dispose()
    {
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
    }
}
