namespace Harborside.Engine;

/// <summary>A file exists, but another program has locked it or the system denies access.</summary>
public sealed class FileLockedException(string path, Exception cause) : IOException($"Can't access '{path}': {cause.Message}", cause);
