namespace Harborside.Game.Persistence;

/// <summary>Why the last failed save failed.</summary>
public enum StorageWarning
{
    None = 0,
    DiskFull = 1,
    CreateDirectoryUnauthorizedException = 2,
    Unknown = 3,
}
