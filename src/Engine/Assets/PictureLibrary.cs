using System.Collections.Concurrent;
using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// The pictures of a pack, by name. Their pixels come to the graphics card when they are first drawn. May be used from any thread.
/// </summary>
public sealed class PictureLibrary
{
    private const string Shadow = "-shadow";

    private readonly ProgramFile _file;
    private readonly Dictionary<string, PackedPicture> _index;
    private readonly ConcurrentDictionary<string, Lazy<Sprite[]>> _sprites = [];
    private readonly ConcurrentDictionary<long, Lazy<Texture[]>> _textures = [];
    private readonly ConcurrentDictionary<string, Task<Texture>> _early = [];

    public PictureLibrary(string file)
    {
        _file = new ProgramFile(file);
        _index = ReadIndex(_file).DistinctBy(picture => picture.Name).ToDictionary(picture => picture.Name);
    }

    public IReadOnlyCollection<string> Names => _index.Keys;

    /// <summary>The picture of this name, or its first frame; what nobody can overlook if there is none.</summary>
    public Sprite this[string name] => GetFrames(name)[0];

    public bool Contains(string name) => _index.ContainsKey(name);

    public IReadOnlyList<Sprite> GetFrames(string name) => _sprites.GetOrAdd(name, key => new Lazy<Sprite[]>(() => Create(key))).Value;

    /// <summary>The corners of the area that can be tapped, in units of the world around the object's position.</summary>
    public Vector2[] GetTapArea(string name) => _index.GetValueOrDefault(name)?.TapCorners ?? [];

    public IReadOnlyList<PictureMark> GetMarks(string name) => _index.GetValueOrDefault(name)?.Marks ?? [];

    /// <summary>Begins to decode what will soon be needed, for the one who asks first.</summary>
    public void DecodeAhead(IEnumerable<string> names)
    {
        foreach (var name in names)
            this[name].Texture.Origin?.Source.DecodeAhead();
    }

    /// <summary>Reads the pixels of a picture for a shader, as a texture of its own. That takes a moment, so keep it.</summary>
    /// <param name="isRepeating">Whether it goes on beyond its edges.</param>
    /// <param name="isPrecise">Whether it holds measures rather than colours: what lies between two pixels is exact.</param>
    public Texture ReadTexture(string name, bool isRepeating = false, bool isPrecise = false) =>
        _early.TryRemove(name, out var early) ? early.GetAwaiter().GetResult() : ReadNow(name, isRepeating, isPrecise);

    /// <summary>Begins to do so on another core, for the one who asks first.</summary>
    public void ReadTextureAhead(string name, bool isRepeating = false, bool isPrecise = false) =>
        _early.GetOrAdd(name, _ => Task.Run(() => ReadNow(name, isRepeating, isPrecise)));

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
        Border = picture.Border is [var left, var bottom, var right, var top] ? new Insets(left, bottom, right, top) : default,
        Strips = picture.Strips,
        Caster = FindCaster(picture.Name),
        StripsBesideCaster = picture.StripsBesideCaster,
    };

    private Sprite? FindCaster(string name) =>
        name.EndsWith(Shadow, StringComparison.Ordinal) && Contains(name[..^Shadow.Length]) ? this[name[..^Shadow.Length]] : null;

    // Pictures that look the same share their bytes in the pack, and so their place on the card.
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
