using System.Collections.Concurrent;
using System.Reflection;

namespace Harborside.Studio;

/// <summary>
/// Stores fingerprints on disk for the current build of the studio, because computing them takes seconds: every mesh must be built.
/// </summary>
internal sealed class FingerprintCache
{
    private static readonly string Build = Assembly.GetExecutingAssembly().ManifestModule.ModuleVersionId.ToString();

    private readonly string _file = Path.Combine(Repository.Root, "artifacts", "studio", "fingerprints.txt");
    private readonly ConcurrentDictionary<string, string> _known = [];
    private readonly int _saved;

    public FingerprintCache()
    {
        if (!File.Exists(_file) || File.ReadAllLines(_file) is not [var build, .. var lines] || build != Build) return;
        foreach (var line in lines.Select(l => l.Split(' ', 2))) _known[line[0]] = line[1];
        _saved = _known.Count;
    }

    public string Of(IStudioWork work) => _known.GetOrAdd(work.Name, _ => work.Fingerprint());

    public void Save()
    {
        if (_known.Count == _saved) return;
        Directory.CreateDirectory(Path.GetDirectoryName(_file)!);
        File.WriteAllLines(_file, _known.Select(k => $"{k.Key} {k.Value}").Prepend(Build));
    }
}
