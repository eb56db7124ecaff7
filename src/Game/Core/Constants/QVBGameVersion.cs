using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>A version of the game that can be saved. Sorting puts the newest first.</summary>
public sealed record QVBGameVersion(int Major, int Minor, int Revision) : IStorable, IComparable<QVBGameVersion>
{
    private static readonly QVBGameVersion Current = new(1, 1, 1);

    public QVBGameVersion(StorageDictionary storage)
        : this(storage.Get("Major", 0), storage.Get("Minor", 0), storage.Get("Revision", 0))
    {
    }

    public static QVBGameVersion Invalid { get; } = new(0, 0, 0);

    public bool IsInvalid => this == Invalid;

    public QVBGameVersion WithoutRevision => this with { Revision = 0 };

    public static bool operator >(QVBGameVersion? left, QVBGameVersion? right) => left?.GreaterThan(right) is true;

    public static bool operator <(QVBGameVersion? left, QVBGameVersion? right) => left?.LessThan(right) is true;

    public static bool operator >=(QVBGameVersion? left, QVBGameVersion? right) => left == right || left > right;

    public static bool operator <=(QVBGameVersion? left, QVBGameVersion? right) => left == right || left < right;

    /// <summary>Reads a text like "1.2.3".</summary>
    public static bool TryParse(string text, [NotNullWhen(true)] out QVBGameVersion? version)
    {
        version = text.Split('.') is [var first, var second, var third]
            && int.TryParse(first, CultureInfo.InvariantCulture, out var major)
            && int.TryParse(second, CultureInfo.InvariantCulture, out var minor)
            && int.TryParse(third, CultureInfo.InvariantCulture, out var revision)
                ? new QVBGameVersion(major, minor, revision)
                : null;
        return version != null;
    }

    /// <summary>The version of the running program.</summary>
    public static QVBGameVersion GetCurrentVersion() => Current;

    public bool GreaterThan(QVBGameVersion? other) => other != null && CompareTo(other) < 0;

    public bool LessThan(QVBGameVersion? other) => other != null && CompareTo(other) > 0;

    public int CompareTo(QVBGameVersion? other) =>
        other == null ? 0 : (other.Major, other.Minor, other.Revision).CompareTo((Major, Minor, Revision));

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
