namespace Harborside.Game.UI;

/// <summary>Pictures by name.</summary>
internal static class Gallery
{
    private static readonly Dictionary<string, Sprite?> Known = [];

    public static Sprite? Get(string name)
    {
        lock (Known)
        {
            if (!Known.TryGetValue(name, out var sprite))
                Known[name] = sprite = Load(name);
            return sprite;
        }
    }

    private static Sprite? Load(string name)
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var assets = Path.Combine(folder.FullName, "assets");
            if (Directory.Exists(assets) && Directory.EnumerateFiles(assets, name + ".webp", SearchOption.AllDirectories).FirstOrDefault() is { } file)
                return Texture.FromEncoded(File.ReadAllBytes(file)) is { } texture ? new Sprite(texture) { PixelsPerUnit = 2 } : null;
        }
        return null;
    }
}
