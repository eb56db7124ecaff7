namespace Harborside.Engine;

/// <summary>A file is there, but somebody holds it or the system refuses it.</summary>
public sealed class FileLockedException(string path, Exception cause) : IOException($"Can't get hold of '{path}': {cause.Message}", cause);
