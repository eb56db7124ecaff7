using System.Text;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>The downloaded files of a pack in one language, with their hash codes from the time when they were unpacked.</summary>
internal sealed record DownloadedAssetLanguage(
    string Key, string LanguageISOCode, int Version, int ManifestHash, IReadOnlyDictionary<string, int> ImageHashes) : IStorable
{
    private const string ManifestFileName = "manifest.json";

    // The limit for all pictures of a pack together, because a small file can decode to gigabytes.
    private const long MaxPixels = 1 << 26;

    public DownloadedAssetLanguage(StorageDictionary storage)
        : this(
            storage.Get("Name", ""), storage.Get("LanguageISOCode", ""), storage.Get("Version", -1), storage.Get("ManifestHash", -1),
            storage.GetDictionary<int>("ImageHashes"))
    {
    }

    /// <summary>Unpacks an archive. If anything is wrong with it, all of its files are deleted. Can be called on any thread.</summary>
    /// <exception cref="InvalidDataException">The archive is invalid.</exception>
    public static DownloadedAssetLanguage ExtractZip(byte[] archive, string key, string languageISOCode, int version, PackFolder packs)
    {
        var folder = packs.GetAssetPath(key, languageISOCode);
        try
        {
            using var zip = ZipHelper.Read(archive);
            var text = zip.GetString(ManifestFileName);
            Write(folder, ManifestFileName, Encoding.UTF8.GetBytes(text));
            var hashes = new Dictionary<string, int>();
            foreach (var (image, metadata) in AssetManifest.ParseFromJson(text).Images)
            {
                var bytes = zip.GetBytes(metadata.ImagePath);
                Write(folder, metadata.ImagePath, bytes);
                hashes.Add(image, GetImageHash(bytes));
            }
            return new DownloadedAssetLanguage(key, languageISOCode, version, QVBUtilities.GetDeterministicHashCode(text), hashes);
        }
        catch
        {
            packs.Delete(key, languageISOCode);
            throw;
        }
    }

    /// <summary>Loads the files, if they haven't changed since they were unpacked. Can be called on any thread.</summary>
    /// <exception cref="InvalidDataException">A file is missing, invalid or has changed.</exception>
    public LoadedAsset Load(PackFolder packs)
    {
        var folder = packs.GetAssetPath(Key, LanguageISOCode);
        var manifest = Load("manifest", () => LoadManifest(folder));
        var images = Load("images", () =>
        {
            var pixelsLeft = MaxPixels;
            return manifest.Images.ToDictionary(image => image.Key, image => LoadImage(folder, image.Key, image.Value, ref pixelsLeft));
        });
        return new LoadedAsset(manifest, images);
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set("Name", Key);
        storage.Set("LanguageISOCode", LanguageISOCode);
        storage.Set("Version", Version);
        storage.Set("ManifestHash", ManifestHash);
        storage.Set("ImageHashes", ImageHashes);
        return storage;
    }

    private static void Write(string folder, string file, byte[] bytes)
    {
        var path = PackFolder.GetFilePath(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    private static byte[] Read(string folder, string file, string kind)
    {
        var path = PackFolder.GetFilePath(folder, file);
        return File.Exists(path) ? File.ReadAllBytes(path) : throw new InvalidDataException($"{kind} path does not exist: {path}");
    }

    private static int GetImageHash(byte[] bytes) => QVBUtilities.GetDeterministicHashCode(Convert.ToBase64String(bytes));

    private static void Check(int hash, int expected, string kind)
    {
        if (hash != expected)
            throw new InvalidDataException($"{kind} hashcode does not match: {hash} != {expected}");
    }

    private static T Load<T>(string part, Func<T> load)
    {
        try
        {
            return load();
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException)
        {
            throw new InvalidDataException($"Failed to load {part} for LoadedAsset: {exception.Message}", exception);
        }
    }

    private AssetManifest LoadManifest(string folder)
    {
        var text = Encoding.UTF8.GetString(Read(folder, ManifestFileName, "Manifest"));
        Check(QVBUtilities.GetDeterministicHashCode(text), ManifestHash, "Manifest manifest");
        return AssetManifest.ParseFromJson(text);
    }

    private Sprite[] LoadImage(string folder, string key, AssetManifestImageMetadata metadata, ref long pixelsLeft)
    {
        if (!ImageHashes.TryGetValue(key, out var hash))
            throw new InvalidDataException($"Could not find cached image hash for image: {key}");
        var bytes = Read(folder, metadata.ImagePath, "Image");
        Check(GetImageHash(bytes), hash, "Image");
        return metadata.LoadImages(bytes, ref pixelsLeft);
    }
}
