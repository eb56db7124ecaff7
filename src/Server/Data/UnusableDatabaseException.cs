namespace Harborside.Server;

/// <summary>The server can't go on with its file. The message is one line for whoever runs it.</summary>
public abstract class UnusableDatabaseException(string message) : Exception(message);

/// <summary>A newer version has changed the tables.</summary>
public sealed class NewerDatabaseException(string path)
    : UnusableDatabaseException($"{path} was last used by a newer version. Start that one, or bring back the backup from before the update");

/// <summary>What is in the file makes no sense.</summary>
public sealed class DamagedDatabaseException(string path)
    : UnusableDatabaseException($"{path} is damaged. Your last backup can take its place, once the file and those beside it that begin like it are moved away");
