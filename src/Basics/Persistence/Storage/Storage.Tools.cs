using System.Text.RegularExpressions;

namespace Harborside.Game.Persistence;

/// <summary>Operations on save files, trees and their texts.</summary>
public sealed partial class Storage
{
    /// <summary>Raised by <see cref="NewGame"/>.</summary>
    public event Action? NewGameEvent;

    /// <summary>The numbered save files of a folder, the oldest first.</summary>
    public static IReadOnlyList<string> ListSaveFiles(string folder) => new SaveFolder(folder).ListFiles();

    public static bool HasStorageAt(string folder) => ListSaveFiles(folder).Count > 0;

    /// <summary>A copy that shares no maps, lists or arrays with the original.</summary>
    public static Dictionary<string, object?> CloneDictionary(Dictionary<string, object?> map) =>
        map.ToDictionary(entry => entry.Key, entry => Clone(entry.Value));

    /// <summary>Whether save files can contain the value. The content of maps, lists and arrays isn't checked.</summary>
    public static bool VerifyType(object? value, bool shouldThrow = false)
    {
        var isStorable = value is null or string or Dictionary<string, object?> or List<object?> or object?[]
            || (value is not Enum && Type.GetTypeCode(value.GetType()) is >= TypeCode.Boolean and <= TypeCode.Decimal);
        return isStorable || !shouldThrow
            ? isStorable
            : throw new InvalidOperationException($"Value {value} of type {value!.GetType()} is not a storable type.");
    }

    /// <summary>The name of a type without its assembly.</summary>
    public static string GetTypeFullName(string name) => name.Split(',')[0];

    /// <summary>Compares a version such as "1.20.3" or "1.20.3-4". Other texts count as new enough.</summary>
    public static bool VersionIsAtLeast(string version, int major, int minor, int revision, int patch) =>
        VersionPattern().Match(version) is not { Success: true } match
        || !System.Version.TryParse($"{match.Groups[1]}.{(match.Groups[2].Success ? match.Groups[2] : 0)}", out var parsed)
        || parsed >= new Version(major, minor, revision, patch);

    public IReadOnlyList<string> ListSaveFiles() => _folder?.ListFiles() ?? [];

    /// <inheritdoc cref="SaveFolder.Delete"/>
    public void Delete()
    {
        _writing.Wait();
        _folder?.Delete();
    }

    /// <summary>Removes the old saves, so that the next start begins a new game. The tree in memory stays.</summary>
    public void NewGame()
    {
        Delete();
        NewGameEvent?.Invoke();
    }

    private static object? Clone(object? value) => value switch
    {
        Dictionary<string, object?> map => CloneDictionary(map),
        List<object?> list => list.ConvertAll(Clone),
        object?[] array => Array.ConvertAll(array, Clone),
        _ => value,
    };

    [GeneratedRegex(@"^([0-9]+\.[0-9]+\.[0-9]+)(?:.([0-9]+))?\z")]
    private static partial Regex VersionPattern();
}
