namespace Harborside.Server;

/// <summary>The server can't use a database file. The message is one line, and tells the administrator what to do.</summary>
public abstract class UnusableDatabaseException(string message) : Exception(message);

/// <summary>A newer version of the program has upgraded the tables.</summary>
public sealed class NewerDatabaseException(string path)
    : UnusableDatabaseException($"{path} was last used by a newer version. Start that version, or restore the backup from before the update");

/// <summary>The file can't be read, as a whole or in parts.</summary>
public sealed class DamagedDatabaseException(string path)
    : UnusableDatabaseException($"{path} is damaged. Move it away, with all files whose names begin with its name, and put your last backup in its place");
