namespace Harborside.Engine;

/// <summary>The pixels that a picture is cut from, and the part of them that is the picture.</summary>
internal sealed record PictureOrigin(PictureSource Source, PixelArea Area);

/// <summary>Encoded pixels on the disk: a file, or a part of a larger one.</summary>
internal sealed class PictureSource(string file, long offset = 0, int? length = null)
{
    private readonly List<Texture> _textures = [];

    public string File => file;

    /// <summary>Everything that is cut from these pixels. It is fetched together, so that no frame of an animation comes late.</summary>
    public IReadOnlyList<Texture> Textures => _textures;

    /// <summary>A part of the pixels that comes to the card when it is first drawn.</summary>
    public Texture Cut(PixelArea area)
    {
        var texture = new Texture(area.Width, area.Height, []) { Origin = new PictureOrigin(this, area), Layer = -1 };
        _textures.Add(texture);
        return texture;
    }

    public byte[] ReadBytes()
    {
        using var handle = System.IO.File.OpenHandle(file);
        var bytes = new byte[length ?? RandomAccess.GetLength(handle)];
        return RandomAccess.Read(handle, bytes, offset) == bytes.Length ? bytes : throw new EndOfStreamException("It ends too early.");
    }
}
