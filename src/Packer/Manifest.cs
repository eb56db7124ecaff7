using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Harborside.Packer;

/// <summary>
/// Metadata of all assets in a category: one line of JSON for each, sorted by name, so that version control can merge changes.
/// </summary>
public sealed class Manifest
{
    public const string FileName = "manifest.jsonl";

    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private readonly string _file;
    private readonly SortedDictionary<string, AssetMetadata> _assets = new(StringComparer.Ordinal);

    public Manifest(string folder)
    {
        _file = Path.Combine(folder, FileName);
        if (!File.Exists(_file)) return;
        foreach (var line in File.ReadLines(_file).Where(l => l.Length > 0))
        {
            var asset = JsonSerializer.Deserialize<AssetMetadata>(line, Format)!;
            _assets[asset.Name] = asset;
        }
    }

    public IReadOnlyCollection<AssetMetadata> Assets => _assets.Values;

    public AssetMetadata? Find(string name) => _assets.GetValueOrDefault(name);

    public void Set(AssetMetadata asset) => _assets[asset.Name] = asset;

    public bool Remove(string name) => _assets.Remove(name);

    public void Save()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_file)!);
        File.WriteAllText(_file, string.Concat(_assets.Values.Select(a => JsonSerializer.Serialize(a, Format) + "\n")));
    }
}
