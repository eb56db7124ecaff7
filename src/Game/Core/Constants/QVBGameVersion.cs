using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>A version of the game that can be saved.</summary>
public sealed record QVBGameVersion(int Major, int Minor, int Revision) : IStorable
{
    private static readonly QVBGameVersion Current = new(1, 1, 1);

    public QVBGameVersion(StorageDictionary storage)
        : this(storage.Get("Major", 0), storage.Get("Minor", 0), storage.Get("Revision", 0))
    {
    }

    /// <summary>The version of the running program.</summary>
    public static QVBGameVersion GetCurrentVersion() => Current;

    /// <summary>The saved version, or the current one if there is none. Early saves contain zeros.</summary>
    public static QVBGameVersion Load(StorageDictionary storage, string key) =>
        storage.GetModelOrDefault(key, node => new QVBGameVersion(node)) is { Major: > 0 } version ? version : Current;

    public override string ToString() => $"{Major}.{Minor}.{Revision}";

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set("Major", Major);
        storage.Set("Minor", Minor);
        storage.Set("Revision", Revision);
        return storage;
    }
}
