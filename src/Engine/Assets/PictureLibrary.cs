using System.Collections.Concurrent;
using System.Numerics;

namespace Harborside.Engine;

/// <summary>The pictures of a pack, by name. Each is decoded and uploaded to the GPU when it is first drawn. Thread-safe.</summary>
public sealed class PictureLibrary
{
    private const string Shadow = "-shadow";

    private readonly ProgramFile _file;
    private readonly Dictionary<string, PackedPicture> _index;
    private readonly ConcurrentDictionary<string, Lazy<Sprite[]>> _sprites = [];
    private readonly ConcurrentDictionary<long, Lazy<Texture[]>> _textures = [];
    private readonly ConcurrentDictionary<string, Task<Texture>> _startedReads = [];

    public PictureLibrary(string file)
    {
        _file = new ProgramFile(file);
        _index = ReadIndex(_file).DistinctBy(picture => picture.Name).ToDictionary(picture => picture.Name);
    }

    public IReadOnlyCollection<string> Names => _index.Keys;

    /// <summary>
    /// The picture with this name, or the first frame of an animation. If there is none, logs an error and returns a placeholder.
    /// </summary>
    public Sprite this[string name] => GetFrames(name)[0];

    public bool Contains(string name) => _index.ContainsKey(name);

    // The lambda is static because look-ups are frequent and must not allocate.
    public IReadOnlyList<Sprite> GetFrames(string name) =>
        _sprites.GetOrAdd(name, static (name, library) => new Lazy<Sprite[]>(() => library.Create(name)), this).Value;

    /// <summary>The corners of the clickable area, in world units relative to the object's position.</summary>
    public Vector2[] GetClickableArea(string name) => _index.GetValueOrDefault(name)?.ClickableCorners ?? [];

    public IReadOnlyList<PictureMark> GetMarks(string name) => _index.GetValueOrDefault(name)?.Marks ?? [];

    /// <summary>Starts decoding pictures on worker threads. For each, the first reader of its pixels gets the result.</summary>
    public void StartDecoding(IEnumerable<string> names)
    {
        foreach (var name in names)
            this[name].Texture.Origin?.Source.StartDecoding();
    }

    /// <summary>Decodes a picture into a texture of its own, for use in shaders. Blocks while decoding, so keep the result.</summary>
    /// <param name="isRepeating">Whether the texture repeats beyond its edges.</param>
    /// <param name="isPrecise">Whether the texture contains measurements instead of colours: interpolated values then keep more than 8
    /// bits.</param>
    public Texture ReadTexture(string name, bool isRepeating = false, bool isPrecise = false) =>
        _startedReads.TryRemove(name, out var early) ? early.GetAwaiter().GetResult() : ReadNow(name, isRepeating, isPrecise);

    /// <summary>Starts <see cref="ReadTexture"/> on a worker thread. The next call for this picture gets the result.</summary>
    public void StartReadingTexture(string name, bool isRepeating = false, bool isPrecise = false) =>
        _startedReads.GetOrAdd(name, _ => Task.Run(() => ReadNow(name, isRepeating, isPrecise)));

    private Texture ReadNow(string name, bool isRepeating, bool isPrecise)
    {
        using var bitmap = this[name].Texture.Origin?.Source.Decode(isSmall: false);
        if (bitmap != null)
            return Texture.CreateForShader(bitmap, isRepeating, isPrecise);
        Log.Error($"[PictureLibrary] The pixels of {name} can't be read.");
        return Texture.White;
    }

    private static IReadOnlyList<PackedPicture> ReadIndex(ProgramFile file)
    {
        try
        {
            return PicturePack.ReadIndex(file);
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or FormatException)
        {
            Log.Error($"[PictureLibrary] {file.Path} can't be read: {exception.Message}");
            return [];
        }
    }

    private Sprite[] Create(string name)
    {
        if (_index.GetValueOrDefault(name) is not { } picture)
        {
            Log.Error($"[PictureLibrary] There is no picture {name}.");
            return [new Sprite(Texture.FromPixels(64, 64, Placeholder.Paint(64, 64)))];
        }
        Sprite[] sprites = [.. GetTextures(picture).Select(texture => CreateSprite(texture, picture))];
        if (_index.ContainsKey(NameOfMirrored(name)))
        {
            foreach (var (sprite, mirrored) in sprites.Zip(GetFrames(NameOfMirrored(name))))
                sprite.Mirrored = mirrored;
        }
        return sprites;
    }

    private Sprite CreateSprite(Texture texture, PackedPicture picture) => new(texture)
    {
        PixelsPerUnit = picture.PixelsPerUnit,
        Pivot = new Vector2(picture.PivotX / picture.Width, picture.PivotY / picture.Height),
        VisibleStrips = picture.VisibleStrips,
        Caster = FindCaster(picture.Name),
        VisibleStripsBesideCaster = picture.VisibleStripsBesideCaster,
    };

    private Sprite? FindCaster(string name) =>
        name.EndsWith(Shadow, StringComparison.Ordinal) && Contains(name[..^Shadow.Length]) ? this[name[..^Shadow.Length]] : null;

    // Pictures with equal pixels share their bytes in the pack, and so also their textures and their place in the texture atlas.
    private Texture[] GetTextures(PackedPicture picture) => _textures.GetOrAdd(picture.Offset, _ => new Lazy<Texture[]>(() =>
    {
        var source = new PictureSource(_file, picture.Offset, picture.Length, picture.SmallLength);
        return
        [
            .. Enumerable.Range(0, picture.Frames)
                .Select(frame => source.Cut(new PixelArea(frame * picture.Width, 0, (frame + 1) * picture.Width, picture.Height))),
        ];
    })).Value;

    private static string NameOfMirrored(string name) =>
        name.EndsWith(Shadow, StringComparison.Ordinal) ? $"{name[..^Shadow.Length]}-mirrored{Shadow}" : name + "-mirrored";
}
