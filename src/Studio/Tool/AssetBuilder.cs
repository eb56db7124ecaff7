using System.Diagnostics;

namespace Harborside.Studio;

/// <summary>Compares the assets folder with what the studio would generate now, and generates assets that are missing or differ.</summary>
public sealed class AssetBuilder(string assets)
{
    private readonly Dictionary<Category, Manifest> _manifests =
        Enum.GetValues<Category>().ToDictionary(c => c, c => new Manifest(Path.Combine(assets, c.ToString())));

    private readonly FingerprintCache _fingerprints = new();

    public string FileOf(IStudioWork work) => Path.Combine(assets, work.Category.ToString(), work.Name + work.FileType);

    public AssetMetadata? FactsOf(IStudioWork work) => _manifests[work.Category].Find(work.Name);

    public IReadOnlyList<IStudioWork> Missing(IEnumerable<IStudioWork> works) =>
        [.. works.Where(w => FactsOf(w) is null || !File.Exists(FileOf(w)))];

    /// <summary>Returns the assets whose mesh, drawing or score has changed since their file was made.</summary>
    public IReadOnlyList<IStudioWork> Stale(IEnumerable<IStudioWork> works)
    {
        IReadOnlyList<IStudioWork> stale =
            [.. works.AsParallel().AsOrdered().Where(w => FactsOf(w) is { } made && !Fingerprint.Match(made.Fingerprint, _fingerprints.Of(w)))];
        _fingerprints.Save();
        return stale;
    }

    /// <summary>Returns the files that belong to no asset any more, and those of which only a line in the manifest is left.</summary>
    public IReadOnlyList<string> Orphans(IEnumerable<IStudioWork> works) =>
        [.. _manifests.SelectMany(m => Files(m.Key, m.Value)).Except(works.Select(FileOf)).Order()];

    private IEnumerable<string> Files(Category category, Manifest manifest)
    {
        var folder = Path.Combine(assets, category.ToString());
        var type = category == Category.Sounds ? ".ogg" : ".webp";
        var listed = manifest.Assets.Select(a => Path.Combine(folder, a.Name + type));
        return Directory.Exists(folder) ? Directory.EnumerateFiles(folder).Where(f => Path.GetFileName(f) != Manifest.FileName).Concat(listed) : listed;
    }

    /// <summary>
    /// Generates assets in parallel. Each uses several cores, so only half as many run at a time: enough to keep all cores busy, with less
    /// memory.
    /// </summary>
    public void Make(IReadOnlyList<IStudioWork> works, Action<string> report)
    {
        var done = 0;
        var options = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(2, Environment.ProcessorCount / 2) };
        Parallel.ForEach(works, options, work =>
        {
            var watch = Stopwatch.StartNew();
            var file = FileOf(work);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            var facts = work.Make(file) with { Name = work.Name, Fingerprint = _fingerprints.Of(work) };
            lock (_manifests)
            {
                _manifests[work.Category].Set(facts);
                _manifests[work.Category].Save();
                report($"{++done,4}/{works.Count}  {watch.Elapsed.TotalSeconds,5:0.0} s  {work.Name}");
            }
        });
        _fingerprints.Save();
    }

    public void Remove(IEnumerable<string> orphans)
    {
        foreach (var file in orphans)
        {
            File.Delete(file);
            var manifest = _manifests[Enum.Parse<Category>(Path.GetFileName(Path.GetDirectoryName(file)!))];
            if (manifest.Remove(Path.GetFileNameWithoutExtension(file))) manifest.Save();
        }
    }
}
