using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>A copy of a server's main database, in a folder that is deleted at the end. The option --today uses it.</summary>
internal sealed class TemporaryDatabase : IDisposable
{
    public TemporaryDatabase(string original)
    {
        Folder = Path.Combine(original, "another-day");

        // A server that was killed has not deleted its copy.
        Dispose();
        Directory.CreateDirectory(Folder);
        var database = Path.Combine(original, GameHost.MainFile);
        if (!File.Exists(database))
            return;
        try
        {
            Copy(database, Path.Combine(Folder, GameHost.MainFile));
        }
        catch (SqliteException)
        {
            // The disk may be full. An incomplete copy would keep it full for the server that players use.
            Dispose();
            throw;
        }
    }

    public string Folder { get; }

    public void Dispose()
    {
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
    }

    // VACUUM INTO copies the database safely even if another server is using it.
    private static void Copy(string database, string copy)
    {
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = database, Pooling = false }.ToString());
        connection.Open();
        Database.Execute(connection, "VACUUM INTO $1", copy);
    }
}
