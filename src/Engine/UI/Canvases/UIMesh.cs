using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// The mesh of one UI graphic, in the coordinates of its rectangle. It consists of quads, with four vertices in order around each; a
/// triangle is a quad that contains one corner twice. Quads can use different textures.
/// </summary>
public sealed class UIMesh
{
    private readonly List<Vertex> _vertices = [];
    private readonly List<UIMeshPart> _parts = [];

    /// <summary>The vertices, which can be changed in place.</summary>
    public Span<Vertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    /// <summary>Ranges of vertices that share a texture, in drawing order.</summary>
    public ReadOnlySpan<UIMeshPart> Parts => CollectionsMarshal.AsSpan(_parts);

    public void Clear()
    {
        _vertices.Clear();
        _parts.Clear();
    }

    public void Add(Texture texture, ReadOnlySpan<Vertex> quads)
    {
        if (quads.IsEmpty)
            return;
        if (_parts.Count > 0 && _parts[^1].Texture == texture)
            _parts[^1] = _parts[^1] with { VertexCount = _parts[^1].VertexCount + quads.Length };
        else
            _parts.Add(new UIMeshPart(texture, _vertices.Count, quads.Length));
        _vertices.AddRange(quads);
    }

    /// <summary>Chooses the mip levels of its pictures.</summary>
    /// <param name="pixelsPerUnit">How many pixels of the screen show one unit of the mesh, along one side.</param>
    internal void ChooseMipLevels(float pixelsPerUnit)
    {
        foreach (ref var part in CollectionsMarshal.AsSpan(_parts))
        {
            if (part.Texture.Origin == null)
                continue;
            var scale = pixelsPerUnit * MipLevels.FindPixelSize(part.Texture, Vertices.Slice(part.FirstVertex, part.VertexCount));
            part = part with { MipLevel = Math.Min(MipLevels.GetMipLevel(scale), LoadedPicture.Levels - 1) };
        }
    }

    public void AddRect(Texture texture, Rect area, Rect uv, Colour colour)
    {
        var rgba = colour.ToRgba();
        Add(texture,
        [
            new Vertex(new Vector2(area.X, area.Top), new Vector2(uv.X, uv.Top), rgba),
            new Vertex(new Vector2(area.Right, area.Top), new Vector2(uv.Right, uv.Top), rgba),
            new Vertex(new Vector2(area.Right, area.Y), new Vector2(uv.Right, uv.Y), rgba),
            new Vertex(new Vector2(area.X, area.Y), new Vector2(uv.X, uv.Y), rgba),
        ]);
    }
}

public readonly record struct UIMeshPart(Texture Texture, int FirstVertex, int VertexCount)
{
    /// <summary>The mip level that is sharp enough for the size at which the texture is drawn.</summary>
    internal int MipLevel { get; init; }
}

/// <summary>
/// A component that changes the finished mesh of a graphic on the same object. Several are applied in the order of the components.
/// </summary>
public interface IMeshModifier
{
    void Modify(UIMesh mesh);
}
